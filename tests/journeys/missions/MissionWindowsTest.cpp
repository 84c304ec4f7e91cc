#include <gmock/gmock.h>

#include "battle/world/drama/DramaManager.h"
#include "engine/armature/Armature.h"
#include "engine/io/FileUtils.h"
#include "engine/ui/ListView.h"
#include "features/activities/missions/DayMissionManager.h"
#include "features/activities/missions/MissionManager.h"
#include "features/activities/missions/MissionRow.h"
#include "features/activities/missions/achievements/AchievementConfirmLayer.h"
#include "features/activities/missions/daily/DayMissionWithAchLayer.h"
#include "features/activities/titles/TitleMgr.h"
#include "journeys/support/NewRecords.h"
#include "journeys/support/Road.h"
#include "journeys/support/Town.h"

namespace Orvanta {
namespace {

const ValueMap kDone{{"isComplete", true}, {"isShow", true}, {"percent", 1}};

std::vector<MissionKey> rowsOf(const ListView& list) {
    std::vector<MissionKey> keys;
    for (const auto& cell : list.getItems())
        keys.push_back(cell->getChild<MissionRow>("itemNode")->getMissionKey());
    return keys;
}

class MissionWindows : public Journey {
protected:
    void enterWithDone(const char* map, const std::vector<std::string>& keys) {
        enterAs("veteran", [&](Value& player) {
            for (const std::string& key : keys) player[map][key] = kDone;
        });
    }
    std::vector<MissionKey> rows() { return rowsOf(find<ListView>("itemList")); }
    std::string lookOfChest(int number) {
        return find<Armature>("rwBtn" + std::to_string(number) + "/arm")
            .getAnimation()
            ->getCurrentMovementName();
    }
    static auto wealth() {
        return std::tuple(gold(), copper(), record().firstAttr_ownItemMap, record().firstAttr_ownMaterialMap);
    }
};

TEST_F(MissionWindows, TheTowersMissionComesWithTheTower) {
    const auto countTowerRows = [this] {
        waitForTown();
        tap("questBtn");
        waitFor("itemList");
        wait(1);
        look("missions");
        return std::ranges::count(rows(), "tower", &MissionKey::id);
    };
    enterAs("veteran", [](Value& player) { setBack(player, 14, 11); });
    EXPECT_EQ(countTowerRows(), 0);
    logInWith([](Value& player) {
        player["teamLevel"] = 12;
        player["funcUnlockStatusMap"]["8"] = true;
    });
    EXPECT_EQ(countTowerRows(), 1);
}

TEST_F(MissionWindows, TheirListsStayWhereTheyAreWhenARecordComes) {
    enterAs("veteran");
    for (const char* button : {"achBtn", "questBtn"}) {
        tap(button);
        wait(8);
        auto& list = find<ListView>("itemList");
        list.jumpToPercentVertical(60);
        list.jumpToPercentHorizontal(60);
        const Vec2 place = list.getInnerPosition();
        bringNews();
        EXPECT_EQ(list.getInnerPosition(), place) << button;
        tap(button[0] == 'a' ? "closeBtn" : "btnClose");
    }
}

TEST_F(MissionWindows, AClaimedAchievementSinksAndItsSuccessorAppears) {
    enterWithDone("achMap", {"4200", "4500"});
    const int gold = record().m_saveGold;
    tap("achBtn");
    wait(5);
    look("achievements");
    const int points = numberOf("descNode2");

    tap("Card reader");
    look("unfinished");
    tapAt(Screen::middleOf(find("Take")));
    EXPECT_TRUE(topWindow<AchievementConfirmLayer>());
    tap("closeBtn");
    drag("Victor", {0, -60}, 0.1f);
    wait(1);
    EXPECT_FALSE(topWindow<AchievementConfirmLayer>());

    tap("Victor");
    look("finished");
    tap("Take");
    EXPECT_EQ(numberOf("descNode2"), points + 10);
    EXPECT_EQ(record().m_saveGold, gold + 20);
    EXPECT_EQ(rows().back().type, 4200);
    EXPECT_EQ(rows().at(2).type, 4201);
    tap("closeBtn");

    tap("questBtn");
    EXPECT_TRUE(hasDot("tab-2-checkbox"));
    tap("tab-2-checkbox");
    wait(4);
    look("achievement tab");
    tap("right-arrow-btn");
    EXPECT_FLOAT_EQ(std::round(find<ListView>("itemList").getInnerPosition().x), -240);
    for (int taps = 0; taps < 2; ++taps) tap("left-arrow-btn");
    drag("Brawler", {-150, 0}, 1);
    wait(1);
    EXPECT_FLOAT_EQ(std::round(find<ListView>("itemList").getInnerPosition().x), -240);
    tap(beside("Brawler", "getBtn"));
    EXPECT_EQ(numberOf("descNode2"), points + 20);
    EXPECT_EQ(rows().back().type, 4500);

    const auto shown = wealth();
    logInAgain();
    EXPECT_EQ(wealth(), shown);
    EXPECT_EQ(MissionManager::getInstance()->m_totalAchPoint, points + 20);
    EXPECT_EQ(MissionManager::getInstance()->getUnclaimedMissionByType(4500), nullptr);
}

TEST_F(MissionWindows, ALevelThatARecordBringsCounts) {
    enterAs("veteran", [](Value& player) { player["achMap"]["2301"] = ValueMap{{"processCount", 29}}; });
    waitForTown();
    EXPECT_TRUE(MissionManager::getInstance()->m_allAchievementMap.at(2301).isComplete());
}

TEST_F(MissionWindows, ALessonHearsTheTapOnTheFirstAchievement) {
    enterAs("veteran");
    tap("achBtn");
    wait(1);
    DramaManager& dramas = *DramaManager::getGlobalDramaManager();
    dramas.m_curGuideHelper = MainTownScene::getSelf();
    put("data/drama/lesson.txt",
        R"(worldGuide.showGuideById("guide_achFirstItem", "Look at this", 0, 0, 0, 0) waitInput)");
    dramas.startPlayWorldDrama("data/drama/lesson.txt");
    waitFor("Look at this");
    tapAt(Screen::middleOf(find("itemNode/itemBg")));
    EXPECT_TRUE(topWindow<AchievementConfirmLayer>());
    wait(0.5f);
    EXPECT_FALSE(dramas.isDramaPlaying());
}

TEST_F(MissionWindows, AClaimThatAnswersAfterARefreshSinksItsOwnRow) {
    enterWithDone("achMap", {"4200", "4500"});
    tap("achBtn");
    wait(5);
    failOnServer("getAchReward", "slow:1");
    tapHastily(beside("Victor", "getBtn"));
    ModuleUI::clearAllWindow();
    MainTownScene::showAchLayer();
    wait(6);
    EXPECT_EQ(rows().back().type, 4200);
    EXPECT_EQ(std::ranges::count(rows(), 4201, &MissionKey::type), 1);
    EXPECT_NE(MissionManager::getInstance()->getUnclaimedMissionByType(4500), nullptr);
}

TEST_F(MissionWindows, ATapOnAnotherWhileAClaimIsUnderWayClaimsOnlyTheFirst) {
    enterWithDone("achMap", {"4200", "4500"});
    tap("questBtn");
    tap("tab-2-checkbox");
    wait(4);
    const int gold = record().m_saveGold, points = numberOf("descNode2");
    failOnServer("getAchReward", "slow:1");
    const Vec2 other = Screen::middleOf(find(beside("Brawler", "getBtn")));
    tapHastily(beside("Victor", "getBtn"));
    tapAt(other);
    waitUntil([&] { return numberOf("descNode2") != points; }, 30);
    EXPECT_EQ(countCalls("getAchReward"), 1);
    const auto expectOneClaimed = [&] {
        EXPECT_EQ(record().m_saveGold, gold + 20);
        EXPECT_EQ(MissionManager::getInstance()->m_totalAchPoint, points + 10);
        EXPECT_FALSE(MissionManager::getInstance()->getUnclaimedMissionByType(4200));
        EXPECT_TRUE(MissionManager::getInstance()->getUnclaimedMissionByType(4500));
    };
    expectOneClaimed();
    logInAgain();
    expectOneClaimed();
}

TEST_F(MissionWindows, AClaimWhoseAnswerIsLostEndsAndPaysOnce) {
    enterWithDone("achMap", {"4200"});
    tap("achBtn");
    wait(5);
    const int gold = record().m_saveGold;
    failOnServer("getAchReward", "cutOff:1");
    tap(beside("Victor", "getBtn"));
    waitUntil([] { return !MissionManager::getInstance()->getUnclaimedMissionByType(4200); });
    logInAgain();
    EXPECT_EQ(record().m_saveGold, gold + 20);
}

// The record that tells of it has rebuilt the list by then.
TEST_F(MissionWindows, ASuccessorAppearsOnceThoughThePhoneSleepsDuringALostClaim) {
    enterWithDone("achMap", {"4200"});
    tap("achBtn");
    wait(5);
    failOnServer("getAchReward", "cutOff:1");
    failOnServer("getAllRecord", "slow:1");
    tapHastily(beside("Victor", "getBtn"));
    waitUntil([this] { return countCalls("getAchReward") > 0; });
    skipTime(400);
    wait(15);
    EXPECT_EQ(rows().back().type, 4200);
    EXPECT_EQ(std::ranges::count(rows(), 4201, &MissionKey::type), 1);
}

TEST_F(MissionWindows, AClaimThatIsRefusedForGoodStaysOpen) {
    enterWithDone("achMap", {"4200", "4500"});
    tap("achBtn");
    wait(5);
    const int gold = record().m_saveGold;
    failOnServer("getAchReward", "1001:1");
    tap(beside("Victor", "getBtn"));
    tap("Give up");
    EXPECT_EQ(record().m_saveGold, gold);
    for (const char* achievement : {"Brawler", "Victor"}) tap(beside(achievement, "getBtn"));
    EXPECT_EQ(countCalls("getAchReward"), 3);
    EXPECT_GE(record().m_saveGold, gold + 20);
}

TEST_F(MissionWindows, DailyMissionsFillTheChestsUntilTheDayEnds) {
    enterWithDone("dayMissionMap", {"draws", "reinforce"});
    tap("questBtn");
    wait(1);
    look("daily");
    EXPECT_TRUE(hasDot("tab-1-checkbox"));
    for (const char* id : {"share", "arena"})
        EXPECT_EQ(std::ranges::count(rows(), id, &MissionKey::id), 0) << id;

    failOnServer("getAchRewardForDM", "1001:1");
    tap(beside("Try your luck", "getBtn"));
    EXPECT_EQ(numberOf("currentVitality"), 0);
    wait(2);
    const int copper = record().m_saveCopper;
    failOnServer("getAchRewardForDM", "cutOff:1");
    tap(beside("Try your luck", "getBtn"));
    waitUntil([this] { return numberOf("currentVitality") > 0; });
    EXPECT_EQ(numberOf("currentVitality"), 15);
    tap(beside("At the anvil", "getBtn"));
    EXPECT_EQ(numberOf("currentVitality"), 30);
    EXPECT_EQ(rows().back().id, "reinforce");
    EXPECT_FALSE(hasDot("tab-1-checkbox"));
    EXPECT_EQ(lookOfChest(1), "Box1_Full");

    tap("rwBtn2");
    look("preview");
    EXPECT_TRUE(sees("Iron ore"));
    tapAt({20, 320});
    failOnServer("claimChestForDM", "1001:1");
    const Vec2 chest = Screen::middleOf(find("rwBtn1"));
    tapAt(chest);
    EXPECT_TRUE(sees("That didn't work"));
    failOnServer("claimChestForDM", "slow:1");
    for (int taps = 0; taps < 2; ++taps) tapAt(chest);
    waitUntil([&] { return lookOfChest(1) == "Box1_Open"; });
    EXPECT_EQ(countCalls("claimChestForDM"), 2);
    EXPECT_EQ(record().m_saveCopper, copper + 10000);

    const auto shown = wealth();
    logInAgain();
    EXPECT_EQ(wealth(), shown);
    tap("questBtn");
    EXPECT_EQ(numberOf("currentVitality"), 30);
    EXPECT_EQ(lookOfChest(1), "Box1_OpenIdle");

    DayMissionManager::getInstance()->addCheckFinish(800001, 2);
    skipDays(1);
    waitUntil([&] { return numberOf("currentVitality") == 0; });
    wait(1);
    EXPECT_EQ(lookOfChest(1), "Box1_Idel");
    EXPECT_EQ(onServer()["dayMissionMap"]["stages"]["processCount"].asInt(), 0);
    for (const auto& [id, mission] : DayMissionManager::getInstance()->m_dayMissions)
        EXPECT_TRUE(!mission.m_isClaimed && !mission.isComplete() && mission.processCount == 0) << id;
}

TEST_F(MissionWindows, TheOfflineGamePaysMissionsAndChestsItself) {
    enterWithDone("dayMissionMap", {"draws", "reinforce"});
    FileUtils::instance().writeFile("offlineMode.txt", "yes");
    const int copper = record().m_saveCopper;
    tap("questBtn");
    wait(1);
    for (const char* title : {"Try your luck", "At the anvil"}) tap(beside(title, "getBtn"));
    EXPECT_EQ(numberOf("currentVitality"), 30);
    EXPECT_EQ(record().m_saveCopper, copper + 5000);

    for (int taps = 0; taps < 2; ++taps) tap("rwBtn1");
    EXPECT_EQ(record().m_saveCopper, copper + 10000);
    EXPECT_EQ(lookOfChest(1), "Box1_OpenIdle");
    EXPECT_EQ(countCalls("getAchRewardForDM") + countCalls("claimChestForDM"), 0);
}

TEST_F(MissionWindows, ATitleIsClaimedAndWornAndNoOtherPlayerHasIt) {
    enterWithDone("dayMissionMap", {"draws"});
    const int power = teamPower();
    EXPECT_TRUE(hasNotice("head_node"));
    tapAt(Screen::middleOf(find("headNode")));
    tap("title-tab");
    EXPECT_TRUE(hasDot("title-tab"));
    look("titles");
    EXPECT_TRUE(sees("(Stage 11/Stage 10)"));
    for (int taps = 0; taps < 2; ++taps) tap(beside(textWith("Win stage 10"), "btn"));
    look("worn");
    EXPECT_GT(teamPower(), power);
    tap("closeBtn");
    EXPECT_TRUE(sees("River Warden"));

    const int raised = teamPower();
    logInAgain();
    EXPECT_GT(Screen::middleOf(find("River Warden")).y, Screen::middleOf(find("Lv 60 Rowan")).y + 30);
    EXPECT_EQ(teamPower(), raised);

    tap("questBtn");
    changeAccount("player2");
    EXPECT_EQ(TitleMgr::getInstance()->GetTotalADD(), BaseAdds{});
    EXPECT_FALSE(TitleMgr::getInstance()->GetProgress("riverWarden")->claimed);
    EXPECT_FALSE(DayMissionManager::getInstance()->m_dayMissions.at("draws").isComplete());
    EXPECT_FALSE(MissionManager::getInstance()->m_allAchievementMap.at(2301).isShow);
}

TEST_F(MissionWindows, TheWayToTheTavernHoldsOnASlowLine) {
    enterAs("veteran");
    tap("questBtn");
    wait(1);
    setLatency([] { return 1.5; });
    tap(beside("Try your luck", "getBtn"));
    leaveGacha();
    waitForWindow<DayMissionWithAchLayer>();
}

using DailyRound = Journey;

TEST_F(DailyRound, TheWindowReturnsWithTheFinishedMissionOnTop) {
    enterAfterStage(2, [](Value& player) {
        player["dayMissionMap"]["stages"] = ValueMap{{"processCount", 2}, {"percent", 0.6}};
    });
    tap("questBtn");
    tap(beside("The daily round", "getBtn"));
    play("stage2");
    tap("closeBtn");
    waitForWindow<DayMissionWithAchLayer>();
    EXPECT_EQ(rowsOf(find<ListView>("itemList")).front().id, "stages");
    tap(beside("The daily round", "getBtn"));
    EXPECT_EQ(numberOf("currentVitality"), 20);
    expectAgreementWithServer();
}

}  // namespace
}  // namespace Orvanta
