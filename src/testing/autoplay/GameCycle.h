#pragma once

#include "battle/world/scene/ResultDic.h"
#include "testing/autoplay/ChapterPhase.h"
#include "testing/autoplay/DhammaPhase.h"
#include "testing/autoplay/ModePhases.h"
#include "testing/autoplay/TownErrands.h"

namespace Orvanta {

// Mode three: dramas and errands in the town, then one kind of battle after the other, and all that twice.
// It waits while a window is open or a drama plays.
class GameCycle {
public:
    static constexpr int kCycles = 2;

    enum class Phase {
        start,
        chargeDrama,
        afterChargeDrama,
        chargeOperationDrama,
        gacha,
        operationsDrama,
        levelUpDrama,
        mails,
        // A request or a battle is under way, whose end sets the next phase; or the run is over.
        idle,
        signIn,
        claims,
        backFromStage,
        backFromTeamRaid,
        backFromTower,
        backFromDuel,
        backFromArena,
        backFromMaterialStage,
    };

    void update();
    void endCycle();
    bool isOver() const { return m_cycleCount >= kCycles; }

    Phase m_phase = Phase::start;
    int m_cycleCount = 0;
    ResultDic m_lastResult{true, 0, 0, 1, false, ""};

    TownErrands errands{*this};
    ChapterPhase chapters{*this};
    DhammaPhase dhamma{*this};
    ModePhases modes{*this};

private:
    void stepInTown();
    void goOnAfterBattle();
    void playDrama(const std::string& name, Phase next);
};

}  // namespace Orvanta
