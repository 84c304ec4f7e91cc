#pragma once

#include "journeys/support/Road.h"

namespace Orvanta {

// Somebody who has what the game gives, and does what its guides ask. He never waits a day.
class GuidedPlayer {
public:
    static constexpr int kLastStage = 20;
    static int countStagesWon();

    // Step by step, from wherever he is.
    void playUntil(const std::function<bool()>& isSo, Place place = Place::current());
    // Into the town, by whatever comes between.
    void goToTown();
    void growTheTeam();

private:
    static bool isInTown();
    void takeStep();
    void expectPromisesKept();
    void enterNextStage();
    void leaveWindow();

    bool m_wantsTown = false;
    int m_stage = 0;
    Counts m_promised;
    Counts m_before;
};

}  // namespace Orvanta
