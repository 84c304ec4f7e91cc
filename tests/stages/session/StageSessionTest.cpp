/*
 * Checks a stage session from entry to win: the way in for each mode, rooms and doors, treasures
 * and drops, teammates and entry limits. A test prepares the stage tables and records, enters
 * through the session and then asks the session what became of it. Treasures and opened doors are
 * held for the attempt and reach the stage record only with syncStageTmpInfo, so several tests
 * look before and after that call. The stage data is shared with the tables, and a door revealed
 * in play changes it there.
 */
#include <gmock/gmock.h>

#include "app/loading/LoadingUI.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/GameFrame.h"
#include "record/types/PveDuelCharData.h"
#include "record/types/PveDuelStageData.h"
#include "record/types/RaidTeammateData.h"
#include "record/types/TowerParam.h"
#include "server/pending/WaitingProgress.h"
#include "stages/StagesTest.h"
#include "stages/session/TopologyContent.h"

namespace Orvanta {

namespace {

using testing::ElementsAre;
using testing::Key;
using testing::UnorderedElementsAre;

class StageSessionTest : public StagesTest {
protected:
    void TearDown() override {
        // The loading screen leaves its parent first but is deleted last, so the singleton still
        // exists while the base ends the session.
        LoadingUI::getInstance()->removeFromParent();
        StagesTest::TearDown();
        LoadingUI::deleteInstance();
    }

