#pragma once

#include "testing/autoplay/DriverSteps.h"

namespace Orvanta {

class GameCycle;
struct ShopSellData;

// Mode three on the main road: it fights the newest stage until the server refuses.
class ChapterPhase {
public:
    explicit ChapterPhase(GameCycle& cycle) : m_cycle(cycle) {}

    // Not fresh is after a loss: the stage is tried once more, then the one before it.
    void _doNormalStagePhase(bool isFresh);
    // Since the phase was last fresh.
    bool hasGainedLevel() const;

    static void _enterStage(const std::string& stage, const std::string& type, const StepOutcome& done);
    // As often as tickets and energy allow, or until the target has dropped. Buys a ticket when there is
    // none.
    static void _sweepStage(const std::string& stage, const std::string& type, const std::string& targetItem,
                            int targetCount, const StepOutcome& done);
    // Never calls back for what the shop doesn't offer.
    static void _buyItem(const std::string& itemId, int count, const StepOutcome& done);
    static void _buyItem(const ShopSellData& offer, int count, const StepOutcome& done);

    int m_normalStage = 0;
    int m_normalRetry = 0;
    int m_savedLevel = 0;
    std::string m_curStageName;

private:
    GameCycle& m_cycle;
};

}  // namespace Orvanta
