#pragma once

#include <string>

#include "features/activities/window/ClaimingWindow.h"

namespace Orvanta {

class ForeverCardActivityTab;

// The monthly card in a window of its own, which `ServerCardNoticeUI::showMonthCardNotice` opens.
class MonthCardLayerV3 : public ClaimingWindow {
public:
    static MonthCardLayerV3* create() { return createObject<MonthCardLayerV3>(); }
    bool init() override;

    void onReShow() override;
    void onClaimed(int step, bool isOk, const std::string& text) override;

private:
    // Null without the activity.
    ForeverCardActivityTab* m_tab = nullptr;
};

}  // namespace Orvanta
