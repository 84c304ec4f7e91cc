#pragma once

#include <string>

#include "features/activities/window/ActivityTab.h"

namespace Orvanta {

// The best equipment, for reaching a certain stage.
class GodEquipActivityTab : public ActivityTab {
public:
    static GodEquipActivityTab* create(const ActivityInfo* activity) {
        return createObject<GodEquipActivityTab>(activity);
    }
    bool init(const ActivityInfo* activity) override;

    void updateData();
    void onBtnClicked() { claimOrGoToStages(); }
    void onClaimed(int step, bool isOk, const std::string& text) override;

    // Its window shows the same: rewards, the button's word, and the way so far in these units.
    static ChildBinding showStep(const ActivityExtraInfo& step, const std::string& unitKey);
};

}  // namespace Orvanta
