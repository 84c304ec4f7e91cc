#include <filesystem>

#include "battle/ui/sweep/FightSweepConfirmUI.h"
#include "engine/io/FileUtils.h"
#include "features/activities/activities/ForenoticeMgr.h"
#include "features/activities/activities/ForenoticePictureUI.h"
#include "features/activities/tabs/gifts/GodEquipActivityUI.h"
#include "features/activities/v3/ActivityAdvanceNoticeUI.h"
#include "journeys/activities/ActivityJourney.h"
#include "testing/server/GameServer.h"
#include "testing/server/JsonText.h"

namespace Orvanta {

namespace {

using Carnival = ActivityJourney;

TEST_F(Carnival, PaysForTasksOfOpenGroupsAndAtTheEnd) {
    enterDuring({}, [](Value& player) { player["teamLevel"] = 5; });
    const int before = copper();
    EXPECT_TRUE(hasDot("carnivalBtn"));
    tap("carnivalBtn");
    const std::string timeLeft = textOf("CarnivalLayer/timeLabel");
    wait(0.5f);
    look("carnival");
    EXPECT_TRUE(isShown("btn1/getNoticeArm"));
    tapHastily(beside("Reach level 3", "getBtn"));
    waitFor("Claimed");
    EXPECT_EQ(copper(), before + 5000);
    EXPECT_FALSE(isShown("btn1/getNoticeArm"));
    tap("leftAllNode/btn3");
    EXPECT_TRUE(sees("Draw 3 times"));
    EXPECT_FALSE(isShown("getBtn"));
    EXPECT_FALSE(isShown("btn3/getNoticeArm"));
    skipTime(3600);
    waitUntil([&] { return textOf("CarnivalLayer/timeLabel") != timeLeft; });
    closeWindow();

    logInWith([](Value& player) {
        for (const char* counter : {"teamLevel", "statistics_normalGatyaTimes", "statistics_rareGatyaTimes"})
            player[counter] = 30;
    });
    const int pearls = countOf("MoonPearl_1");
    tap("carnivalBtn");
    waitFor("11/11");
    tap("lastRewardBtn");
    wait(0.5f);
    look("final reward");
    tap("CarnivalLastRewardLayer/getBtn");
    waitUntil([&] { return textOf("CarnivalLastRewardLayer/getBtn") == "Claimed"; });
    EXPECT_EQ(countOf("MoonPearl_1"), pearls + 3);
    expectAgreementWithServer();
}

TEST_F(Carnival, HasNoDotForWhatIsDoneBeforeItsDay) {
    enterDuring({}, [](Value& player) { player["statistics_normalGatyaTimes"] = 30; });
    tap("carnivalBtn");
    for (const char* tab : {"btn1", "btn2"}) {
        tap(std::string("leftAllNode/") + tab);
        takeGifts();
    }
    closeWindow();
    EXPECT_FALSE(hasDot("carnivalBtn"));
    skipDays(1);
    logInAgain();
    EXPECT_TRUE(hasDot("carnivalBtn"));
}

TEST_F(Carnival, HasItsDotWhileOnlyTheLastChestWaits) {
    enterDuring({}, [](Value& player) {
        for (const char* counter : {"teamLevel", "statistics_normalGatyaTimes", "statistics_rareGatyaTimes"})
            player[counter] = 30;
    });
    skipDays(6);
    logInAgain();
    tap("carnivalBtn");
    for (const char* tab : {"btn1", "btn2", "btn3", "btn4"}) {
        tap(std::string("leftAllNode/") + tab);
        takeGifts();
    }
    look("claimed");
    closeWindow();
    EXPECT_TRUE(hasDot("carnivalBtn"));
    logInAgain();
    EXPECT_TRUE(hasDot("carnivalBtn"));
    tap("carnivalBtn");
    tap("lastRewardBtn");
    tap("CarnivalLastRewardLayer/getBtn");
    waitUntil([&] { return textOf("CarnivalLastRewardLayer/getBtn") == "Claimed"; });
    closeAll();
    EXPECT_FALSE(hasDot("carnivalBtn"));
}

class Announcements : public ActivityJourney {
protected:
    static void addActivity(Value& player, int type, const std::string& steps = "[]") {
        const std::string id = "type" + std::to_string(type);
        player["activityMap"][id] = ValueMap{{"base", ValueMap{{"id", id},
                                                               {"type", type},
                                                               {"title", "Bonus"},
                                                               {"startTime", "2024-1-1"},
                                                               {"endTime", "2024-1-8"}}},
                                             {"extra", valueOfJson(steps)}};
    }
    // The address of a picture that the server has.
    std::string publishPicture() {
        FileUtils& files = FileUtils::instance();
        const std::string folder = writablePath() + "server/files";
        std::filesystem::create_directories(folder);
        files.writeFile(folder + "/feast.png", files.readFile("UI/ForenoticeUI/feast.png"));
        return "http://stand-in/feast.png";
    }
};

TEST_F(Carnival, StaysOpenAtItsEndWithoutItsButtonAndMailsWhatWasEarned) {
    enterDuring({}, [](Value& player) { player["teamLevel"] = 5; });
    tap("carnivalBtn");
    skipDays(7);
    wait(2);
    EXPECT_TRUE(isShown("CarnivalLayer"));
    closeWindow();
    wait(1);
    EXPECT_FALSE(isShown("carnivalBtn"));
    tap("mailBtn");
    tap("Left behind");
    EXPECT_TRUE(sees("5000"));
}

TEST_F(Announcements, ComeOneAfterTheOtherInTheIdleTown) {
    enterDuring({"wheel"}, [&](Value& player) {
        for (const int bonus : {46, 47, 48}) addActivity(player, bonus);
        const std::string picture = publishPicture();
        player["activitylink"] =
            ValueList{ValueMap{{"type", "picture"}, {"UI", picture + ".missing"}},
                      ValueMap{{"type", "picture"}, {"UI", picture}},
                      ValueMap{{"Nav", "activity:24"}, {"desc", "Of an activity that doesn't run."}},
                      ValueMap{{"Nav", "activity:38"},
                               {"Title", "UI/ForenoticeUI/feastTitle.png"},
                               {"desc", "The lucky wheel turns for the feast."},
                               {"reward", "MoonPearl_1:1,Gold_Coin:100,Jade_1:1"}},
                      ValueMap{{"desc", "For this player alone."}}};
    });
    for (const char* words : {"twice the gold", "half the energy", "half the price"}) {
        waitFor(textWith(words));
        wait(0.5f);
        look("bonus");
        EXPECT_TRUE(sees("2024/1/1 - 2024/1/8"));
        tap("closeButton");
    }
    waitForWindow<ForenoticePictureUI>();
    look("picture");
    EXPECT_EQ(find("ForenoticePictureLayer/bg").getContentSize().width, 720);
    tap("continueBtn");
    waitFor(textWith("turns for the feast"));
    wait(0.5f);
    look("card");
    tap("navBtn");
    waitFor("ten-btn");
    skipTime(400);
    wait(2);
    ForenoticeData notice;
    EXPECT_TRUE(ForenoticeMgr::getInstance()->fetch(notice));
    EXPECT_EQ(notice.desc, "For this player alone.");

    changeAccount("player2");
    EXPECT_EQ(ActivityRecord::getInstance()->findActivity("type46"), nullptr);
    EXPECT_FALSE(ForenoticeMgr::getInstance()->fetch(notice));
}

TEST_F(Announcements, AnAdvanceNoticeHasItsButtonUntilItWasSeen) {
    enterDuring({}, [&](Value& player) {
        const std::string picture = publishPicture();
        for (const std::string id : {"broken", "feast"}) {
            const ValueMap base{{"id", id},
                                {"type", 33},
                                {"icon", "UI/ActivityUI/icons/gift.png"},
                                {"desc", id == "feast" ? picture : picture + ".missing"}};
            player["activityMap"][id] = ValueMap{{"base", base}};
        }
    });
    tap("activityAdvanceNoticeBtn");
    waitForWindow<ActivityAdvanceNoticeUI>();
    look("advance notice");
    EXPECT_EQ(find("image-node").getChildren().front()->getContentSize().width, 720);
    tap("close-btn");
    wait(2);
    EXPECT_FALSE(isShown("activityAdvanceNoticeBtn"));
    skipTime(400);
    wait(2);
    EXPECT_FALSE(isShown("activityAdvanceNoticeBtn"));
}

TEST_F(Announcements, TheNoticeOfAnActivityThatHasEndedIsDropped) {
    enterDuring({"meal"}, [](Value& player) {
        player["activityMap"]["feast"] =
            valueOfJson(R"({"base": {"id": "feast", "type": 33, "endTime": "2024-1-1-13-0-0",
            "icon": "UI/ActivityUI/icons/gift.png", "desc": "UI/ForenoticeUI/feast.png"}})");
    });
    waitFor("activityAdvanceNoticeBtn");
    skipTime(2 * 3600);
    openWindow();
    closeWindow();
    EXPECT_FALSE(isShown("activityAdvanceNoticeBtn"));
}

