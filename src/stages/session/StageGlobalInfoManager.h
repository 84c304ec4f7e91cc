#pragma once

#include <map>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "config/StageType.h"
#include "core/base/SingletonExplicitCreate.h"
#include "features/characters/UnlockFromUI.h"
#include "record/types/Property.h"
#include "stages/session/DoorInfo.h"
#include "stages/session/TestMap.h"

namespace engine {
class Scene;
}

namespace Orvanta {

class GameWorld;
class StageRooms;
class TopologyContent;
struct OfflineOppEntData;
struct RaidTeammateData;
struct StageInfo;

// The scenes between battles that other players walk through, too.
enum class UIWorldSceneType : int { RaidHub = 0, TrialsHub = 1, Town = 2, Guild = 3 };

// The stage session: the stage that the player is in, from its entry to the next one.
class StageGlobalInfoManager : public SingletonExplicitCreate<StageGlobalInfoManager> {
public:
    // A session begins; the one before is gone.
    static StageGlobalInfoManager* renew();
    // The present session, or a new one.
    static StageGlobalInfoManager* ensure();
    static void end();
    StageGlobalInfoManager();
    ~StageGlobalInfoManager() override;

    // Into a battle. A stage without a file is reported, and the scene stays.
    void enterStage(const std::string& stageName);
    // A negative floor is the current one of the player's run.
    void enterTianTiStage(int floor);
    void enterPubBossStage(int bossType, const std::string& stageName);
    void enterPvpStage();
    void enterArenaPvpStage();
    void enterDuelStage();
    void enterRoleHistoryStage(const std::string& stageName);
    void enterRaidStage(const std::string& stageName, StageType type);
    void enterWantedStage(const std::string& wantedId, const std::string& stageName);
    void enterMapFile(const std::string& mapFile);
    // These three prepare a scene that is not shown yet; null when it can't be made. With the flag the third
    // leaves it to the caller to show the scene.
    Scene* enterPrologue();
    Scene* enterFirstStage();
    Scene* enterUIStage(const std::string& stageName, UIWorldSceneType type, bool isOnlyPrepared);

    // To another map of the stage, behind the loading screen; with `story` that tells the stage's story.
    void changeToWorld(const std::string& mapId, float heroX, const StageInfo* story, bool keepsMusic);
    // To the current floor of the player's tower run.
    void changeTianTiLogic();

    // The stage's file; null before a stage is entered.
    const StageInfo* getStageInfo() const { return m_stageInfo; }
    std::string getProvoker() const;
    // Null for a map that the player has not left yet.
    GameWorld* getWorldByMapId(const std::string& mapId) const;
    // Empty for a map that the stage lacks. Where it lists several files, each call draws one.
    std::string getMapFileByMapId(const std::string& mapId) const;
    std::string getLogicFileByMapId(const std::string& mapId);
    std::vector<DoorInfo> getDoorInfoByMapId(const std::string& mapId) const;
    void unlockDoor(const std::string& name);
    void createTopologyNode();
    // Null in the modes without a room map.
    TopologyContent* getTopologyContent() const;
    // Marks the player's room on it.
    void setCurrentNode();
    // The battle is over: its worlds, teammates and room map go.
    void clearWorldData();

    void addKillEnemyTypeCount(const std::string& typeId, int count);
    int getKillEnemyTypeIdCount(const std::string& typeId) const;
    // Returns the total of all kills.
    int addKillEnemyNameCount(const std::string& name, int count);
    int getKillEnemyNameCount(const std::string& name) const;
    // How many different names.
    int getAllKillEnemyNum() const { return static_cast<int>(m_killEnemyNameCounts.size()); }
    void updateStageUseTime(float dt) { m_stageUseTime += dt; }
    float getStageUseTime() const { return m_stageUseTime; }
    // Revivals that the player has bought.
    void addRebornCount() { ++m_rebornCount; }
    int getRebornCount() const { return m_rebornCount; }
    void getATreasure(int treasureId);
    void getADropItem(const std::string& reward);
    // How often each reward was picked up.
    const std::map<std::string, int>& getDropItemIdMap() const { return m_dropItemIdMap; }

    // The player's own lineup, but for its leader.
    void setRaidTmData(StageType type);
    // A name that is there already keeps its teammate.
    void addRaidTmData(const std::string& name, const RaidTeammateData& teammate);
    // The first of the teammates; an empty one when there is none.
    RaidTeammateData getRaidTmData() const;
    // By name, "tmPlayer1" and so on.
    std::map<std::string, RaidTeammateData>& getRaidTmDataMap();
    // By position.
    std::map<int, OfflineOppEntData>& getPvpOppEntDataMap();
    bool hasPubBossDrumbuff() const;

    static bool isTestForMap() { return TestMap::s_isForTestMap; }
    void loadTestForMapRoleConfig(const std::string& path);
    const TestForMapRoleConfig& getTestForMapRoleConfig() const { return m_testForMapRole; }

    PROPERTY(StageType, StageType, StageType::Normal)
    PROPERTY(std::string, StageName, {})
    PROPERTY(UIWorldSceneType, CurUIWorldSceneType, UIWorldSceneType::Town)
    // The magic item that the player takes along; empty for none.
    PROPERTY(std::string, PrechooseItemId, {})
    PROPERTY(UnlockFromUI, CharUnlockFromUI, UnlockFromUI::Unset)
    PROPERTY(int, CurPvpRolePosId, 1)
    PROPERTY(int, CurPvpOppPosId, 1)
    PROPERTY(std::string, CurPvpOppRecordId, {})
    PROPERTY(std::string, CurPvpOppPlayerName, {})
    PROPERTY(int, CurPubBossRolePosId, 1)
    PROPERTY(int, CurPubBossType, 0)
    PROPERTY(int, CurPubBossDamage, 0)
    PROPERTY(int, CurEnterFortIndex, 0)
    PROPERTY(std::string, CurEnterWantedId, {})
    // Which of the endless floor's logic files was drawn, from 1.
    PROPERTY(int, TowerEndlessLogicLevel, 0)
    // A coin stage has given all that it may.
    PROPERTY(bool, LimitCoinGet, false)

    // The stars that the stage had before. A session that entered none has no new ones to show.
    PROPERTY(int, PrePassLevel, 3)
    PROPERTY(bool, IsStageSuccess, false)
    // What this win is.
    PROPERTY(bool, IsFirstPass, true)
    PROPERTY(bool, IsFirstThreeStarPass, false)

    // What the battle counts, for the stage's tasks and the result.
    std::unordered_map<std::string, int> m_killEnemyTypeCounts;
    int m_totalKills = 0;
    int m_assistSkillUses = 0;
    int m_debuffsTaken = 0;
    int m_trapHitsTaken = 0;
    int m_bestCombo = 0;
    // From 0 to 1 once the stage is won.
    float m_hpRatioAtVictory = 100;
    int m_revivals = 0;
    int m_signsDestroyed = 0;
    int m_itemUses = 0;
    int m_ultimateUses = 0;
    int m_mapChanges = 0;
    int m_playerJobType = -1;

private:
    friend class BattleEntry;
    struct Fighters;

    StageInfo* m_stageInfo = nullptr;
    std::unique_ptr<StageRooms> m_rooms;
    std::unique_ptr<Fighters> m_fighters;
    TestForMapRoleConfig m_testForMapRole;
    std::unordered_map<std::string, int> m_killEnemyNameCounts;
    std::map<std::string, int> m_dropItemIdMap;
    float m_stageUseTime = 0;
    int m_rebornCount = 0;
};

}  // namespace Orvanta
