#include "app/title/LoadingCoverScene.h"
#include "core/player/GuideStatus.h"
#include "core/windows/AlertViewUI.h"
#include "journeys/stages/RoadJourney.h"
#include "record/StageRecordManager.h"
#include "server/transport/WebServerWaitUI.h"
#include "stages/prefight/PrefightUI.h"
#include "testing/server/GameServer.h"
#include "testing/server/ServerFunctions.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {
namespace {

constexpr int kLastStage = 20;
// Nothing is prepared: the player has what the game gives, and does what its guides ask. Nobody waits a day.
class OneLife : public RoadJourney {
protected:
    static int countStagesWon() {
        int won = 0;
        while (won < kLastStage && StageRecordManager::getInstance()->checkStageIsPassWithDif(
                                       "stage" + std::to_string(won + 1), SectionDifficulty::Normal))
            ++won;
        return won;
    }

    static bool isInTown() { return MainTownScene::getHost() && !topWindow() && !isDramaPlaying(); }

    void playUntil(const std::function<bool()>& isSo, Place place = Place::current()) {
        constexpr int kMostSteps = 60;
        for (int steps = 0; !isSo(); ++steps) {
            if (steps == kMostSteps)
                giveUp("Gets no further than stage " + std::to_string(countStagesWon()), place);
            takeStep();
            wait(1);
            // Several answers in a row may be lost.
            waitUntil([] { return WebServerWaitUI::getUI()->getRequestCount() == 0; }, 30);
        }
    }

    // Into the town, by whatever comes between.
    void goToTown() {
        m_wantsTown = true;
        playUntil([&] { return isInTown() && (wait(2), isInTown()); });
        m_wantsTown = false;
    }

    void growTheTeam() {
        goToTown();
        if (!isShown("skillBtn")) tap("allZoomBtn");
        tap("skillBtn");
        tap("one-key-up-bwl");
        goToTown();
        tap("qianghuaBtn");
        tap("auto-up-bwl");
        goToTown();
    }

private:
    void takeStep() {
        if (isInBattle() && !battle().getIsEnd()) return fightToTheEnd();
        expectPromisesKept();
        if (isDramaPlaying()) return sitThroughDramas();
        if (topWindow()) return leaveWindow();
        if (tapOneOf({m_wantsTown ? "toMainBtn" : "toMapBtn"})) return;
        if (isInTown()) return m_wantsTown ? wait(1) : tap("stageChooseNode/fightBtn");
        if (!StageChoose::getInstance() || !StageChoose::getInstance()->isRunning()) return tapAt({20, 320});
        if (m_wantsTown) return tap("closeBtn");
        enterNextStage();
    }

    // Once the victory has been reported.
    void expectPromisesKept() {
        if (m_promised.empty() || countStagesWon() < m_stage || isInBattle()) return;
        const Counts owned = countOwned(m_promised);
        for (const auto& [name, count] : std::exchange(m_promised, {}))
            EXPECT_GE(owned.at(name) - m_before.at(name), count) << name << " of stage " << m_stage;
    }

    void enterNextStage() {
        m_stage = countStagesWon() + 1;
        const std::string next = "stage" + std::to_string(m_stage);
        waitForMap();
        if (isShown(next + "_btn")) return tapStage(next);
        // The tutorial ends on the hard map.
        tap("NormalDifBtn");
        waitForMap();
        if (!isShown(next + "_btn")) tap("rightjiantouBtn");
    }

    void leaveWindow() {
        if (topWindow<PrefightUI>() && isShown("fightBtn")) {
            m_promised = readPromises();
            m_before = countOwned(m_promised);
        }
        if (!m_wantsTown && tapOneOf({"goFightBtn", "fightBtn", "Fight"})) return;
        if (!tapOneOf({"closeBtn", "close-btn", "rewardBoxBtn", "Btn2"})) tapAt({20, 320});
    }

    // The first that shows, in the window on top if there is one.
    bool tapOneOf(std::initializer_list<const char*> names) {
        for (const char* name : names) {
            Node* node = Screen::find(name);
            if (!node || !Screen::isInSight(*node) || (topWindow() && !Screen::liesIn(node, topWindow())))
                continue;
            tapAt(Screen::middleOf(*node));
            return true;
        }
        return false;
    }

    bool m_wantsTown = false;
    int m_stage = 0;
    Counts m_promised;
    Counts m_before;
};

// The first evening, on bad connections. NEWCOMER_STAGES=14 plays it to the end of the tutorial.
class FirstEvening : public OneLife {
protected:
    // Confirms each alert, with the other hand.
    void nextFrame() override {
        OneLife::nextFrame();
        if (m_isReading || !topWindow<AlertViewUI>()) return;
        m_isReading = true;
        wait(1);
        if (isShown("Confirm")) {
            touchAt(Screen::middleOf(find("Confirm")), 1);
            lift(1);
        }
        m_isReading = false;
    }

    // Taps again what has failed.
    void logInPatiently() {
        constexpr int kMostTaps = 60;
        server().getAccounts().rememberServer("@tovixplayer1", 1);
        skipPrologue();
        launch();
        waitUntil([] { return LoadingCoverScene::getCurrent(); }, 30);
        int taps = 0;
        for (; taps < kMostTaps && LoadingCoverScene::getCurrent(); ++taps) {
            for (const char* button : {"Confirm", "OK", "sdk-login-btn", "ServerSelectNode/StartBtn"}) {
                if (!isShown(button)) continue;
                tapAt(Screen::middleOf(find(button)));
                break;
            }
            wait(2);
        }
        if (taps == kMostTaps) giveUp("No way leads into the game", Place::current());
    }

    void playEvening() {
        const char* wanted = std::getenv("NEWCOMER_STAGES");
        const int stages = wanted ? std::atoi(wanted) : 5;
        logInPatiently();
        for (int stage = 1; stage <= stages; ++stage) {
            playUntil([&] { return countStagesWon() >= stage; });
            log("Has won stage " + std::to_string(stage));
        }
        // What was won counts once the result has been left.
        playUntil([] { return !GameFrame::s_pCurFrame; });
        EXPECT_TRUE(record().getIsCompletedByGuideId("guide_out_gacha"));
        if (stages > 11) EXPECT_TRUE(getIsGuideDramaDone());
        failOnServer("*", "");
        wait(10);
        expectAgreementWithServer();
    }

private:
    bool m_isReading = false;
};

TEST_F(FirstEvening, GetsOnWhenEachAnswerTakesThreeSeconds) {
    failOnServer("*", "slow");
    playEvening();
}

TEST_F(FirstEvening, GetsOnWhenTheFirstReplyOfEachFunctionIsLost) {
    server().setSilence(4);
    for (const std::string& function : ServerFunctions::listNames()) failOnServer(function, "silent:1");
    playEvening();
}

TEST_F(OneLife, LeadsFromThePrologueThroughBothChapters) {
    inEarlierRun([this] {
        launch();
        waitForBattle();
        fightToTheEnd();
        logIn();
        for (int stage = 1; stage <= kLastStage; ++stage) {
            playUntil([&] { return countStagesWon() >= stage; });
            if (stage >= 8 && stage % 4 == 0) growTheTeam();
        }
        EXPECT_TRUE(getIsGuideDramaDone());
        expectAgreementWithServer();
    });

    launch();
    logIn();
    goToTown();
    EXPECT_EQ(countStagesWon(), kLastStage);
    EXPECT_EQ(record().m_saveCopper, onServer()["copper"].asInt());
    EXPECT_GT(record().m_equipDataMap.at(0).m_strengtheningLv, 1);
}

}  // namespace
}  // namespace Orvanta
