#pragma once

#include "features/activities/window/ActivityTab.h"

namespace Orvanta {

// Tells that some cards are likelier for a while, and leads to the gacha.
class GachaChanceUpTab : public ActivityTab {
public:
    static GachaChanceUpTab* create(const ActivityInfo* activity) {
        return createObject<GachaChanceUpTab>(activity);
    }
    bool init(const ActivityInfo* activity) override;
    static void onBtnClicked();
};

}  // namespace Orvanta
