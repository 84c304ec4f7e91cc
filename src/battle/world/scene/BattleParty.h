#pragma once

#include <string>

namespace Orvanta {

class CharacterData;
class EntityObject;
class GameFrame;
class MultiPlayObject;
struct AddEntityParam;
struct RaidTeammateData;
namespace Protocols {
struct PlayerInfo;
}

// Puts the player's side into a battle, and hands the controls on when the player falls.
class BattleParty {
public:
    // What is added to the player's stats where a stage suggests another power: up to 0.95 either way.
    static float getPowerFixPercent(int power, int suggestedPower);

    explicit BattleParty(GameFrame& frame) : m_frame(frame) {}

    void setPlayer();
    // Null is a new fighter of the current role.
    void changePlayer(EntityObject* entity);
    void _createPvpPlayers();
    // The teammates that aren't in the world yet.
    void _onTeamRaidStart();
    // The next teammate takes over; false when none in this map can.
    bool _checkOperateObjChange();
    void startAutoFight();
    void fixPowerPercentVal();

    // These make a fighter, or null, and leave it to the caller to add it to the world.
    EntityObject* addPlayerByDataAndParam(const CharacterData* character, const AddEntityParam& param);
    EntityObject* addPlayerBySetInfoIdAndParam(const std::string& charId, const AddEntityParam& param,
                                               int level);
    EntityObject* addTmPlayerByDataAndParam(const CharacterData* character, const AddEntityParam& param);
    MultiPlayObject* _createNetworkPlayer(const Protocols::PlayerInfo* info, const AddEntityParam& param);

private:
    EntityObject* asPlayer(EntityObject* entity, const AddEntityParam& param);
    void prepare(EntityObject& entity, const AddEntityParam& param);
    void takeControlOf(EntityObject& entity);
    void addForeignTeammate(const std::string& name, const RaidTeammateData& teammate);
    void addOwnTeammate(const std::string& name, int charInstanceId);
    void substitute(EntityObject& teammate);

    GameFrame& m_frame;
};

}  // namespace Orvanta
