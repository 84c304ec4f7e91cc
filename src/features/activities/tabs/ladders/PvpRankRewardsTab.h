#pragma once

#include "core/base/ObservesOnStage.h"
#include "features/activities/window/ActivityTab.h"
#include "features/social/ranks/OnlineLeaderBoardMgr.h"

namespace engine {
class ListView;
}  // namespace engine

namespace Orvanta {

// The best of the arena during its event, with ways to their rewards and to the arena.
class PvpRankRewardsTab : public ObservesOnStage<ActivityTab, OnlineLeaderBoardMgr, IOnlineLeaderBoard> {
public:
    static PvpRankRewardsTab* create(const ActivityInfo* activity) {
        return createObject<PvpRankRewardsTab>(activity);
    }
    bool init(const ActivityInfo* activity) override;

    // Adds at most so many of the rows that the list lacks.
    void syncRankData(int count);

    void update(float) override { syncRankData(1); }
    void OBS_OnOnlineLeaderBoardGetRank(OnlineLeaderBoard* board, bool isOk) override;

private:
    void goToArena();

    ListView* m_listView = nullptr;
    OnlineLeaderBoard* m_leaderBoard = nullptr;
    bool m_canGoPvp = true;
};

}  // namespace Orvanta
