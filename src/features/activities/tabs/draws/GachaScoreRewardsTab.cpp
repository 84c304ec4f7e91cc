#include "features/activities/tabs/draws/GachaScoreRewardsTab.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/windows/CommonAlerts.h"
#include "engine/render/Sprite.h"
#include "engine/ui/ListView.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/activities/window/ActivityWidgets.h"
#include "features/activities/window/RewardSlots.h"
#include "server/functions/WebServersRanks.h"
#include "server/transport/ReturnCodes.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

namespace {

constexpr int kRows = 15;
constexpr int kMedals = 3;
constexpr StepList::Pace kOneAFrame{.rowsAtOnce = 0, .seconds = 0};

std::vector<std::string> findRewards(int rank) {
    for (const GachaScoreRewardData& range : ConfigDataManager::getInstance()->m_gachaScoreRewardList) {
        if (range.MinRank <= rank && rank <= range.MaxRank) return range.rewards;
    }
    return {};
}

void addMedal(const Node& place, int rank) {
    Sprite* medal = Sprite::create(formatChecked("UI/RankUI/rank%d.png", {rank}));
    if (!medal) return;
    medal->setPosition(place.getPosition());
    place.getParent()->addChild(medal, 0, "medal");
}

}  // namespace

bool GachaScoreRewardsTab::init(const ActivityInfo* activity) {
    if (!initWithLayout(activity, "UI/ActivityUI/GachaMasterTabNode.csb",
                        {bindChests(), bind("content-listview", m_listView)}))
        return false;
    m_isReady = false;
    const RefPtr tab(this);
    WebServersRanks::getSelfRank(getRankId(), [tab](const std::string& code, int rank, int score) {
        tab->takeOwnRank(ReturnCodes::checkRetCodeIsOk(code), rank, score);
    });
    WebServersRanks::getLeaderBoardData(
        getRankId(), 0, kRows,
        [tab](bool isOk, const std::string&, const std::vector<LeaderBoardData>& players) {
            tab->takeBoard(isOk, players);
        });
    return true;
}

std::string GachaScoreRewardsTab::describeTarget(int target) const {
    return std::to_string(target) + localized("id_score");
}

void GachaScoreRewardsTab::takeOwnRank(bool isOk, int rank, int score) {
    m_isReady = isOk;
    m_selfScore = isOk ? score : 0;
    redraw({showRank("rank-label", isOk ? rank : -1), showNumber("score-label", m_selfScore)});
    updateBags(kNone);
    if (!isOk) return;
    ActivityRecord::getInstance()->m_gachaScore = score;
    NoticeManager::getInstance()->updateActivity(m_activity.id());
}

void GachaScoreRewardsTab::takeBoard(bool isOk, const std::vector<LeaderBoardData>& players) {
    if (!isOk) {
        showNotice(localized("id_get_rank_data_failed"));
    } else if (getParent()) {
        m_rankRows.fill(m_listView, StepList::order(static_cast<int>(players.size())), kOneAFrame,
                        {.create = [players](int row) { return _createRankNode(players[row]); }});
    }
}

Widget* GachaScoreRewardsTab::_createRankNode(const LeaderBoardData& player) {
    const bool hasMedal = player.rank <= kMedals;
    Widget* row =
        StepList::loadRow("UI/ActivityUI/GachaMasterItemPattern.csb",
                          {
                              showText("rank-label", hasMedal ? "" : std::to_string(player.rank)),
                              showText("name-label", player.name),
                              showNumber("score-label", player.score),
                              RewardSlots{.count = 3, .unknown = RewardSlots::Unknown::placeholder}.show(
                                  findRewards(player.rank)),
                          });
    if (row && hasMedal) addMedal(*ChildBinder(row).g<Node*>("rank-label"), std::max(player.rank, 1));
    return row;
}

}  // namespace Orvanta
