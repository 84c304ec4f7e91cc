#pragma once

#include <string>
#include <vector>

#include "features/equipment/tooltips/TooltipWindow.h"

namespace Orvanta {

class ItemBoxWithText;
class OrvantaRichLabel;

// Shows what a chest holds, above everything else, until the next touch. One is kept for each number of
// slots.
class OverlapRewardsUI : public TooltipWindow {
public:
    // In the popup whose slots fit; the first three of more.
    static void showRewards(const std::vector<std::string>& rewards);
    static OverlapRewardsUI* getInstance();

    bool init() override { return initWithSlots("UI/Common/BoxRewardsTipLayer.csb", 3); }
    void showRewardsImp(const std::vector<std::string>& rewards);

protected:
    bool initWithSlots(const std::string& layout, int count);

private:
    struct Slot {
        // An empty or unknown reward hides it.
        void show(const std::string& reward) const;

        ItemBoxWithText* box = nullptr;
        OrvantaRichLabel* label = nullptr;
    };

    std::vector<Slot> m_slots;
};

class OverlapOneRewardUI : public OverlapRewardsUI {
public:
    static OverlapOneRewardUI* getInstance();
    bool init() override { return initWithSlots("UI/Common/BoxOneRewardsTipLayer.csb", 1); }
};

class OverlapTwoRewardUI : public OverlapRewardsUI {
public:
    static OverlapTwoRewardUI* getInstance();
    bool init() override { return initWithSlots("UI/Common/BoxTwoRewardsTipLayer.csb", 2); }
};

}  // namespace Orvanta
