#pragma once

#include "features/activities/window/ActivityTab.h"

namespace Orvanta {

struct GetBackOffer;

// The copper and experience that the player has missed while away: as it is for free, or doubled for gold.
class CopperExpGetBackActivityTab : public ActivityTab {
public:
    static CopperExpGetBackActivityTab* create(const ActivityInfo* activity) {
        return createObject<CopperExpGetBackActivityTab>(activity);
    }
    bool init(const ActivityInfo* activity) override;
    bool isShowAttachInfo() const override { return false; }

private:
    void showAmounts();
    void getBack(const GetBackOffer& offer, int cost);
};

}  // namespace Orvanta
