#pragma once

#include <string>

namespace Orvanta {

class CharacterData;
class EntityObject;
class MultiPlayObject;
struct EntityMapAIParam;
struct OfflineOppEntData;
struct OnlineFakePlayerMiniInfo;
enum class UIWorldSceneType : int;
namespace Protocols {
struct PlayerInfo;
}

// Makes every fighter. Null for an unknown character, NPC or armature.
class EntityCreateHelper {
public:
    // With its record's settings and no stats. A small one has the armature for screens beside the battle.
    static EntityObject* createPlayerById(const std::string& characterId, const std::string& nodeName,
                                          bool isSmall, int level);
    // One of the player's own characters.
    static EntityObject* createPlayerByRoleData(const CharacterData* character, const std::string& nodeName,
                                                bool isSmall);
    static EntityObject* createPlayerByTmpIdx(int index, const std::string& nodeName);
    // A character as its record has it, whatever the player owns.
    static EntityObject* createSetInfoIdPlayer(const std::string& characterId, const std::string& nodeName,
                                               int level);

    // A monster, story figure or trap. Level -1 is the player's.
    static EntityObject* createNpcById(const std::string& npcId, const std::string& nodeName, int level,
                                       bool isPubBoss = false);

    static EntityObject* createArenaEntity(const OfflineOppEntData* opponent);
    static EntityObject* createOfflineOppEntity(const OfflineOppEntData* opponent);
    // The fighters of a live match.
    static MultiPlayObject* createPlayerByNetworkInfo(const Protocols::PlayerInfo* info,
                                                      const std::string& nodeName);
    static MultiPlayObject* createNetworkPlayerById(const std::string& characterId,
                                                    const std::string& nodeName, int level);

    // Other players who walk through a hub: a given one, or one drawn at random.
    static EntityObject* createOfflineOutFightPlayer(const OnlineFakePlayerMiniInfo& info);
    static EntityObject* createOfflineOutFightPlayer(UIWorldSceneType scene);
    static OnlineFakePlayerMiniInfo genOfflineOutFightPlayerData(UIWorldSceneType scene);

    // The super armour of every player's character.
    static EntityMapAIParam playerSuperArmor();

    static void initPlayerSkinById(EntityObject* entity, const std::string& characterId);
    static void initNpcSkinById(EntityObject* entity, const std::string& npcId);
    static void initAidSkinById(EntityObject* entity, const std::string& aidId);
};

}  // namespace Orvanta
