/*
 * Checks achievements, daily missions and their chests, from the reported event to the banner, the
 * upload and the saved state. Reports go into the MissionManager or the DayMissionManager, which
 * advance the matching missions; progress the server has yet to confirm is kept in WaitingProgress
 * until an upload is answered. These managers are singletons, so tests fill them through
 * addAchievement() and addDaily() and the fixture clears the record afterwards. Server answers are
 * prepared in replies and take effect in waitForReplies(), while run() lets time pass for the
 * banners.
 */
#include <gmock/gmock.h>

#include "config/ConfigDataManager.h"
#include "core/files/IStreamIO.h"
#include "core/files/ResourceFiles.h"
#include "core/text/TimeTexts.h"
#include "engine/base/Clock.h"
#include "engine/io/FileUtils.h"
#include "engine/scene/Scene.h"
#include "features/activities/missions/DayMissionManager.h"
#include "features/activities/missions/MissionCompleteHitView.h"
#include "features/activities/missions/MissionList.h"
#include "features/activities/missions/MissionManager.h"
#include "features/activities/missions/StatisticsManager.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersActivities.h"
#include "server/pending/WaitingProgress.h"
#include "support/ServerTest.h"

namespace Orvanta {
namespace {

using testing::ElementsAre;
using testing::Key;

class Missions : public ServerTest {
protected:
    void TearDown() override {
        // The offline answer is kept in a file, so a test that wrote "yes" could hand the offline
        // mode on to the next one.
        setOffline("no");
        GameRecord::clearAll();
        ServerTest::TearDown();
    }

