#pragma once

#include <string>

#include "features/activities/window/ActivityTab.h"

namespace Orvanta {

// Invites to the players' chat group, where reports of faults are rewarded.
class BugRedeemActivityTab : public ActivityTab {
public:
    static BugRedeemActivityTab* create(const ActivityInfo* activity) {
        return createObject<BugRedeemActivityTab>(activity);
    }
    bool init(const ActivityInfo* activity) override;

    void updateData();
    void onBtnClicked();
    void onClaimed(int step, bool isOk, const std::string& text) override;
};

}  // namespace Orvanta
