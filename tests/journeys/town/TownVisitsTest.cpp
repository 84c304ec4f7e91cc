#include "app/loading/LoadingUI.h"
#include "app/start/ModeFlags.h"
#include "battle/world/model/GameUIWorld.h"
#include "engine/platform/JavaBridge.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/Scene.h"
#include "journeys/support/Town.h"
#include "stages/chapters/StageChoose.h"
#include "stages/session/CurrentStage.h"
#include "town/navigation/MainTownSceneRestoreUIStack.h"
#include "town/navigation/SettingUI.h"
#include "town/navigation/UnlockNoticeLayer.h"
#include "town/oldmenu/MainSceneNew.h"

namespace Orvanta {
namespace {

using Ways = std::vector<std::pair<std::function<void()>, const char*>>;
using Navigators = MainTownScene;

// The device's memory says whether the town is kept.
class TownVisits : public Journey, public testing::WithParamInterface<int> {
protected:
    void SetUp() override {
        Journey::SetUp();
        JavaBridge::instance().setFunction("org/quarrytop/cpp/GameLogicJNI", "getDeviceMemorySize", "()I",
                                           [](const JavaArguments&) { return GetParam(); });
        enterAs("veteran");
    }

    static bool isKept() { return GetParam() > 800; }

    void waitForMap() {
        waitUntil([] { return StageChoose::getInstance() && !StageChoose::getInstance()->isBusy(); }, 30);
        wait(1);
    }

