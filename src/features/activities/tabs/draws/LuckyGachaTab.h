#pragma once

#include <deque>
#include <map>
#include <string>
#include <vector>

#include "core/base/ClampedNumbers.h"
#include "features/activities/tabs/draws/ChestTab.h"
#include "features/activities/tabs/draws/RunningLight.h"

namespace Orvanta {

struct LuckyGachaResult;

// A wheel of ten rewards. The server says which are won, the light shows them, and the draws fill the chests.
class LuckyGachaTab : public ChestTab {
public:
    static LuckyGachaTab* create(const ActivityInfo* activity) {
        return createObject<LuckyGachaTab>(activity);
    }
    bool init(const ActivityInfo* activity) override;

    void onBtnClicked(int times, int cost);
    bool lockUI() const override { return !m_isReady; }
    void update(float dt) override { m_light.updateRunning(dt); }

private:
    // A draw counts once the light has shown it.
    int getChestValue() const override {
        return clampedDifference(m_activity->basic.progress, m_light.getPending());
    }
    std::string describeTarget(int target) const override;
    ChildBinding bindDrawButton(const std::string& name, const std::string& textKey, int times,
                                const std::string& costKey);
    void countDraws(int count);
    void onGachaResult(const std::vector<LuckyGachaResult>& results);
    void lightLucky(int slot);
    void onArrived();
    void updateLeftTime(const std::string& timeLeft);
    void updateLuckyCenterLabel();

    RunningLight m_light;
    // Of the draws that it has yet to show: item and count.
    std::deque<std::map<std::string, int>> m_prizes;
};

}  // namespace Orvanta
