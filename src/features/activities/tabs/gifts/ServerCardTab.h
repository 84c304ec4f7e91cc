#pragma once

#include <string>

#include "features/activities/window/ActivityTab.h"

namespace Orvanta {

// A card with gifts, which the player activates once a certain stage is reached.
class ServerCardTab : public ActivityTab {
public:
    static ServerCardTab* create(const ActivityInfo* activity) {
        return createObject<ServerCardTab>(activity);
    }
    bool init(const ActivityInfo* activity) override;

    void updateData();
    void onBtnClicked() { claimOrGoToStages(); }
    void onClaimed(int step, bool isOk, const std::string& text) override;
};

}  // namespace Orvanta
