#include "battle/ui/controls/OperateLayer.h"
#include "battle/world/drama/DramaManager.h"
#include "engine/io/FileUtils.h"
#include "journeys/support/Town.h"
#include "journeys/whole/GuidedPlayer.h"

namespace Orvanta {
namespace {

// Lessons that the sample game doesn't have, for somebody who begins as everybody does.
class Lessons : public Journey {
public:
    struct Step {
        std::string target;
        std::string words;
        // What the player taps.
        std::string button;
    };

    static std::string write(const std::vector<Step>& steps) {
        std::string drama = "worldGuide.waitEvent(\"waitAnimEnd\") holdOn:8\n";
        for (const Step& step : steps)
            drama += "worldGuide.showGuideById(\"guide_" + step.target + "\", \"" + step.words +
                     "\", 0, 200, 0, 70, \"\", 2, 0, \"\") waitInput\nworldGuide.guideWait() holdOn:1\n";
        return drama;
    }

    void follow(const std::vector<Step>& steps) {
        for (const Step& step : steps) {
            waitFor(textWith(step.words));
            wait(0.6f);
            look(step.words);
            tap(step.button);
        }
    }

    // From the prologue to the lesson that comes after the second stage.
    void playToTheLesson() {
        launch();
        waitForBattle();
        fightToTheEnd();
        logIn();
        GuidedPlayer player;
        player.playUntil([] { return GuidedPlayer::countStagesWon() >= 2; });
        player.playUntil([] { return playingDrama() == "guide_win_back"; });
        fightUntil([] { return playingDrama() == "guide_out_2"; });
    }

    void expectToGoOn() {
        waitUntil([] { return !topWindow() && !isDramaPlaying(); });
        tap("bagBtn");
        EXPECT_TRUE(topWindow());
    }
};

const std::vector<Lessons::Step>& toWear() {
    static const std::vector<Lessons::Step> steps{
        {"charUIEnter", "Your heroes", "charBtn"},
        {"charUIEquipSlot2", "The weapon", "EquipItem3"},
        {"charUIEquipList", "Choose one", "Reed daggers"},
        {"charUIEquipButton", "Wear it", "npx-btn"},
        {"charUIEquipListClose", "Close the list", "ButtonBack"},
        {"charUIClose", "Go on", "CharUILayer/closeBtn"},
    };
    return steps;
}

TEST_F(Lessons, ANewcomerWearsWhatHeHasFound) {
    put("data/drama/guide_out_2.txt", write(toWear()));
    const std::string stage = "data/stage/stage2.xml", prize = "Gold_Coin@10";
    std::string text = FileUtils::instance().readFile(stage);
    put(stage, text.replace(text.find(prize), prize.size(), "Dagger_reed@1"));
    playToTheLesson();
    const int before = teamPower();
    follow(toWear());
    expectToGoOn();
    waitUntil([&] { return teamPower() > before; }, 30);
    EXPECT_TRUE(record().getIsCompletedByGuideId("guide_out_2"));
}

TEST_F(Lessons, WhoHasNothingElseToWearIsLetGo) {
    put("data/drama/guide_out_2.txt", write(toWear()));
    playToTheLesson();
    sitThroughDramas();
    expectToGoOn();
}

TEST_F(Lessons, NothingWaitsForAWindowThatNobodyCouldOpenWhateverIsToldMeanwhile) {
    put("data/drama/window.txt", R"(worldGuide.showGuideById("guide_gone", "Open it", 0, 0, 0, 0) waitInput
        worldGuide.showGuideTalk("guide_bagUIEnter", "This is a bag", 0, 0, 0, 0, "", "", 2) waitInput
        worldGuide.waitEvent("opened"))");
    enterAs("veteran");
    waitForTown();
    DramaManager::getGlobalDramaManager()->m_curGuideHelper = &town();
    DramaManager::getGlobalDramaManager()->startPlayWorldDrama("data/drama/window.txt");
    waitFor("This is a bag");
    tapAt({20, 320});
    waitUntil([] { return !isDramaPlaying(); });
}

TEST_F(Lessons, APauseIsExplainedByTaps) {
    const std::vector<std::string> parts{"Go on", "Leave", "The map"};
    std::string drama = R"(worldGuide.showGuideById("guide_pause", "Stop here", 0, 0, 0, 0) waitInput)";
    for (std::size_t part = 0; part < parts.size(); ++part)
        drama += "\nworldGuide.showGuideTalk(\"guide_pause" + std::to_string(part + 1) + "\", \"" +
                 parts[part] + "\", 0, 0, 0, 0, \"\", \"\", 2) waitInput";
    put("data/drama/pause.txt", drama);
    enterAs("veteran");
    enterStage("stage13");
    waitForTheStart();
    DramaManager::getGlobalDramaManager()->m_curGuideHelper = battle().getOperateLayer();
    DramaManager::getGlobalDramaManager()->startPlayWorldDrama("data/drama/pause.txt");
    waitFor("Stop here");
    tap("PauseBtn");
    for (const std::string& part : parts) {
        waitFor(part);
        look(part);
        tapAt({20, 320});
    }
    EXPECT_FALSE(isDramaPlaying());
    tap("Continue");
    EXPECT_FALSE(world().getIsPause());
}

}  // namespace
}  // namespace Orvanta
