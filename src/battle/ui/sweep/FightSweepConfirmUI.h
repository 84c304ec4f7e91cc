#pragma once

#include "core/player/IGlobalObserver.h"
#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Asks whether to clear a stage without playing it, once or up to ten times, and does so.
class FightSweepConfirmUI : public ModuleUI, public IGlobalObserver {
public:
    static FightSweepConfirmUI* create() { return createObject<FightSweepConfirmUI>(); }
    bool init() override;

    // With an item that the player wants so many of, or with none.
    void setStage(const std::string& stageName, const std::string& targetItemId, int targetCount);
    void setRewards(const std::vector<std::string>& drops, int factor);
    void setEnterTimes(int count);

    // When set, the sweep button calls it instead of sweeping.
    std::function<void(bool isTen)> sweepHandler;
    // The window of the results has closed itself.
    std::function<void()> closeHandler;
    // The player would rather fight.
    std::function<void()> fightHandler;
};

FightSweepConfirmUI* showFightSweepUI(const std::string& stageName, const std::string& targetItemId,
                                      int targetCount);

}  // namespace Orvanta
