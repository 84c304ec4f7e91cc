#include "app/Navigation.h"
#include "battle/ui/BattleExits.h"
#include "features/equipment/tooltips/OverlapRewardsUI.h"
#include "features/shop/offers/notices/NoCoinSkipLayer.h"
#include "features/shop/offers/notices/NoExpSkipLayer.h"
#include "journeys/support/Road.h"
#include "record/StageRecordManager.h"
#include "stages/chapters/LastStageHint.h"
#include "stages/chapters/StageChestNode.h"

namespace Orvanta {

namespace {

using ChapterMap = Journey;

TEST_F(ChapterMap, EachWinOpensTheNextStageAndTheLastOneTheNextChapter) {
    enterAfterStage(1);
    openMap();
    tapStage("stage2");
    EXPECT_EQ(textOf("titleName"), "The old bridge");
    EXPECT_EQ(numberOf("energy-cost-richlabel"), 6);
    EXPECT_EQ(numberOf("enemyNode"), 550);
    EXPECT_EQ(numberOf("ourNode"), teamPower());
    EXPECT_EQ(textOf("drop1_0"), "Gold") << "what the first win gives";
    const int energy = record().getEnergyNum();
    fightAndWin();
    EXPECT_EQ(record().getEnergyNum(), energy - 6);

    tap("toMapBtn");
    EXPECT_TRUE(isLocked("stage3")) << "until the path has reached it";
    waitForMap();
    EXPECT_EQ(starsOn("stage2"), 3);
    EXPECT_FALSE(isLocked("stage3"));
    EXPECT_TRUE(isLocked("stage4"));

    for (int stage = 3; stage <= 9; ++stage) play("stage" + std::to_string(stage));
    tapStage("stage10");
    fightAndWin();
    tap("toMapBtn");
    waitFor(textWith("Chapter 2 is open"));
    look("banner");
    waitForMap();
    EXPECT_FALSE(isLocked("stage11"));

    expectAgreementWithServer();
    openMap();
    EXPECT_FALSE(isLocked("stage11"));
    EXPECT_TRUE(isLocked("stage12"));
}

TEST_F(ChapterMap, TheUnlockWaitsWhileThePlayerIsInTown) {
    enterAfterStage(9);
    openMap();
    tapStage("stage10");
    fightAndWin();
    tap("toMainBtn");
    openMap();
    EXPECT_EQ(map().getSectionIdx(), 1);
    tapStage("stage11");
    EXPECT_EQ(textOf("titleName"), "The salt road");
}

TEST_F(ChapterMap, AnAbandonedOrLostFightOpensNothing) {
    enterAfterStage(1);
    openMap();
    tapStage("stage2");
    tap("fightBtn");
    waitForBattle();
    sitThroughDramas();
    tap("PauseBtn");
    tap("Exit");
    waitForMap();
    EXPECT_EQ(starsOn("stage2"), 0);
    EXPECT_TRUE(isLocked("stage3"));
    tapStage("stage2");
    EXPECT_EQ(textOf("drop1_0"), "Gold") << "the first win still waits";

    tap("fightBtn");
    waitForBattle();
    sitThroughDramas();
    hero().setCurHp(-1);
    waitFor(textWith("Touch anywhere"), 20);
    tapAt({20, 320});
    waitForMap();
    EXPECT_TRUE(isLocked("stage3"));
    const auto isNew = [] { return map().findSpot("stage2")->getNode().getChildByName("mapNewCsbFileName"); };
    EXPECT_FALSE(isNew());
    expectAgreementWithServer();
    openMap();
    EXPECT_FALSE(isNew());
}

TEST_F(ChapterMap, ArrowsAndSwipesTurnOneChapterAtATime) {
    const auto swipe = [this](float dx) {
        touchAt({568, 520});
        slideTo({568 + dx, 520}, 0.1f);
        lift();
    };
    const auto shownChapter = [] {
        waitForMap();
        const auto isMap = [](Node* node) { return dynamic_cast<SectionUI*>(node); };
        EXPECT_EQ(std::ranges::count_if(StageChoose::getInstance()->getChildren(), isMap), 1);
        return map().getSectionIdx();
    };
    enterAfterStage(11);
    openMap();
    swipe(-200);
    EXPECT_EQ(shownChapter(), 1) << "the last one";
    EXPECT_FALSE(isShown("rightjiantouArm"));

    tapHastily("leftjiantouBtn");
    tapHastily("rightjiantouBtn");
    swipe(-200);
    EXPECT_EQ(shownChapter(), 0) << "nothing counts during the slide";
    EXPECT_FALSE(isShown("leftjiantouArm"));

    swipe(-200);
    waitUntil([] { return map().getSectionIdx() == 1; });
    swipe(200);
    EXPECT_EQ(shownChapter(), 1) << "too soon, but the map stays alive";
    wait(1);
    swipe(200);
    EXPECT_EQ(shownChapter(), 0);
}

TEST_F(ChapterMap, ABattleLeadsToTheFirstChapterWhenTheRecordNamesNone) {
    enterAfterStage(11, [](Value& player) { player["maxSectionIdx"] = std::numeric_limits<int>::min(); });
    goTo(BattleExit::chapterMap);
    waitForMap();
    EXPECT_EQ(map().getSectionIdx(), 0);
}

TEST_F(ChapterMap, ALockedStageOffersTheLastOpenOne) {
    enterAfterStage(2);
    openMap();
    tapStage("stage4");
    EXPECT_EQ(textOf("stage-label"), "3. Wolf country");
    EXPECT_FALSE(sees("Clear stages"));
    tap("fight-btn");
    tapStage("stage7");
    EXPECT_TRUE(sees("Clear stages 3 to 6 first."));
    tap(beside("stage-label", "closeBtn"));
    EXPECT_FALSE(topWindow());
}

TEST_F(ChapterMap, AStageWaitsForTheTeamsLevel) {
    enterAfterStage(12, [](Value& player) {
        player["teamLevel"] = 4;
        player["teamExp"] = 950;
    });
    navigationFromMainTo("stage:stage13:normal", "");
    waitUntil([] { return topWindow(); }, 15);
    EXPECT_TRUE(topWindow<NoExpSkipLayer>()) << "what a tap on it shows";
    ModuleUI::popWindowAtOnce();
    waitForMap();
    EXPECT_EQ(textOf("stage13/__lev_lock_label"), "Lv 5+");
    tapStage("stage13");
    EXPECT_TRUE(topWindow<NoExpSkipLayer>());
    ModuleUI::popWindowAtOnce();

    tapStage("stage11");
    tap("sweep-bwl");
    tap(beside("sweep-ten-checkbox", "sweep-bwl"));
    waitUntil([] { return !isLocked("stage13"); });
    EXPECT_FALSE(isShown("__lev_lock_label"));
}

TEST_F(ChapterMap, OneChestIsOpenAtATimeAndNotForLong) {
    enterAfterStage(1);
    openMap();
    auto& first = find<StageChestNode>("stage5/chest");
    auto& second = find<StageChestNode>("stage9/chest");
    tap("stage5/chestBtn");
    EXPECT_TRUE(first.isOpen());
    EXPECT_TRUE(sees("Steel"));
    tap("stage9/chestBtn");
    EXPECT_TRUE(second.isOpen());
    EXPECT_FALSE(first.isOpen());
    wait(3);
    EXPECT_FALSE(second.isOpen());
}

TEST_F(ChapterMap, AFirstClearPaysOnce) {
    enterAfterStage(4);
    openMap();
    const int gold = record().m_saveGold;
    tap("stage8_firstClear/firstClearBtn");
    EXPECT_EQ(countCalls("stage/extraReward"), 0) << "not won yet";

    failOnServer("stage/extraReward", "1001:1");
    tap("stage4_firstClear/firstClearBtn");
    EXPECT_EQ(record().m_saveGold, gold);
    wait(3);
    const Vec2 place = find("stage4_firstClear").getPosition() + Vec2(0, 60);
    for (int i = 0; i < 2; ++i) tapAt(place);
    wait(1);
    EXPECT_EQ(countCalls("stage/extraReward"), 2);
    EXPECT_EQ(record().m_saveGold, gold + 20);

    expectAgreementWithServer();
    openMap();
    EXPECT_FALSE(isShown("stage4_firstClear"));
}

TEST_F(ChapterMap, HardStagesOfferTheirOwnRewardsWhereverThePlayerComesFrom) {
    enterAfterStage(11);
    openMap();
    tap("HardDifBtn");
    waitForMap();
    EXPECT_EQ(numberOf("stage4_firstClear"), 40);
    tap("closeBtn");
    waitFor("stageChooseNode/fightBtn");
    wait(1);
    showWindow(NoCoinSkipLayer::create());
    tap("skipStoryBtn");
    waitForMap();
    EXPECT_EQ(numberOf("stage4_firstClear"), 40);
}

TEST_F(ChapterMap, ChestsAndTheChaptersRewardPayOnce) {
    enterAfterStage(10);
    const int gold = record().m_saveGold;
    const int copper = record().m_saveCopper;
    const auto claimAll = [this](const std::vector<std::string>& targets) {
        openMap();
        tap("leftjiantouBtn");
        waitForMap();
        EXPECT_EQ(textOf("star-richlabel"), "30/30");
        for (const std::string& target : targets) {
            tap(target);
            wait(1);
            if (topWindow<OverlapRewardsUI>()) tapAt({100, 300});
        }
    };
    claimAll({"box-1-btn", "box-2-btn", "box-3-btn", "t-2-ib", "t-3-ib"});
    EXPECT_EQ(record().m_saveCopper, copper + 1000 + 2000);
    EXPECT_EQ(record().m_saveGold, gold + 10 + 50);

    expectAgreementWithServer();
    claimAll({"box-3-btn", "t-2-ib"});
    EXPECT_TRUE(isShown("g-2-sprite"));
    EXPECT_EQ(countCalls("claimSectionStarReward"), 3);
    EXPECT_EQ(countCalls("stage/claimSectionReward"), 1);
}

TEST_F(ChapterMap, AChestNeedsItsStarsAndSurvivesARefusal) {
    enterAfterStage(4, [](Value& player) { player["recordInfos"]["stage4"]["passLevel"] = 2; });
    openMap();
    tap("box-1-btn");
    EXPECT_EQ(countCalls("claimSectionStarReward"), 0) << "11 stars";
    EXPECT_TRUE(topWindow<OverlapRewardsUI>());
    tapAt({100, 300});

    play("stage4");
    const int copper = record().m_saveCopper;
    failOnServer("claimSectionStarReward", "1001:1");
    tap("box-1-btn");
    EXPECT_TRUE(sees("That didn't work."));
    wait(3);
    EXPECT_EQ(record().m_saveCopper, copper);
    tap("box-1-btn");
    waitFor("box-2-btn");
    EXPECT_EQ(record().m_saveCopper, copper + 1000);
    EXPECT_FALSE(isShown("light-2-arm"));
}

TEST_F(ChapterMap, ALinkToAStageThatIsStillClosedShowsHowFarThePlayerIs) {
    enterAfterStage(3);
    navigationFromMainTo("stage:stage9", "");
    waitForMap();
    EXPECT_EQ(topWindow(), nullptr);
    EXPECT_FALSE(isLocked("stage4"));
}

TEST_F(ChapterMap, AWinOpensTheRoadThoughTheMapShowsAnotherChapter) {
    enterAfterStage(17);
    openMap();
    tapStage("stage18");
    StageRecordManager::getInstance()->setCurSectionIdx(0);
    fightAndWin();
    tap("toMainBtn");
    openMap();
    EXPECT_FALSE(isLocked("stage19"));
    EXPECT_FALSE(isLocked("stage20"));
}

// A last chapter with a single stage, and more chapters that pay than the panel has places.
TEST_F(ChapterMap, EachChaptersRewardCanBeClaimed) {
    std::string sections = "<sections>";
    for (int index = 0; index < 5; ++index) {
        const std::string number = std::to_string(index + 1);
        sections += "<info idx='" + std::to_string(index) + "' name='section1' uiName='Chapter " + number +
                    "' rewardIds1='Copper_Coin:1' rewardIds2='Copper_Coin:1' rewardIds3='Copper_Coin:1'"
                    " totalRewards='Copper_Coin:" +
                    number + "000'><stage name='stage" + number + "' uiName='" + number +
                    "' icon='UI/StageChoose/Map/fight.png'/></info>";
    }
    put("data/stage/sectionInfo.xml", sections + "</sections>");
    enterAfterStage(5, [](Value& player) { player["maxSectionIdx"] = 4; });
    openMap();
    const int before = copper();
    for (const char* box : {"t-2-ib", "t-2-ib", "t-3-ib", "t-4-ib", "t-5-ib"}) {
        tap(box);
        wait(1);
        if (topWindow()) tapAt({100, 300});
    }
    EXPECT_EQ(copper(), before + 15000);
}

}  // namespace

}  // namespace Orvanta
