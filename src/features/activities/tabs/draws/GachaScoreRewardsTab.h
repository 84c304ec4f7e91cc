#pragma once

#include <string>
#include <vector>

#include "features/activities/tabs/draws/ChestTab.h"
#include "features/activities/window/StepList.h"
#include "record/types/LeaderBoardData.h"

namespace Orvanta {

// The points that draws in the tavern have brought: chests for them, and the board of the best.
class GachaScoreRewardsTab : public ChestTab {
public:
    static GachaScoreRewardsTab* create(const ActivityInfo* activity) {
        return createObject<GachaScoreRewardsTab>(activity);
    }
    bool init(const ActivityInfo* activity) override;

    static std::string getRankId() { return "activityGachaScore"; }

private:
    int getChestValue() const override { return m_selfScore; }
    std::string describeTarget(int target) const override;
    void takeOwnRank(bool isOk, int rank, int score);
    void takeBoard(bool isOk, const std::vector<LeaderBoardData>& players);
    static Widget* _createRankNode(const LeaderBoardData& player);

    ListView* m_listView = nullptr;
    StepList m_rankRows;
    int m_selfScore = 0;
};

}  // namespace Orvanta
