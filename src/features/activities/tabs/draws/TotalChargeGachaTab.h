#pragma once

#include <string>

#include "features/activities/window/ActivityTab.h"

namespace Orvanta {

// Each large enough charge earns an egg with gold in it.
class TotalChargeGachaTab : public ActivityTab {
public:
    static TotalChargeGachaTab* create(const ActivityInfo* activity) {
        return createObject<TotalChargeGachaTab>(activity);
    }
    bool init(const ActivityInfo* activity) override;

    void refresh() override { updateData(); }
    void updateData();
    // Opens an egg, or the shop when there is none.
    void onBtnClicked();
    void onClaimed(int step, bool isOk, const std::string& text) override;

    int getHaveCount() const;
    // That can still be earned today.
    int getCanGetTimes() const;

private:
    void countEgg();
};

}  // namespace Orvanta
