#pragma once

#include <string>

#include "features/activities/window/ActivityTab.h"

namespace Orvanta {

// The gold spent on each of the first seven days; a share of it comes back afterwards.
class OpenServerCostGoldTab : public ActivityTab {
public:
    static OpenServerCostGoldTab* create(const ActivityInfo* activity) {
        return createObject<OpenServerCostGoldTab>(activity);
    }
    bool init(const ActivityInfo* activity) override;

    void updateData();
    void onBtnClicked();
    void onClaimed(int step, bool isOk, const std::string& text) override;

private:
    void showState();
    float getRefund() const;
};

}  // namespace Orvanta
