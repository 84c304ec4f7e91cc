#include "app/title/LoadingCoverScene.h"
#include "core/windows/AlertViewUI.h"
#include "journeys/whole/GuidedPlayer.h"
#include "player/rules/GuideStatus.h"
#include "support/readSetting.h"
#include "testing/server/GameServer.h"
#include "testing/server/ServerFunctions.h"

namespace Orvanta {
namespace {

// The first evening, on bad connections. ALL=1 plays it to the end of the tutorial.
class FirstEvening : public Journey {
protected:
    // Confirms each alert, with the other hand.
    void nextFrame() override {
        Journey::nextFrame();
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
        const int stages = readSetting("ALL", 0) ? 14 : 5;
        logInPatiently();
        for (int stage = 1; stage <= stages; ++stage) {
            m_player.playUntil([&] { return GuidedPlayer::countStagesWon() >= stage; });
            log("Has won stage " + std::to_string(stage));
        }
        // What was won counts once the result has been left.
        m_player.playUntil([] { return !GameFrame::s_pCurFrame; });
        EXPECT_TRUE(record().getIsCompletedByGuideId("guide_out_gacha"));
        if (stages > 11) EXPECT_TRUE(getIsGuideDramaDone());
        failOnServer("*", "");
        wait(10);
        expectAgreementWithServer();
    }

private:
    GuidedPlayer m_player;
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

using OneLife = Journey;

TEST_F(OneLife, LeadsFromThePrologueThroughBothChapters) {
    GuidedPlayer player;
    inEarlierRun([&] {
        launch();
        waitForBattle();
        fightToTheEnd();
        logIn();
        for (int stage = 1; stage <= GuidedPlayer::kLastStage; ++stage) {
            player.playUntil([&] { return GuidedPlayer::countStagesWon() >= stage; });
            if (stage >= 8 && stage % 4 == 0) player.growTheTeam();
        }
        EXPECT_TRUE(getIsGuideDramaDone());
        for (const char* lesson : {"guide_out_talent", "guide_out_dhamma1"})
            EXPECT_TRUE(record().getIsCompletedByGuideId(lesson)) << lesson;
        expectAgreementWithServer();
    });

    launch();
    logIn();
    player.goToTown();
    EXPECT_EQ(GuidedPlayer::countStagesWon(), GuidedPlayer::kLastStage);
    EXPECT_EQ(copper(), onServer()["copper"].asInt());
    EXPECT_GT(record().m_equipDataMap.at(0).m_strengtheningLv, 1);
}

}  // namespace
}  // namespace Orvanta
