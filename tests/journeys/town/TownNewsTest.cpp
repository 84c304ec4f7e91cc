#include "app/platform/services/PushKit.h"
#include "battle/ui/overlay/OverlapHint.h"
#include "battle/world/drama/DramaManager.h"
#include "core/files/ResourceFiles.h"
#include "engine/io/FileUtils.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/WebView.h"
#include "journeys/support/Town.h"
#include "record/types/SystemBroadcastData.h"
#include "town/navigation/MainTownSceneRestoreUIStack.h"
#include "town/windows/TextBulletinUI.h"
#include "town/windows/UserAgreementUI.h"
#include "town/windows/WebViewBulletinUI.h"

namespace Orvanta {
namespace {

class TownNews : public Journey {
protected:
    static MainTownSceneRestoreUIStack& stack() { return *MainTownSceneRestoreUIStack::getInstance(); }

    static void addBulletins(Value& player) {
        player["webBulletinURL"] = "https://example.com/news";
        player["configData"]["textBulletin"] = "The ferry runs again.";
    }
};

TEST_F(TownNews, TheAgreementCanBeReadBeforeTheLogin) {
    skipPrologue();
    launch();
    waitFor("sdk-login-btn", 60);
    UserAgreementUI::showUserAgreement(getFileData("data/other/zulk_user_agreement.txt"));
    wait(0.5f);
    look("agreement");
    tapAt({1000, 300});
    wait(0.5f);
    EXPECT_TRUE(topWindow<UserAgreementUI>());
    tap("ok-bwl");
    EXPECT_EQ(topWindow(), nullptr);
}

TEST_F(TownNews, EachBulletinComesOnce) {
    enterAs("veteran", addBulletins);
    waitForWindow<WebViewBulletinUI>();
    look("web");
    find<WebView>("page").postScriptMessage("other");
    ASSERT_TRUE(topWindow<WebViewBulletinUI>());
    find<WebView>("page").postScriptMessage("#id_close");
    waitFor(textWith("The ferry runs again."));
    wait(0.5f);
    look("text");
    EXPECT_FALSE(find<ScrollView>("content-scrollview").isTouchEnabled());
    tap("close-btn");
    goToMapAndBack();
    // The record comes anew after a nap.
    skipTime(400);
    wait(2);
    EXPECT_EQ(countCalls("getAllRecord"), 1);
    EXPECT_EQ(topWindow(), nullptr);
}

TEST_F(TownNews, DuringTheTutorialTheTownPointsAtTheFightButtonAndNothingElseComes) {
    PushKit::getInstance()->firePushCommand("open$gacha");
    enterAs("veteran", [](Value& player) {
        addBulletins(player);
        setBack(player, 2, 1);
        player["guideStatusMap"] = ValueMap{{"guide_out_2", true}};
    });
    stack().storeUI("DhammaUI");
    town().reInit();
    wait(8);
    look("guide");
    EXPECT_TRUE(town().isShowingGuide());
    EXPECT_EQ(topWindow(), nullptr);
    EXPECT_FALSE(hasDot("mailBtn"));
    goToMap();
    waitUntil([] {
        return DramaManager::getGlobalDramaManager()->getCurDramaName().find("guide_force") ==
                   std::string::npos ||
               !DramaManager::getGlobalDramaManager()->isDramaPlaying();
    });
}

TEST_F(TownNews, AFunctionsTutorialPlaysUntilItHasEndedOnce) {
    FileUtils::instance().createDirectory("data/drama");
    FileUtils::instance().writeFile("data/drama/guide_out_policy.txt",
                                    R"(worldGuide.waitEvent("mainSceneShow") holdOn:0.5
worldGuide.showGuideById("guide_policyUIEnter", "id_guide_toMap", 0, 200, 0, 110, "", 2, 0, "") waitInput)");
    enterAs("veteran", [](Value& player) {
        player["guideStatusMap"] =
            ValueMap{{"guide_completed", false},   {"guide_out_name", true},  {"guide_out_talent", true},
                     {"guide_out_2", true},        {"guide_out_gacha", true}, {"guide_out_dhamma1", true},
                     {"guide_out_reinforce", true}};
    });
    waitUntil([] { return town().isShowingGuide(); });
    wait(1);
    look("pointing");
    tap("policyDoor");
    expectAndClose("PolicyLayerV3");
    EXPECT_TRUE(record().getIsCompletedByGuideId("guide_out_policy"));
    town().checkAndShowGuide();
    EXPECT_FALSE(DramaManager::getGlobalDramaManager()->isDramaPlaying());
}

TEST_F(TownNews, APushCommandOpensItsScreenHoweverSlowTheStart) {
    PushKit::getInstance()->firePushCommand("open$activity:12");
    enterAs("veteran");
    expectAndClose("ActivityUI");

    for (auto [command, window] : {std::pair{"Energy", "ActivityUI"},
                                   {"pub_boss:0", "PveMainScene"},
                                   {"open$pub_boss:0&x", "PveMainScene"},
                                   {"open$rewards_ac", "ActivityUI"},
                                   {"open$gacha", "GatyaUI"},
                                   {"open$study_room", "StudyRoomMainUI"}}) {
        SCOPED_TRACE(command);
        PushKit::getInstance()->firePushCommand(command);
        expectAndClose(window);
    }
}

TEST_F(TownNews, StoredWindowsComeBackOneAtATimeTheNewestFirst) {
    enterAs("veteran");
    const std::pair<const char*, const char*> windows[] = {
        {"DayMissionLayer", "DayMissionWithAchLayer"},
        {"EntHandbookUI", "EntHandbookUI"},
        {"EquipLayer", "CharInfoLayer"},
        {"EquipFuncLayer", "EquipFuncLayer"},
        {"DhammaUI", "DhammaUI"},
        {"EquipSetHandbookUI", "EquipSetHandbookUI"},
        {"ActivityUI", "ActivityUI"},
        {"TowerPreUI", "PveMainScene"},
    };
    goToMap();
    for (const auto& [name, window] : windows) {
        stack().storeUI(name);
        stack().storeUI("DayMissionLayer");
    }
    stack().storeUI("WorldBossUI");
    tap("closeBtn");
    for (auto stored = std::rbegin(windows); stored != std::rend(windows); ++stored)
        expectAndClose(stored->second);

    stack().storeUI("GuildScene");
    town().reInit();
    wait(2);
    EXPECT_EQ(topWindow(), nullptr);
    EXPECT_FALSE(isWaiting());
}

TEST_F(TownNews, AWindowThatOpensMeanwhilePutsTheStoredOneOff) {
    enterAs("veteran");
    stack().storeUI("DhammaUI");
    town().reInit();
    MainTownScene::showMailLayer();
    expectAndClose("MailUILayer");
    expectAndClose("DhammaUI");
}

TEST_F(TownNews, NoneIsToldOnTheTitleScreen) {
    enterAs("veteran");
    waitFor("rollStrip");
    logOut();
    OverlapHint::showRollText("Market day", 5);
    wait(1);
    look("title");
    EXPECT_FALSE(isShown("rollStrip"));
}

TEST_F(TownNews, ABroadcastRepeatsAsOftenAsItMay) {
    enterAs("veteran");
    changeOnServer([](Value& player) {
        player["waitingNotices"]["systemBroadcast"] =
            R"({"dataMap": {"3": {"priority": 3, "perShowTime": 2, "maxShowTimes": 2, "msg": "Market day"}}})";
    });
    tap("mailBtn");
    tap("closeBtn");
    waitUntil([&] { return static_cast<bool>(sees("Market day")); });
    wait(10);
    EXPECT_EQ(record().m_systemBroadcastDataMap[3].shownTimes, 2);
}

}  // namespace
}  // namespace Orvanta