    void fightAndComeBack() {
        const RefPtr<Ref> world = town().getWorld();
        // Holding its scene would keep a town alive that should go.
        const RefPtr<Ref> scene = isKept() ? town().getScene() : nullptr;
        goToMap();
        waitForMap();
        tap("stage11_btn");
        tap("fightBtn");
        waitFor("PauseBtn", 30);
        ASSERT_EQ(MainTownScene::getSelf() != nullptr, isKept());
        ASSERT_EQ((isKept() ? scene : world)->getReferenceCount(), 1u);

        tap("PauseBtn");
        tap("Exit");
        waitForMap();
        touch("closeBtn");
        lift();
        wait(0.1f);
        ASSERT_EQ(town().getWorld() == world, isKept());
        if (isKept()) ASSERT_FALSE(LoadingUI::getInstance()->isRunning());
        waitForTown();
    }
};

TEST_P(TownVisits, TwentyFightsLaterItStillWorksAndNothingIsLeftBehind) {
    for (int visit = 0; visit < 20; ++visit) ASSERT_NO_FATAL_FAILURE(fightAndComeBack());
    wait(1);
    EXPECT_TRUE(hasDot("mailBtn") && hasDot("travelTitle"));
    for (const char* picture : {"UI/Common/screen.png", "UI/Common/boardLarge.png"})
        EXPECT_TRUE(TextureCache::instance().get(picture)) << "the first window would wait for " << picture;
    EXPECT_LE(Screen::findAll("infoLabel").size(), 6u) << "the player, and at most five others";
    const float hint = find("click-me-hint-node").getPositionY();
    wait(0.2f);
    EXPECT_NE(find("click-me-hint-node").getPositionY(), hint);
    tap("mailBtn");
    expectAndClose("MailUILayer");
    tapInWorld("policyDoor");
    expectAndClose("PolicyLayerV3");
}

TEST_P(TownVisits, WindowsAreReachedFromAnywhereByWayOfTheTown) {
    const Ways ways{
        {Navigators::jumpToThisSceneAndShowEquipUI, "CharInfoLayer"},
        {Navigators::jumpToThisSceneAndShowPolicyUI, "PolicyLayerV3"},
        {Navigators::jumpToThisSceneAndShowPackUI, "BagLayer"},
        {Navigators::jumpToThisSceneAndShowPetUI, "PetManagerUI"},
        {[] { Navigators::jumpToThisSceneAndShowSoulPillageUI(1); }, "SoulMainUI"},
        {[] { Navigators::jumpToThisSceneAndShowGoldMineUI("mine"); }, "GoldMineMainUI"},
        {[] { Navigators::jumpToThisSceneAndShowDhammaUI("test"); }, "DhammaUI"},
        {Navigators::jumpToThisSceneAndShowSpecialRaidPreFightUI, "SpecialRaidPreFightUI"},
        {[] { Navigators::jumpToThisSceneShowDayMissionLayer("test"); }, "DayMissionWithAchLayer"},
        {Navigators::jumpToThisSceneAndShowEntHandBookUI, "EntHandbookUI"},
    };
    bool isFromMap = false;
    for (const auto& [go, window] : ways) {
        SCOPED_TRACE(window);
        if ((isFromMap = !isFromMap)) goToMap();
        go();
        waitForTown();
        expectAndClose(window);
        EXPECT_EQ(findStageSession()->getStageName(), "zhucheng");
    }
}

TEST_P(TownVisits, OutsideItWhatNeedsTheTownTakesNoWait) {
    goToMap();
    for (const auto go : {Navigators::showRankUI, Navigators::showPolicyLayer, Navigators::showGuildUI,
                          Navigators::showEquipLayerAfterWait, Navigators::showBossUI}) {
        go();
        EXPECT_FALSE(isWaiting());
    }
    wait(1);
    EXPECT_EQ(topWindow(), nullptr);
}

TEST_P(TownVisits, LeavingItGivesBackItsWaits) {
    MainTownSceneRestoreUIStack::getInstance()->storeUI("DhammaUI");
    town().reInit();
    Navigators::showRankUI();
    ASSERT_TRUE(isWaiting());
    director().replaceScene(Scene::create());
    wait(1);
    EXPECT_FALSE(isWaiting());

    MainSceneNew::jumpToThisScene();
    waitForTown();
    expectAndClose("DhammaUI");
    EXPECT_FALSE(isShown("RankUI"));
}

INSTANTIATE_TEST_SUITE_P(DeviceMemory, TownVisits, testing::Values(1025, 512));

using TownWays = Journey;

TEST_F(TownWays, EveryButtonOpensItsWindow) {
    enterAs("veteran");
    const std::pair<const char*, const char*> buttons[] = {
        {"achBtn", "AchievementUILayer"},
        {"questBtn", "DayMissionWithAchLayer"},
        {"mailBtn", "MailUILayer"},
        {"friendBtn", "FriendUI"},
        {"rankBtn", "RankUI"},
        {"skillBtn", "SkillUpgradeUI"},
        {"qianghuaBtn", "EquipFuncLayer"},
        {"charBtn", "CharInfoLayer"},
        {"talentBtn", "TalentUI"},
        {"dhammaBtn", "DhammaUI"},
        {"petBtn", "PetManagerUI"},
        {"bagBtn", "BagLayer"},
        {"soulBtn", "SoulMainUI"},
        {"signBtn", "SignInLayerV3"},
        {"goldWayBtn", "GoldGetWayUI"},
        {"actBtn", "ActivityUI"},
        {"chongzhiBtn", "ShopLayer"},
        {"vipBtn", "SendVipLayer"},
        {"addBtn1", "BuyCopperNoticeTreeLayer"},
        {"addBtn2", "ShopLayer"},
        {"addBtn3", "BuyEnergyNoticeLayer"},
        {"chargeBtn", "ShopLayer"},
        {"headNode", "ProfileLayer"},
    };
    for (const auto& [button, window] : buttons) {
        SCOPED_TRACE(button);
        tap(button);
        expectAndClose(window);
    }
    tap("feedBackBtn");
    wait(1);
    EXPECT_TRUE(!isWaiting() && town().isEnableMainTownBtn() && town().isWorldInputEnabled());
}

TEST_F(TownWays, WhatIsAskedForAgainWhileItLoadsKeepsNobodyWaiting) {
    enterAs("veteran");
    waitForTown();
    for (int times = 0; times < 2; ++times) Navigators::showDayMissionLayer("test");
    expectAndClose("DayMissionWithAchLayer");
}

TEST_F(TownWays, EveryBuildingLeavesTheTownUsable) {
    enterAs("veteran");
    const std::pair<const char*, const char*> buildings[] = {
        {"gachaDoor", "GatyaUI"},
        {"policyDoor", "PolicyLayerV3"},
        {"shopDoor", "RandomShopLayer"},
        {"pveDoor", "PveMainScene"},
        {"pvpDoor", "PvpMainScene"},
        {"gangDoor", "GuildViewUI"},
        {"wulinDoor", "WorldMatchMainScene"},
        {"jinkuangDoor", "GoldMineMainUI"},
    };
    for (const auto& [building, window] : buildings) {
        SCOPED_TRACE(building);
        tapInWorld(building);
        expectAndClose(window);
        EXPECT_TRUE(!isWaiting() && town().isWorldInputEnabled());
    }
    tapInWorld("travelDoor");
    waitUntil([] { return !MainTownScene::getHost(); });
    tap("closeBtn");
    waitForTown();
    EXPECT_TRUE(town().isWorldInputEnabled());
}

TEST_F(TownWays, AnAnswerThatComesLateLeavesThePlayerWhereHeHasGone) {
    enterAs("veteran");
    waitForTown();
    for (void (*open)() : {Navigators::showRaidUI, Navigators::showSpRaidUI, Navigators::showSoulLayer,
                           Navigators::showGoldMineLayer}) {
        setLatency([] { return 3.0; });
        open();
        tapHastily("setBtn");
        wait(4);
        setLatency(nullptr);
        ASSERT_TRUE(topWindow<SettingUI>() && !director().isSceneChangePending());
        EXPECT_TRUE(town().isWorldInputEnabled());
        closeAll();
    }
}

TEST_F(TownWays, ASlowServerHoldsNobodyWhoComesHome) {
    enterAs("veteran");
    waitForTown();
    goToMap();
    setLatency([] { return 12.0; });
    tap("closeBtn");
    waitForTown();
    wait(2);
    EXPECT_FALSE(isWaiting());
    tap("bagBtn");
    EXPECT_TRUE(topWindow());
}

TEST_F(TownWays, AHastySecondTapOpensNothingAndKeepsTheWorldAlive) {
    enterAs("veteran");
    const Vec2 door = Screen::middleOf(find("gachaDoor"));
    for (int taps = 0; taps < 2; ++taps) {
        touchAt(door);
        lift();
    }
    leaveGacha();
    EXPECT_EQ(countCalls("getGachaFreeTimeInfo"), 1);
    EXPECT_TRUE(town().isWorldInputEnabled());

    tapHastily("mailBtn");
    ModuleUI::popWindowAtOnce();
    tapHastily("setBtn");
    EXPECT_EQ(topWindow(), nullptr);
}

TEST_F(TownWays, OtherScreensReachAFeatureOnlyOnceItIsUnlocked) {
    enterAs("veteran", [](Value& player) {
        setBack(player, 0, 1);
        player["maxStageIdx"] = 2;  // or the first stage would start
    });
    const Ways ways{
        {Navigators::showDuelUI, "PveMainScene"},
        {Navigators::showRoleHistoryUI, "PveMainScene"},
        {[] { Navigators::showTiantiUI("test"); }, "PveMainScene"},
        {[] { Navigators::showForgeUIAndNavTo(1); }, "EquipCreateLayer"},
        {[] { Navigators::showEquipReinforceExUI(); }, "EquipFuncLayer"},
        {Navigators::showStudyRoomUI, "StudyRoomMainUI"},
        {Navigators::showEquipLayerAfterWait, "CharInfoLayer"},
        {Navigators::showGuildLayer, "GuildViewUI"},
        {[] { Navigators::showSpecialRaidPreFightUI(false); }, "SpecialRaidPreFightUI"},
    };
    for (const bool isOpen : {false, true}) {
        isDebugMode = isOpen;
        for (const auto& [go, window] : ways) {
            SCOPED_TRACE(window);
            go();
            expectAndClose(isOpen ? window : "UnlockNoticeLayer");
        }
    }
}

TEST_F(TownWays, TheServerOpensForgeRaidsAndStudyRoomWhenTheyAreDue) {
    const auto countOpen = [] {
        return record().getFuncIsUnlock(FuncUIType::Forge) + record().getFuncIsUnlock(FuncUIType::TeamRaid) +
               record().getFuncIsUnlock(FuncUIType::StudyRoom);
    };
    enterAs("veteran", [](Value& player) { setBack(player, 2, 11); });
    EXPECT_EQ(countOpen(), 0);
    for (const auto& [level, open] : {std::pair(11, 1), {12, 2}, {13, 3}}) {
        logInWith([level = level](Value& player) { setBack(player, 3, level); });
        EXPECT_EQ(countOpen(), open) << level;
    }
}

}  // namespace
}  // namespace Orvanta
