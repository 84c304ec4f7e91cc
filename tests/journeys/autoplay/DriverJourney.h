/*
 * Lets a test start the game with the play-test driver in charge, then follow it frame by frame
 * and read back the battles it logged. launchUnattended picks the account and creates m_run before
 * the game starts; watchUntil then polls that run and gives up with its description once it is
 * stuck. enterAsIdleTester builds on this, but parks the driver so that a test can start one phase
 * or drama by hand.
 */
#pragma once

#include "app/loading/LoadingUI.h"
#include "app/loading/TeamRaidLoadingUI.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/scene/GameFrame.h"
#include "engine/base/Random.h"
#include "engine/io/FileUtils.h"
#include "journeys/support/Town.h"
#include "support/readSetting.h"
#include "testing/autoplay/FakeFighter.h"
#include "testing/autoplay/GameCycle.h"
#include "testing/autoplay/ResultLog.h"
#include "testing/autoplay/StageTape.h"
#include "testing/phone/AutoplayRun.h"
#include "testing/phone/PublisherSdk.h"
#include "testing/server/GameServer.h"

namespace Orvanta {

// A tester who lets the play-test driver play.
class DriverJourney : public Journey {
public:
    using Phase = GameCycle::Phase;
    using Plan = AutoplayRun::Plan;

    // The account that launchUnattended(Plan::game) chooses, so a record prepared for kTester is
    // the one the driver plays with.
    static inline const std::string kTester = AutoplayRun::getAccount(Plan::game);

    void SetUp() override {
        Journey::SetUp();
        // The driver asks by itself, and takes a refused claim for made.
        askWithoutWindows();
    }

    static FakeFighter& driver() { return *FakeFighter::getInstance(); }
    static GameCycle& cycle() { return driver().cycle(); }
    static void writeModeFile(const std::string& modes) {
        FileUtils::instance().writeFile("faking_mode.txt", modes);
    }

    // A frame that runs is not enough: the controls must be visible, the end not begun, and
    // neither loading screen attached. Tests may then win, lose or kill at once.
    static bool isFighting() {
        const GameFrame* battle = GameFrame::s_pCurFrame;
        return battle && battle->isRunning() && battle->getOperateLayer() &&
               battle->getOperateLayer()->isVisible() && !battle->getIsPreEnd() && !battle->getIsEnd() &&
               !LoadingUI::getInstance()->getParent() && !TeamRaidLoadingUI::getInstance()->getParent();
    }

    // From the file.
    static ValueMap readLog() { return FileUtils::instance().readValueMap(driver().resultLog().m_logPath); }
    static ValueList readBattles() { return readLog()["result"].asList(); }

    // "stage19 won", "stage_tianti lost tianti_player_die".
    static std::vector<std::string> listBattles() {
        std::vector<std::string> battles;
        for (Value battle : readBattles())
            battles.push_back(battle["stage"].asString() +
                              (battle["win"].asBool() ? " won" : " lost " + battle["fail_type"].asString()));
        return battles;
    }

    // As the desktop program does. FIRST=7 lets it take another course.
    void launchUnattended(Plan plan) {
        // Zero, the default, leaves both generators as they are.
        if (const int seed = readSetting("FIRST", 0)) {
            Random::seed(seed);
            srand48(seed);
        }
        const std::string account = AutoplayRun::getAccount(plan);
        server().getAccounts().rememberServer("@tovix" + account, 1);
        chooseAccount(account);
        m_run.emplace(plan);
        launch();
    }

    // The run's own watch is the time limit.
    void watchUntil(const std::function<bool()>& isSo, Place place = Place::current()) {
        // The condition is asked before the first frame, so one that already holds costs no time.
        // The continue still passes through nextFrame.
        for (; !isSo(); nextFrame()) {
            if (m_run->watch() != AutoplayRun::State::stuck) continue;
            look("stuck");
            giveUp("Stuck in " + m_run->describe() + "; " + testing::PrintToString(listBattles()), place);
        }
    }

    void watchToTheEnd(Place place = Place::current()) {
        watchUntil([&] { return m_run->watch() == AutoplayRun::State::done; }, place);
    }

    // In mode three, with a driver who rests until the test gives it a step.
    void enterAsIdleTester(const Preparation& prepare = nullptr) {
        // The record is changed before the launch, so the login already loads the prepared player.
        if (prepare) changeOnServer(prepare, kTester);
        launchUnattended(Plan::game);
        cycle().m_phase = Phase::idle;
        waitUntil([] { return !driver().resultLog().m_logPath.empty(); }, 60);
        waitForTown();
    }

    // Each call overwrites step.txt with one statement. A failed ASSERT_TRUE leaves only this
    // method; the calling test goes on.
    void playDrama(const std::string& statement) {
        FileUtils::instance().writeFile("step.txt", "worldGuide." + statement + " holdOn:0\n");
        DramaManager& dramas = *DramaManager::getGlobalDramaManager();
        dramas.startPlayWorldDrama("step.txt");
        ASSERT_TRUE(dramas.isDramaPlaying());
        waitUntil([&] { return !dramas.isDramaPlaying(); }, 60);
    }

    // Empty until launchUnattended. The watch methods dereference it unchecked, so a test that
    // enters by enterAs has to use waitUntil.
    std::optional<AutoplayRun> m_run;
};

}  // namespace Orvanta
