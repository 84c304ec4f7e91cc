/*
 * Plays eight matches against a scripted partner and draws the faults from a generator with a
 * fixed seed, so that a failing round can be repeated. A round pairs, sends the partner's frames
 * in their order with stops, hang-ups and pauses between them, and then clears the screen until
 * the town is back. The next round starts from whatever this one has left behind, so a match that
 * isn't cleaned up shows there or at the last button check.
 */
#include <random>

#include "core/windows/AlertViewUI.h"
#include "journeys/pvp/ScriptedPeer.h"

using namespace Orvanta;
using namespace Orvanta::Protocols;

namespace {

class SleepyMatches : public ScriptedPeer {
protected:
    // What a partner who plays by the rules says from the pairing to another fight.
    static std::vector<JavaBytes> sayingsOfPartner(bool asHost) {
        // Expansion inside braces keeps the order of the arguments, so the frames go out as they
        // are listed.
        const auto all = [](const auto&... messages) {
            return std::vector{MatchFrames::frameOf(messages)...};
        };
        const FightEvent blow = make<FightEvent>(FightEventInfo{.playerIndex = 1, .newHp = 0});
        if (asHost)
            return all(make<ReadyToStart>(0, true), GotoPlayGame(), StartGame(),
                       by(0, 300, Operation::newMove(1, 0, EntityMoveType::Run)), blow,
                       make<FinishGame>(true, 0), make<InviteNextTurn>(true));
        return all(make<ReadyToStart>(1, true), FinishLoading(),
                   by(1, 700, Operation::newMove(-1, 0, EntityMoveType::Run)),
                   by(1, 700, Operation::newCastSkill("Normal_Attack")), make<InviteNextTurn>(true));
    }

    void leaveWhateverIsOpen() {
        // An idle match alone isn't enough: the frame and the windows must be gone, too.
        waitUntil(
            [this] {
                return isShown("exitBtn") || isShown("OK") || isShown("Refuse") ||
                       (match().getState() == State::Idle && !GameFrame::s_pCurFrame && !topWindow());
            },
            150);
        for (int taps = 0; taps < 5 && topWindow(); ++taps) {
            tap(!topWindow<AlertViewUI>() ? "exitBtn" : isShown("Refuse") ? "Refuse" : "OK");
            wait(2);
        }
        waitForTown();
    }
};

TEST_F(SleepyMatches, EndInTheTownWhoeverSleepsAndWhenever) {
    constexpr int kMatches = 8;
    std::mt19937 chance(1);
    for (int round = 0; round < kMatches; ++round) {
        SCOPED_TRACE(round);
        const bool gameHosts = chance() % 2;
        pair(gameHosts);
        if (chance() % 8) tap("readyBtn");
        for (const JavaBytes& saying : sayingsOfPartner(!gameHosts)) {
            // The partner's phone falls asleep, is switched off, or this one sleeps through some of it.
            if (chance() % 10 == 0) break;
            // The loop goes on after this, so later frames are written to a line already hung up.
            if (chance() % 10 == 0) hangUp();
            write(saying);
            if (chance() % 3) wait(static_cast<float>(chance() % 40) / 10);
        }
        if (chance() % 2) hangUp();
        leaveWhateverIsOpen();
    }
    expectWorkingButton();
}

}  // namespace
