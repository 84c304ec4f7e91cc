#pragma once

#include "journeys/support/Town.h"

namespace Orvanta {

// Nothing is prepared: the player has what the game gives, and does what its guides ask. Nobody waits a day.
class OneLife : public Journey {
public:
    static constexpr int kLastStage = 20;
    static int countStagesWon();
    static bool isInTown();

    // Step by step, from wherever the player is.
    void playUntil(const std::function<bool()>& isSo, Place place = Place::current());
    // Into the town, by whatever comes between.
    void goToTown();
    void growTheTeam();

private:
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
