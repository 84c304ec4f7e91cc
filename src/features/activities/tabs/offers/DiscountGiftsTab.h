#pragma once

#include <string>

#include "features/activities/window/ActivityTab.h"
#include "features/activities/window/StepList.h"
#include "player/notices/ObservesRecord.h"

namespace Orvanta {

// Packs that are cheap for a while. A step's target is its price, and its key its picture.
class DiscountGiftsTab : public ObservesRecord<ActivityTab> {
public:
    static DiscountGiftsTab* create(const ActivityInfo* activity) {
        return createObject<DiscountGiftsTab>(activity);
    }
    bool init(const ActivityInfo* activity) override;

    void onItemBtnClicked(int step);
    void onClaimed(int step, bool isOk, const std::string& text) override;

    void OBS_RecordMoneyChanged() override { refreshGoldLabel(); }

private:
    void refreshGoldLabel();
    void refreshTimeLabel();
    Widget* createRow(int step);
    void refreshItem(Widget& row, int step) const;

    StepList m_rows;
};

}  // namespace Orvanta
