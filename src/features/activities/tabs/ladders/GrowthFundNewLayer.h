#pragma once

#include <string>

#include "features/activities/window/ClaimingWindow.h"
#include "features/activities/window/StepList.h"

namespace Orvanta {

// Packs that a VIP can buy for gold as the team reaches their levels.
class GrowthFundNewLayer : public ClaimingWindow {
public:
    static GrowthFundNewLayer* create() { return createObject<GrowthFundNewLayer>(); }
    bool init() override;

    void onBtnClicked(int step);
    void onClaimed(int step, bool isOk, const std::string& text) override;

private:
    void refreshDescLabel();
    Widget* createOne(int step);
    void refreshItem(Widget& row, int step) const;

    StepList m_rows;
    bool m_isReady = true;
};

}  // namespace Orvanta
