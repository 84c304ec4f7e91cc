#pragma once

#include "features/activities/window/ActivityTab.h"

namespace Orvanta {

struct LeaderBoardData;

// What each range of the power ranking wins, and where the player stands.
class FightPowerRankRewardsTab : public ActivityTab {
public:
    static FightPowerRankRewardsTab* create(const ActivityInfo* activity) {
        return createObject<FightPowerRankRewardsTab>(activity);
    }
    bool init(const ActivityInfo* activity) override;

private:
    void showOwnRow(const LeaderBoardData& row);
};

}  // namespace Orvanta