    // Rooms 1 to 3: "gate" leads both ways between the first two, the hidden "crack" on into the third.
    static StageInfo& makeCave() {
        StageInfo& stage = makeStage("cave");
        // Only room 1 has map files; the other rooms exist as door ends and topology entries,
        // which is enough because these tests never walk into them.
        stage.door["gate"] = {.name = "gate",
                              .fromMapId = "1",
                              .toMapId = "2",
                              .isBidirectional = true,
                              .fromPosX = 900,
                              .toPosX = 60};
        stage.door["crack"] = {.name = "crack", .fromMapId = "2", .toMapId = "3", .isHide = true};
        for (const char* room : {"1", "2", "3"}) stage.topology.push_back({.id = room});
        // An entry of type 3 gets no room in the diagram, so asking for room 4 gives null.
        stage.topology.push_back({.type = 3, .id = "4"});
        progress().unlockStage("cave");
        return stage;
    }
};

TEST_F(StageSessionTest, EachEntryHasItsTypeStageAndFirstMap) {
    using Session = StageGlobalInfoManager;
    struct Case {
        std::function<void(Session&)> enter;
        const char* stage;
        const char* map;
        StageType type;
        bool hasRoomMap;
    };
    // A duel is entered without a name; its stage is taken from this record.
    record().m_pveDuelStageDataMap[0].stageId = "duel";
    for (const Case& entry : std::vector<Case>{
             {[](Session& s) { s.enterStage("road"); }, "road", "1", StageType::Normal, true},
             {[](Session& s) { s.enterStage("demoStage"); }, "demoStage", "1", StageType::DemoStage, true},
             {[](Session& s) { s.enterTianTiStage(5); }, "stage_tianti", "5", StageType::Tower, true},
             {[](Session& s) { s.enterPubBossStage(2, "boss"); }, "boss", "0", StageType::PubBoss, true},
             {[](Session& s) { s.enterPvpStage(); }, "stage_pvp", "0", StageType::LivePvp, true},
             {[](Session& s) { s.enterArenaPvpStage(); }, "stage_Arena", "0", StageType::Arena, true},
             {[](Session& s) { s.enterDuelStage(); }, "duel", "0", StageType::PveDuel, false},
             {[](Session& s) { s.enterRoleHistoryStage("story"); }, "story", "1", StageType::RoleHistory,
              false},
             {[](Session& s) { s.enterRaidStage("raid", StageType::ExpRaid); }, "raid", "1",
              StageType::ExpRaid, false},
             {[](Session& s) { s.enterWantedStage("w1", "hunt"); }, "hunt", "1", StageType::Wanted, false},
         }) {
        SCOPED_TRACE(entry.stage);
        // The room gets the id the mode is expected to pick: the floor number for the tower, "0"
        // for the boss, PvP, arena and duel entries.
        makeStage(entry.stage, entry.map);
        // A new session for each row keeps the type and room map of the row before out of the
        // checks.
        entry.enter(*Session::renew());
        EXPECT_EQ(session().getStageType(), entry.type);
        EXPECT_EQ(session().getStageName(), entry.stage);
        EXPECT_EQ(session().getTopologyContent() != nullptr, entry.hasRoomMap);
        // The frame exists as soon as the stage is entered, while the scene change itself still
        // waits.
        EXPECT_EQ(GameFrame::s_pCurFrame->getCurMapId(), entry.map);
        EXPECT_TRUE(director().isSceneChangePending());
    }
}

TEST_F(StageSessionTest, TheTowerIsEndlessAboveItsLastFloor) {
    // The endless room lists three logic files separated by commas, all the same here, so that
    // only the level tells which was drawn.
    makeStage("stage_tianti", "endless").mapMapping["endless"] = {"endless", "town_gate", "empty,empty,empty",
                                                                  2272, true};
    const int last = static_cast<int>(config().m_towerRewardConfigMap.size()) - 1;
    // There must be one entry before the current tower parameters can be written.
    record().m_curTowerParams.resize(1);
    record().getCurTowerParam()->curFloorIdx = last;
    record().setMaxPassedFloorIdx(last);
    // The floor asked for is 1, but with the last floor passed the endless room is chosen all the
    // same.
    session().enterTianTiStage(1);
    EXPECT_EQ(GameFrame::s_pCurFrame->getCurMapId(), "endless");

    std::set<int> levels;
    // Forty draws make it very unlikely that one of the three levels never comes up.
    for (int i = 0; i < 40; ++i) {
        EXPECT_EQ(session().getLogicFileByMapId("endless"), "data/map/empty.xml");
        levels.insert(session().getTowerEndlessLogicLevel());
    }
    EXPECT_THAT(levels, ElementsAre(1, 2, 3));
    // An id without a room gives an empty name instead of failing.
    EXPECT_EQ(session().getMapFileByMapId("unknown"), "");
}

TEST_F(StageSessionTest, WhatCannotBeEnteredLeavesTheScene) {
    // The stage is unlocked but has no rooms, so the entry is refused and must not be counted as
    // an attempt.
    progress().unlockStage("nowhere");
    session().enterStage("nowhere");
    // The number 4 is cast into the enum to stand for a kind of town scene that cannot be built,
    // and the result is null.
    EXPECT_EQ(session().enterUIStage("zhucheng", static_cast<UIWorldSceneType>(4), false), nullptr);
    EXPECT_FALSE(director().isSceneChangePending());
    EXPECT_EQ(progress().getStageRecodeInfoByStageId("nowhere")->enterCount, 0);
}

TEST_F(StageSessionTest, ATreasureCountsOnceAndOnlyInTheAttempt) {
    // The difficulty is set first, so that the record made next belongs to Hard; the stage then
    // goes by its name with "_Hard".
    progress().setCurSectionDif(SectionDifficulty::Hard);
    progress().unlockStage("stage2");
    progress().getStageRecodeInfoByStageId("stage2")->passLevel = 2;
    session().enterStage("stage2");
    EXPECT_EQ(session().getStageInfo()->name, "stage2_Hard");
    EXPECT_EQ(session().getPrePassLevel(), 2);

    // The second 7 is ignored, so the statistic counts two treasures, not three.
    for (const int treasure : {7, 7, 8}) session().getATreasure(treasure);
    EXPECT_EQ(WaitingProgress::getInstance()->m_tmpCacheStatisticsMap.at("statistics_findTreasureTimes"), 2);
    // A reference to the live record, so what the sync writes later can be read through it.
    const StageRecordInfo& stored = *progress().getStageRecodeInfoByStageId("stage2");
    EXPECT_TRUE(stored.getTreasureIds.empty());
    RecordHelper::getInstance()->syncStageTmpInfo();
    EXPECT_THAT(stored.getTreasureIds, ElementsAre(7, 8));
    EXPECT_EQ(stored.enterCount, 1);
}

TEST_F(StageSessionTest, ACoinStageStopsAtItsLimit) {
    // The limit is found under the stage's name followed by "_fix".
    config().m_commonFormulaParam.addParamByKey("purse_fix", 100);
    makeStage("purse").simpleInfo.stageType = "coin";
    session().enterStage("purse");
    // Copper comes to 40 + 40 + 19 = 99, and the ore does not count. One more coin makes 100, and
    // reaching the limit is enough.
    for (const char* drop : {"Copper_Coin:40", "Copper_Coin:40", "Ore_1:50", "Copper_Coin:19"})
        session().getADropItem(drop);
    EXPECT_FALSE(session().getLimitCoinGet());
    session().getADropItem("Copper_Coin:1");
    EXPECT_TRUE(session().getLimitCoinGet());
    // Drops are counted by their whole text, amount included, so the two equal ones share a key.
    EXPECT_EQ(session().getDropItemIdMap().at("Copper_Coin:40"), 2);
}

TEST_F(StageSessionTest, OnlyATwoWayDoorLeadsBack) {
    makeCave();
    session().enterStage("cave");
    const auto waysFrom = [](const char* room) {
        std::vector<std::tuple<std::string, float, float>> ways;
        for (const DoorInfo& door : session().getDoorInfoByMapId(room))
            ways.emplace_back(door.targetMapId, door.posX, door.targetPosX);
        return ways;
    };
    EXPECT_THAT(waysFrom("1"), ElementsAre(std::tuple("2", 900, 60)));
    // Seen from room 2 the ends of "gate" are swapped: it starts at 60 and leads to 900. "crack"
    // is listed although hidden, but gives no way back from room 3.
    EXPECT_THAT(waysFrom("2"), UnorderedElementsAre(std::tuple("1", 60, 900), std::tuple("3", 0, 0)));
    EXPECT_TRUE(waysFrom("3").empty());
}

TEST_F(StageSessionTest, ARevealedDoorShowsItsRoomAndOutlastsTheWin) {
    // The treasures go straight into the table's entry, before the session is entered.
    makeCave().treasure = {{.id = 1, .putMapId = "2"}, {.id = 2, .putMapId = "3"}};
    session().enterStage("cave");
    TopologyContent& diagram = *session().getTopologyContent();
    // The only door into room 3 is hidden, so the room is hidden as well.
    EXPECT_FALSE(diagram.getRoom("3")->isVisible());
    EXPECT_EQ(diagram.getRoom("4"), nullptr);
    diagram.updateMapState();
    EXPECT_EQ(diagram.getRoom("1")->getHint(), std::nullopt);
    // Room 2 has both a treasure and a hidden door, and shows only one hint.
    EXPECT_EQ(diagram.getRoom("2")->getHint(), TopologyHintType::HiddenDoor) << "before its treasure";
    // The hint is worked out for room 3 even while it cannot be seen.
    EXPECT_EQ(diagram.getRoom("3")->getHint(), TopologyHintType::Treasure);

    session().unlockDoor("crack");
    EXPECT_TRUE(diagram.getRoom("3")->isVisible());
    RecordHelper::getInstance()->syncStageTmpInfo();
    // The session knew of the door at once; the record learns of it only with the sync above.
    EXPECT_THAT(progress().getStageRecodeInfoByStageId("cave")->unlockDoor, ElementsAre("crack"));
}

TEST_F(StageSessionTest, AModeWithoutARoomMapRevealsDoorsToo) {
    const StageInfo& cave = makeCave();
    session().enterRoleHistoryStage("cave");
    // This mode has no diagram to update, so the door has to open without one; the change shows in
    // the table's own entry.
    session().unlockDoor("crack");
    EXPECT_FALSE(cave.door.at("crack").isHide);
}

TEST_F(StageSessionTest, TeammatesAreNamedByTheirSlots) {
    record().setCurRoleId(3, StageType::Normal, 2);
    session().setRaidTmData(StageType::Normal);
    // Slot 1 is empty and the leader in slot 0 is no teammate, so the key follows the slot and not
    // the number of teammates.
    EXPECT_THAT(session().getRaidTmDataMap(), ElementsAre(Key("tmPlayer2")));
    EXPECT_EQ(session().getRaidTmData().charData.charData.m_saveInstanceId, 3);

    record().m_curRoleIdMap[StageType::PveDuel] = {1, 2, 3};
    // Character 2 has 0 where character 3 has 50 and is left out; character 3 keeps the name of
    // slot 2.
    record().m_pveDuelCharDataMap = {{2, {2, 0, 0}}, {3, {3, 50, 0}}};
    StageGlobalInfoManager::renew()->setStageType(StageType::PveDuel);
    session().setRaidTmData(StageType::PveDuel);
    EXPECT_THAT(session().getRaidTmDataMap(), ElementsAre(Key("tmPlayer2"))) << "the second has fallen";
}

TEST_F(StageSessionTest, LimitsAskForWhatThePlayerOwns) {
    addAid("aid_MASTER_1", 1);
    // Level 9 belongs to a character who does not lead, so limit 3 looks beyond the leader.
    record().m_characterDataMap[2].m_saveLevel = 9;
    record().m_saveCopper = 500;
    // Limit 1 accepts 2 but not 3: the roster has three characters but only two different ids.
    // Level and copper may equal the limit, an aid must match by its full id, and the unknown kind
    // 5 is never met.
    for (const auto& [limit, isMet] : std::vector<std::pair<LimitInfo, bool>>{{{0, "MASTER_1", 0}, true},
                                                                              {{0, "FIST_1", 0}, false},
                                                                              {{1, "", 2}, true},
                                                                              {{1, "", 3}, false},
                                                                              {{2, "aid_MASTER_1", 0}, true},
                                                                              {{2, "MASTER_1", 0}, false},
                                                                              {{3, "", 9}, true},
                                                                              {{3, "", 10}, false},
                                                                              {{4, "", 500}, true},
                                                                              {{4, "", 501}, false},
                                                                              {{5, "", 0}, false}})
        EXPECT_EQ(limit.checkIsMatch(), isMet) << limit.getDesc();
}

}  // namespace

}  // namespace Orvanta
