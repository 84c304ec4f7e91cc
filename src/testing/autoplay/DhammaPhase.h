#pragma once

#include "testing/autoplay/DriverSteps.h"

namespace Orvanta {

class GameCycle;

// Mode three at the six manuals: it fills and forges each, and fetches missing materials from the stages.
class DhammaPhase {
public:
    explicit DhammaPhase(GameCycle& cycle) : m_cycle(cycle) {}

    // With `isForgeOnly` a drama has asked, and nothing is fetched. That counts only when it is fresh.
    void _doDhammaForgePhase(bool isFresh, bool isForgeOnly);

    // The manual, and the place in it.
    int m_dhammaSlot = 0;
    int m_dhammaSubSlot = 0;
    bool m_forgeOnly = false;

private:
    // True when something is under way whose end goes on; false when it has only moved to the next place.
    bool workOnSlot();
    void equip();
    void forge();
    void combine();
    void _doGetDhammaInDhammaFlow();
    void _doGetDhammaMaterialInDhammaFlow(const std::string& itemId, int count);
    void fightFor(const std::string& stage);

    std::string getMaterialId() const;
    void nextManual();
    void goOn() { _doDhammaForgePhase(false, false); }
    DriverStep giveUpManual();

    GameCycle& m_cycle;
};

}  // namespace Orvanta
