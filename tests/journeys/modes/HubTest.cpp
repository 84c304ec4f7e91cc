#include "engine/ui/ListView.h"
#include "journeys/support/Town.h"
#include "modes/pve/PveMainScene.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {

namespace {

using Hub = Journey;

TEST_F(Hub, EachTabShowsAloneAndItsCloseButtonLeadsToTheTown) {
    enterAs("veteran");
    const std::pair<std::string, const char*> tabs[] = {
        {PVE_TOWER_TAG, "towerPreFightV3"},       {PVE_BOSS_TAB, "BossLayerV3"},
        {PVE_XUANSHANG_TAG, "wantedMainLayerV3"}, {PVE_LILIAN_TAG, "ShiLianLayerV3"},
        {PVE_LIEZHUAN_TAB, "RoleHistorySceneV3"}, {PVE_LUNJIAN_TAB, "pveDuelMainSceneV3"},
    };
    for (const auto& [button, layout] : tabs) {
        tapInWorld("pveDoor");
        tap("tab-btns/" + button);
        wait(1);
        look(layout);
        for (const auto& other : tabs)
            EXPECT_EQ(isShown(other.second), other.first == button) << other.second;
        tap("closeBtn");
        waitForTown();
    }
}

TEST_F(Hub, AHiddenTabKeepsItsStateAndStaysHiddenWhenItsRepliesCome) {
    enterAs("veteran");
    tapInWorld("pveDoor");
    tap("tab-2-checkbox");
    tapHastily("bossBtn");
    tapHastily("lilianBtn");
    wait(2);
    EXPECT_GT(countCalls("getPubBossHitRank"), 0);
    EXPECT_FALSE(isShown("BossLayerV3"));
    EXPECT_TRUE(isShown("tabs/2"));
}

// The tab has asked before.
TEST_F(Hub, ALateAnswerBringsNoResetBack) {
    struct Case {
        std::string tab, question, button, yes, sight;
    };
    enterAs("veteran", [](Value& player) { player["curTTStageResetTimes"] = player["duelResets"] = 1; });
    openHub(PVE_LILIAN_TAG);
    for (const Case& reset :
         {Case{PVE_TOWER_TAG, "towerGetResetTimes", "reset-btn", "resetLayer/resetBtn", "resets left: 0"},
          Case{PVE_LUNJIAN_TAB, "getDuelResetTimes", "resetBtn", "Confirm", "Resets left: 0"}}) {
        failOnServer(reset.question, "slow:1");
        for (const std::string& target : {reset.tab, reset.button, reset.yes}) {
            tapHastily(target);
            wait(0.3f);
        }
        wait(7);
        EXPECT_TRUE(sees(reset.sight));
    }
}

TEST_F(Hub, HiddenTabsTakeNoTouchFromTheOneThatShows) {
    enterAs("veteran");
    tapInWorld("pveDoor");
    for (const std::string& button :
         {PVE_TOWER_TAG, PVE_BOSS_TAB, PVE_XUANSHANG_TAG, PVE_LIEZHUAN_TAB, PVE_LUNJIAN_TAB, PVE_TOWER_TAG}) {
        tap("tab-btns/" + button);
        wait(0.5f);
    }
    tap("roleNode2");
    EXPECT_TRUE(isShown("charListView"));
    tap("returnBtn");
    tap("closeBtn");
    waitForTown();
}

TEST_F(Hub, ALockedTabTellsItsLevelAndRefuses) {
    enterAs("veteran", [](Value& player) {
        player["teamLevel"] = 15;
        eraseMember(player["funcUnlockStatusMap"], "13");
    });
    PveMainScene::jumpToThisScene(PVE_TOWER_TAG);
    EXPECT_EQ(textOf("bossBtn/lockedNode_0"), "Lv 16+");
    EXPECT_FALSE(isShown("xuanshangBtn/lockedNode_0"));
    tap("bossBtn");
    look("locked");
    EXPECT_TRUE(isShown("towerPreFightV3"));
    EXPECT_EQ(countCalls("getPubBossStatus"), 0);
}

TEST_F(Hub, AFailedFetchKeepsTheTabAndTheNextTapAsksAgain) {
    enterAs("veteran");
    PveMainScene::jumpToThisScene(PVE_TOWER_TAG);
    record().m_raidStageNameMap.clear();
    failOnServer("genRandomStageName", "1001");
    tap("lilianBtn");
    wait(1);
    EXPECT_TRUE(isShown("towerPreFightV3") && !isWaiting());

    // A success that names no stage.
    failOnServer("genRandomStageName", "emptyBody");
    const int calls = countCalls("genRandomStageName");
    tap("lilianBtn");
    wait(2);
    EXPECT_TRUE(isShown("ShiLianLayerV3"));
    EXPECT_EQ(countCalls("genRandomStageName"), calls + 1);
}

}  // namespace

}  // namespace Orvanta
