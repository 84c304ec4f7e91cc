#pragma once

#include <string>

#include "features/activities/window/ActivityTab.h"
#include "features/activities/window/StepList.h"

namespace Orvanta {

// The fund that is bought once in the charge shop, and pays out at each of its levels.
class GrowupRewardTab : public ActivityTab {
public:
    static GrowupRewardTab* create(const ActivityInfo* activity) {
        return createObject<GrowupRewardTab>(activity);
    }
    bool init(const ActivityInfo* activity) override;

    // Buys.
    void onBtnClicked();
    void onItemBtnClicked(int step);
    void onClaimed(int step, bool isOk, const std::string& text) override;

private:
    Widget* createRow(int step);
    void refreshItem(Widget& row, int step) const;

    StepList m_rows;
};

}  // namespace Orvanta
