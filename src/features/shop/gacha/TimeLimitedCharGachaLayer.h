#pragma once

#include "core/base/LocalTriggerTimer.h"
#include "core/base/ObservesOnStage.h"
#include "core/widgets/RewardChest.h"
#include "core/windows/ModuleUI.h"
#include "features/activities/activities/ActivityMgr.h"
#include "features/shop/gacha/FeaturedFragment.h"
#include "features/social/ranks/OnlineLeaderBoardMgr.h"

namespace engine {
class Label;
class ListView;
class LoadingBar;
}  // namespace engine

namespace Orvanta {

class ButtonWithLabel;
struct ActivityExtraInfo;
struct GachaCard;
struct GachaItemInfo;

// Draws for characters that are to be had for a while only. Each card is a point for a board and for six
// bags.
class TimeLimitedCharGachaLayer
    : public ObservesOnStage<ObservesOnStage<ModuleUI, OnlineLeaderBoardMgr, IOnlineLeaderBoard>, ActivityMgr,
                             IActivityObserver> {
public:
    // Null without its activity.
    static TimeLimitedCharGachaLayer* create() { return createObject<TimeLimitedCharGachaLayer>(); }
    bool init() override;

    static bool isGachaFree();
    // Each of the six bags has an equal share of the bar.
    static float getBarPercent(const std::vector<ActivityExtraInfo>& steps, int score);

    void gacha(int times);
    void onBagClicked(int index);

    void update(float dt) override;
    void OBS_OnOnlineLeaderBoardGetRank(OnlineLeaderBoard* board, bool isOk) override;
    void OBS_OnClaimActivity(const std::string& id, int index, bool isOk, const std::string& text) override;

private:
    bool loadLayout();
    int getPrice(int times) const;
    void takeDraw(int times, const std::vector<GachaItemInfo>& drawn, int nextFreeTime);
    void showResult(int times, const std::vector<GachaItemInfo>& drawn);
    static GachaCard _genResultCard(const GachaItemInfo& item);

    void updateLeftTime();
    void updateFree();
    void updateSpec();
    // That bag plays its opening; -1 is none.
    void updateBags(int openedIndex);
    void takeOwnRank();
    void updateRankLabel();
    void syncRankData(int maxNew);

    int m_selfRank = -1;
    int m_selfScore = 0;
    int m_oneCost = 0;
    int m_tenCost = 0;
    std::string m_activityId;
    LocalTriggerTimer m_secondTimer{1};
    // Its manager keeps it for the whole run.
    OnlineLeaderBoard* m_leaderBoard = nullptr;

    std::vector<RewardChest> m_bags;
    std::vector<FeaturedFragment> m_heads;
    ButtonWithLabel* m_oneBtn = nullptr;
    ButtonWithLabel* m_tenBtn = nullptr;
    LoadingBar* m_loadingBar = nullptr;
    ListView* m_rankList = nullptr;
    Label* m_rankLabel = nullptr;
    Label* m_scoreLabel = nullptr;
    OrvantaRichLabel* m_timeLabel = nullptr;
    OrvantaRichLabel* m_freeLabel = nullptr;
    OrvantaRichLabel* m_descLabel = nullptr;
};

}  // namespace Orvanta
