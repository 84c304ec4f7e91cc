#pragma once

#include <string>
#include <vector>

#include "core/widgets/RewardChest.h"
#include "features/activities/window/ActivityTab.h"

namespace engine {
class LoadingBar;
}  // namespace engine

namespace Orvanta {

// Base of the tabs whose first four steps are chests along a bar.
class ChestTab : public ActivityTab {
public:
    static constexpr int kChests = 4;
    static constexpr int kNone = -1;

    // Each chest owns a quarter of the bar.
    static float getBarPercent(const ActivityInfo& activity, int value);

    // Claims a full one; of another it shows what it holds.
    void onBagClicked(int chest);
    void onClaimed(int step, bool isOk, const std::string& text) override;

protected:
    // What the chests' targets count.
    virtual int getChestValue() const = 0;
    virtual std::string describeTarget(int target) const = 0;

    ChildBinding bindChests();
    void updateBags(int openedChest);

private:
    bool isFull(int chest) const;

    std::vector<RewardChest> m_chests;
    LoadingBar* m_loadingBar = nullptr;
};

}  // namespace Orvanta
