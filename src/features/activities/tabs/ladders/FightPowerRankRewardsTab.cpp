/*
 * Lists what each range of the power ranking wins, one row for each step, with the player's own
 * standing above. Rows are built at once from the activity, and the player's rank comes later from
 * the leaderboard. Until then, or if that request fails, the power label keeps the value from
 * GameRecord.
 */
#include "features/activities/tabs/ladders/FightPowerRankRewardsTab.h"

#include "config/LocaleManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/lists/ListRows.h"
#include "engine/ui/ListView.h"
#include "features/activities/window/ActivityWidgets.h"
#include "features/activities/window/RewardSlots.h"
#include "features/activities/window/StepList.h"
#include "features/social/ranks/LeaderBoardDataManager.h"
#include "record/GameRecord.h"
#include "record/StringDefine.h"

namespace Orvanta {

namespace {

// Only a single rank from 1 to 3 has a banner: rank 2 picks "B" and gives Hd_BannergB.png, while
// the range 2-3 gives none. The bounds must be tested before the letter is indexed.
std::string findBanner(int firstRank, int lastRank) {
    constexpr int kBanners = 3;
    if (firstRank < lastRank || lastRank < 1 || lastRank > kBanners) return "";
    return std::string("UI/ActivityUI/Hd_Bannerg") + "ABC"[lastRank - 1] + ".png";
}

// A step's progress is the last rank of its range.
Widget* createRow(const ActivityExtraInfo& step, int firstRank) {
    const int lastRank = step.curProcess;
    const std::string range =
        firstRank < lastRank ? formatChecked("%d-%d", {firstRank, lastRank}) : std::to_string(lastRank);
    return StepList::loadRow(
        "UI/ActivityUI/FightPowerRankRewardsItemPattern.csb",
        {
            showText("rank-label", localized("id_d%sm", range)),
            showPicture("bg-sprite", findBanner(firstRank, lastRank)),
            showNumber("power-label", step.cntTarget),
            showIf("power-label", step.cntTarget >= 1),
            showIf("need-sprite", step.cntTarget >= 1),
            RewardSlots{.unknown = RewardSlots::Unknown::placeholder}.show(step.rewardIds),
        });
}

}  // namespace

bool FightPowerRankRewardsTab::init(const ActivityInfo* activity) {
    ListView* list = nullptr;
    const bool isBuilt = initWithLayout(
        activity, "UI/ActivityUI/FightPowerRankRewardsActivityNode.csb",
        {
            bind("content-listview", list),
            showText("desc-richlabel", localized(activity->basic.desc)),
            showNumber("cur-power-label", GameRecord::getInstance()->getVisualBattlePoint(true)),
        });
    if (!isBuilt) return false;
    // A step holds just the last rank of its range, so the first is carried over from the step
    // before. Last ranks of 1, 3 and 10 give the rows "1", "2-3" and "4-10". This needs steps
    // ordered by rank, and it advances even when a row fails to load.
    int firstRank = 1;
    for (const ActivityExtraInfo& step : activity->extras) {
        if (Widget* row = createRow(step, firstRank)) list->pushBackCustomItem(row);
        firstRank = clampedSum(step.curProcess, 1);
    }
    snapToRows(*list);
    countDown(
        [this](const std::string& time) { bindChildren(m_rootNode, {showText("left-time-label", time)}); });
    // The RefPtr keeps the tab alive until the leaderboard answers.
    LeaderBoardDataManager::getInstance()->getCurPlayerData(
        [tab = RefPtr(this)](const LeaderBoardData& row, bool isOk) {
            if (isOk) tab->showOwnRow(row);
        },
        StringDefine::LEADER_TOTAL_FIGHT);
    return true;
}

void FightPowerRankRewardsTab::showOwnRow(const LeaderBoardData& row) {
    LeaderBoardDataManager::getInstance()->m_curPlayerData = row;
    redraw({showRank("cur-rank-label", row.rank)});
    // With a negative rank the score is not used, and the power set at init stays.
    if (row.rank >= 0) redraw({showNumber("cur-power-label", row.score)});
}

}  // namespace Orvanta