TEST_F(Announcements, TheDivineArmsShowThemselvesOnceDuringTheTutorial) {
    enterDuring({"godEquip"}, [](Value& player) { player["guideStatusMap"]["guide_activity"] = true; });
    waitForWindow<GodEquipActivityUI>();
    tap("close-btn");
    EXPECT_FALSE(checkAndShowGodEquipHintUI(false));
}

TEST_F(Announcements, ADropFactorMultipliesWhatASweepFinds) {
    enterDuring({}, [](Value& player) { addActivity(player, 14, R"([{"status": 0, "cntTarget": 2}])"); });
    const auto before = record().firstAttr_ownMaterialMap;
    const int copper = record().m_saveCopper;
    showFightSweepUI("stage2", "", 0);
    tap("sweep-bwl");
    waitFor("get-bwl");
    look("doubled");
    int found = 0;
    for (const auto& [id, count] : record().firstAttr_ownMaterialMap) {
        const int gain = count - (before.contains(id) ? before.at(id) : 0);
        EXPECT_EQ(gain % 2, 0) << id;
        found += gain;
    }
    EXPECT_GT(found, 0);
    int shown = 0;
    for (Node* name : Screen::findAll("Copper")) shown += numberOf(beside(name, "TextIn"));
    EXPECT_EQ(shown, record().m_saveCopper - copper);
    expectAgreementWithServer();
}

TEST_F(Announcements, WaitForTheirTimeWhileThePlayerIsInTheGame) {
    enterDuring({}, [](Value& player) {
        player["activitylink"] = ValueList{ValueMap{{"desc", "The feast begins."}, {"startTime", "2024-1-3"}},
                                           ValueMap{{"desc", "For now."}}};
    });
    waitFor(textWith("For now."));
    tap("continueBtn");
    wait(2);
    EXPECT_EQ(topWindow(), nullptr);
    skipDays(3);
    waitFor(textWith("The feast begins."), 30);
}

}  // namespace

}  // namespace Orvanta