    static MissionManager& missions() { return *MissionManager::getInstance(); }
    static DayMissionManager& day() { return *DayMissionManager::getInstance(); }
    static const WaitingProgress& waiting() { return *WaitingProgress::getInstance(); }
    // Stores the achievement under its type, replacing one already there, and returns the stored
    // entry so that a test can watch it. The text target is "stage3" for all of them, which the
    // reports by stage name rely on; the title is the type as text, so a banner can be told by it.
    static Mission& addAchievement(int type, int target, int preType = -1) {
        return missions().m_allAchievementMap[type] = {.m_type = type,
                                                       .m_preType = preType,
                                                       .m_strTarget = "stage3",
                                                       .m_countTarget = target,
                                                       .title = std::to_string(type)};
    }
    // Stored by id, so adding the same id again starts the mission over with no progress.
    static Mission& addDaily(const std::string& id, int type, int target) {
        return day().m_dayMissions[id] = {.id = id, .m_type = type, .m_countTarget = target};
    }
    static JsonDocument parse(const std::string& text) {
        JsonDocument document;
        parseJson(text, document);
        return document;
    }
    static void setOffline(const char* answer) {
        FileUtils::instance().writeFile("offlineMode.txt", answer);
        isOfflineVer();
    }
};

TEST_F(Missions, EachTypeHasItsOwnWayToItsTarget) {
    struct Case {
        int type, value;
        bool isComplete;
        int progress;
    };
    // The target is 10 throughout. Counting types keep the value, held to the target: 9 stays 9
    // and 11 becomes 10. Others show no progress for the same number, such as 2303 right after
    // 2302. Type 100010 accepts 10 but neither 11 nor, in the second report, 1.
    for (const Case& one : std::vector<Case>{{2300, 9, false, 9},
                                             {2302, 11, true, 10},
                                             {2303, 11, false, 0},
                                             {2812, 10, true, 10},
                                             {2813, 10, false, 0},
                                             {4000, 10, false, 0},
                                             {4100, 10, false, 0},
                                             {4602, 10, true, 10},
                                             {4700, 10, false, 0},
                                             {800016, 3, false, 3},
                                             {800017, 10, false, 0},
                                             {100004, 9, false, 0},
                                             {100007, 10, true, 10},
                                             {100010, 11, false, 0},
                                             {100010, 10, true, 10},
                                             {100011, 10, true, 10},
                                             {100011, 11, false, 0},
                                             {100099, 10, false, 0}}) {
        Mission mission{.m_type = one.type, .m_countTarget = 10};
        EXPECT_EQ(mission.isComplete(one.value), one.isComplete) << one.type;
        // A weaker second report must not lower the progress. For type 100011, which is met at 10
        // and missed at 11, the weaker value is the larger one, hence 99.
        mission.isComplete(one.type == 100011 ? 99 : 1);
        EXPECT_EQ(mission.processCount, one.progress) << one.type;
        EXPECT_FLOAT_EQ(mission.percent, one.progress / 10.f) << one.type;
    }
}

TEST_F(Missions, TextsComeFromTheTablesAndAreNeverTakenAsFormats) {
    missions().loadAchievementFromConfig();
    missions().loadTaskDesc();
    // Only the stored mission has this description; the one in the table below finds it through
    // its id. The %d has to come out unchanged.
    addDaily("own", 800001, 1).desc = "100%d";
    struct Case {
        Mission mission;
        const char *title, *desc, *progress;
    };
    // In the last case the first %s takes the target "Odo" and the rest stays as it is: passed to
    // a printf function, %n would write through an argument that does not exist. Type 100004 shows
    // 0/1 rather than a count up to 6, and the last mission's 0/0 shows that the stored target of
    // 1 is not used for it.
    for (Case one : std::vector<Case>{
             {{.m_type = 4500, .m_countTarget = 50, .processCount = 7},
              "Brawler",
              "Defeat 50 enemies",
              "7/50"},
             {{.m_type = 100004, .m_countTarget = 6}, "6 enemies down", "Defeat 6 enemies", "0/1"},
             {{.m_type = 100099, .m_strTarget = "Hold out", .m_isComplete = true},
              "Stage cleared",
              "Hold out",
              "1/1"},
             {{.id = "own", .m_type = 800001, .m_strTarget = "Odo", .title = "%s%n%s"},
              "Odo%n%s",
              "100%d",
              "0/0"}}) {
        EXPECT_EQ(one.mission.getTitle(), one.title);
        EXPECT_EQ(one.mission.getDesc(), one.desc);
        EXPECT_EQ(one.mission.getProcessDesc(), one.progress);
    }
}

TEST_F(Missions, AnAchievementBehindAnUnclaimedOneCompletesWithoutABanner) {
    addAchievement(4500, 5);
    const Mission& count = addAchievement(4501, 8, 4500);
    const Mission& key = addAchievement(4000, 1, 4500);
    addAchievement(4502, 1).m_isClaimed = true;
    // The 9 meets the targets 5 and 8, so 4500 and 4501 complete together, while the claimed 4502
    // is left out of what waits for the upload.
    missions().finishAchievementRow(4500, 9);
    // The name must match as a whole: "stage30" begins with the target "stage3" and still does not
    // count.
    EXPECT_FALSE(missions().finishAchievement(4000, std::string("stage30")));
    EXPECT_TRUE(missions().finishAchievement(4000, std::string("stage3")));
    EXPECT_THAT(waiting().m_tmpCacheAchMap, ElementsAre(Key(4000), Key(4500), Key(4501)));
    EXPECT_FALSE(missions().hasNextHit());

    // With the one before it claimed, a further report of 4000 brings its title to the front of
    // the queue.
    missions().m_allAchievementMap[4500].m_isClaimed = true;
    EXPECT_TRUE(missions().finishAchievement(4501, 1));
    missions().finishAchievement(4000, std::string("stage3"));
    EXPECT_FALSE(count.isShow);
    EXPECT_EQ(missions().getFrontHit(), key.title);
}

TEST_F(Missions, TheOfflineGamePaysForAnAchievementItself) {
    ItemDataInfo gold;
    // A reward is written as item id and amount, so the id must be known to the item table before
    // "Gold_Coin:30" can be paid.
    gold.ItemID = "Gold_Coin";
    gold.Type = ItemType::Currency;
    gold.SubType = "c1";
    ConfigDataManager::getInstance()->addItemData(gold.ItemID, gold);
    addAchievement(2300, 10).rewards = {"Gold_Coin:30"};
    // In this mode the game adds the reward to its own gold; no reply is prepared or waited for.
    setOffline("yes");
    const int before = GameRecord::getInstance()->m_saveGold;
    WebServersActivities::getAchievementReward(2300, [](const std::string&) {});
    EXPECT_EQ(GameRecord::getInstance()->m_saveGold, before + 30);
}

TEST_F(Missions, AnUploadForgetsOnlyWhatIsStillAsItWasSent) {
    const auto& pending = waiting().m_tmpCacheAchMap;
    for (const int type : {2300, 3400, 4500}) addAchievement(type, 10);
    for (const int type : {2300, 4500}) missions().finishAchievement(type, 1);
    WebServers::getInstance()->uploadCacheWebserversOper([](bool) {});
    // These come while the upload is under way. 3400 was not part of it and 4500 has changed
    // since, so both must stay; only 2300 is still as it was sent and may be forgotten when the
    // reply arrives.
    for (const int type : {3400, 4500}) missions().finishAchievement(type, 2);
    waitForReplies();
    EXPECT_THAT(pending, ElementsAre(Key(3400), Key(4500)));
}

TEST_F(Missions, BannersFollowEachOtherAndOutliveAChangeOfScene) {
    for (int type = 4500; type <= 4502; ++type) addAchievement(type, 1);
    missions().finishAchievementRow(4500, 1);
    // A banner lasts a little less than 3.2 seconds, so the first is gone and the second is on
    // screen.
    run(3.2f);
    EXPECT_TRUE(MissionCompleteHitView::s_isShowing);
    // The scene changes under the second banner. The flag must still be cleared, or no later
    // banner could start; the third goes on waiting in the queue.
    enterHost();
    run(4);
    EXPECT_FALSE(MissionCompleteHitView::s_isShowing);
    EXPECT_TRUE(missions().hasNextHit());

    addAchievement(2300, 1);
    // A new report starts the queue again: the waiting third banner comes first, then this one.
    // After 3.2 seconds the queue is empty with the last banner on screen, and after another 3.2
    // that is gone too.
    missions().finishAchievement(2300, 1);
    run(3.2f);
    EXPECT_FALSE(missions().hasNextHit());
    EXPECT_TRUE(director().runningScene()->getChildByName("missionBanner"));
    run(3.2f);
    EXPECT_FALSE(director().runningScene()->getChildByName("missionBanner"));
    EXPECT_FALSE(MissionCompleteHitView::s_isShowing);
}

TEST_F(Missions, ABannerStandsInTheCornerBesideAVictorysTitle) {
    MissionCompleteHitView::s_standsAside = true;
    addAchievement(2300, 1);
    missions().finishAchievement(2300, 1);
    run(1.5f);
    const Node* ribbon = director().runningScene()->getChildByName("missionBanner")->getChildren().front();
    // Both opposite corners are taken in world coordinates, so the check covers the place of the
    // whole ribbon and not just its origin.
    const Vec2 corner = ribbon->convertToWorldSpace({});
    const Size size = ribbon->getContentSize();
    const Vec2 opposite = ribbon->convertToWorldSpace({size.width, size.height});
    EXPECT_TRUE(Rect(0, 0, 420, 640).containsPoint(corner));
    EXPECT_TRUE(Rect(0, 0, 420, 640).containsPoint(opposite));
    // The flag is static and would move the banners of later tests aside as well.
    MissionCompleteHitView::s_standsAside = false;
}

TEST_F(Missions, AchievementsComeBackFromAStreamAndAreFoundByTheirRewards) {
    addAchievement(2300, 10).rewards = {"no_such_reward", "Gold_Coin:5"};
    addAchievement(4500, 5, 2300).rewards = {"Ore_1:2"};
    missions().finishAchievement(4500, 2);
    // A copy, so that the map loaded below is compared with the state at the time of saving.
    const auto saved = missions().m_allAchievementMap;
    const auto stream = IStreamIO::create(StreamIOType::octets);
    missions().saveToRecord(*stream);
    // Added after saving; the loaded map must equal the copy, so this entry has to disappear.
    addAchievement(1, 1);
    missions().loadFromeRecord(*stream, 0, 0);
    EXPECT_EQ(missions().m_allAchievementMap, saved);
    EXPECT_EQ(missions().findGetableMissionByItemId("Ore_1"), &missions().m_allAchievementMap[4500]);
    // An empty id finds nothing, even with a reward in the list that has no amount.
    EXPECT_EQ(missions().findGetableMissionByItemId(""), nullptr);
}

TEST_F(Missions, WhatCanBeClaimedLeadsAndWhatIsClaimedCloses) {
    const Mission claimed{.m_isComplete = true, .m_isClaimed = true}, begun{.percent = 0.1f},
        far{.percent = 0.9f}, done{.m_isComplete = true};
    std::vector list{&claimed, &begun, &far, &done};
    // A completed, unclaimed mission leads although its percentage was not set; unfinished ones
    // follow by falling percentage, 0.9 before 0.1, and claimed ones come last.
    std::ranges::sort(list, MissionList::goesBefore);
    EXPECT_THAT(list, ElementsAre(&done, &far, &begun, &claimed));
}

TEST_F(Missions, EachEventAdvancesTheDailyMissionsOfItsType) {
    using S = StatisticsManager;
    int type = 800001;
    // The order is the check: the first event belongs to type 800001, the next to 800002, and so
    // on up to 800016. An event put in between would shift all those after it.
    for (auto event :
         {&S::addPassNormalLvlTimes, &S::addPassHardLvlTimes, &S::addPassTowerLvlTimes, &S::addReinforceTimes,
          &S::addForgeClothesTimes, &S::addForgeWeaponTimes, &S::addForgeHelmetTimes,
          &S::addForgeJewelryTimes, &S::addBuyGlodCount, &S::addBuyCopperTimes, &S::addGachaTimes,
          &S::addPassCoinLvlTimes, &S::addJoinPvpLvlTimes, &S::addUpgrageCharTimes, &S::addGuildCharityTimes,
          &S::addShareTimes}) {
        const Mission& near = addDaily("near", type, 5);
        const Mission& far = addDaily("far", type++, 9);
        // Two reports of 3 make 6: the nearer target of 5 is complete and its count stops at 5,
        // the farther one stands at 6 of 9. Both missions advance from the same event.
        for (int report = 0; report < 2; ++report) (S::getInstance()->*event)(3);
        EXPECT_EQ(std::tuple(near.processCount, near.isComplete(), far.processCount, far.isComplete()),
                  std::tuple(5, true, 6, false))
            << type - 1;
        EXPECT_EQ(waiting().m_dayMissions.list().at("far"), far);
    }
}

TEST_F(Missions, ChestsBeyondTheListAreEmptyAndUnclaimed) {
    day().loadChestInfoConfig(parse(R"({"chests": []})"), "chests");
    // With an empty list the largest value is 1, not 0.
    EXPECT_EQ(day().getMaxChestActive(), 1);
    day().loadChestInfoConfig(
        parse(R"({"chests": [{"active": 30, "rewards": "a,b"}, {}, {}, {"active": 120}]})"), "chests");
    // A value that is not a list leaves the four chests loaded before in place.
    day().loadChestInfoConfig(parse(R"({"chests": 7})"), "chests");
    EXPECT_THAT(day().getChestRewards(0), ElementsAre("a", "b"));
    // An entry without a value and an index just past the list both give 100, while -1 and 100001
    // give 120, the value of the fourth entry.
    for (auto [index, active] : {std::pair{1, 100}, {100001, 120}, {-1, 120}, {6, 100}})
        EXPECT_EQ(day().getChestActive(index), active) << index;
    EXPECT_FALSE(day().hasGetChest(30));
    day().setHasGetChest(30);
    EXPECT_TRUE(day().hasGetChest(30));
    // 60 + 50 would be 110; the total stops at 100.
    for (const int vitality : {60, 50}) day().addVitality(vitality);
    EXPECT_EQ(day().m_vitality, 100);
}

TEST_F(Missions, ANewDayIsAskedForOnceAndDropsYesterdaysProgress) {
    const std::string tomorrow = std::to_string(static_cast<int>(kStartTime) + 86400);
    addDaily("old", 800011, 5);
    addDaily("new", 800010, 5);
    replies["uploadAchForDM"] = "1001";
    day().addCheckFinish(800011, 1);
    WebServers::uploadDayMission(nullptr);
    // Reported again before the upload is answered, so the mission still has progress waiting when
    // the refreshes below begin.
    day().addCheckFinish(800011, 1);

    // The first answer is an error code, the second a success whose JSON is a list instead of an
    // object. Neither may count as a refresh: one request at a time is allowed, the next round may
    // ask again, and the waiting progress survives.
    for (const char* nonsense : {"1001", "1000[]"}) {
        WaitingProgress::change().m_dayMissions.send({});
        replies["refreshDayMission"] = nonsense;
        EXPECT_TRUE(day().reqRefreshData());
        EXPECT_FALSE(day().reqRefreshData());
        waitForReplies();
    }
    EXPECT_EQ(waiting().m_dayMissions.list().size(), 1);
    replies["refreshDayMission"] =
        R"(1000{"dayMissionMap": {"old": {"processCount": 0}}, "daymission_fresh_time": )" + tomorrow + "}";
    EXPECT_TRUE(day().reqRefreshData());
    waitForReplies();
    // The answer named tomorrow as the next refresh, so until then there is nothing to ask for.
    EXPECT_FALSE(day().reqRefreshData());
    // The reply carried only a progress for "old"; the target is kept from the mission already
    // known.
    EXPECT_EQ(day().m_dayMissions["old"].m_countTarget, 5);

    day().addCheckFinish(800010, 1);
    WebServers::uploadDayMission(nullptr);
    waitForReplies();
    // The refresh dropped what was waiting from the day before, so the upload holds only what was
    // reported since.
    EXPECT_THAT(sent.back().body,
                testing::AllOf(testing::HasSubstr("new"), testing::Not(testing::HasSubstr("old"))));
}

TEST_F(Missions, TheOfflineDayLastsFromThreeToThree) {
    setOffline("yes");
    day().loadDayMissionConfig();
    day().gernerateDayMissionRecord(true);
    // The offline day begins at three in the morning; the two times below are counted from there.
    const auto start = static_cast<double>(getTimeAtTotay(3, 0, 0));
    day().addCheckFinish(800001, 1);
    day().addVitality(20);
    day().setHasGetChest(0);
    JsonDocument save(rapidjson::kObjectType);
    day().saveToJson(save);
    // One second before the next three o'clock the save still holds; at three exactly it is a new
    // day, and progress, vitality and opened chests start from nothing.
    for (const auto& [seconds, isKept] : {std::pair{86399, true}, {86400, false}}) {
        // Clears the manager first, so that whatever is found afterwards can only come from the
        // save.
        day().forgetPlayer();
        clock_control::setNow(start + seconds);
        day().loadFromJson(save);
        EXPECT_EQ(day().m_dayMissions.at("stages").processCount, isKept ? 1 : 0);
        EXPECT_EQ(day().m_vitality, isKept ? 20 : 0);
        EXPECT_EQ(day().hasGetChest(0), isKept);
    }
}

}  // namespace
}  // namespace Orvanta
