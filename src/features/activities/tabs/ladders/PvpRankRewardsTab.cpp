/*
 * Shows the leaders of an arena board in a list, with the player's own rank beside it. init
 * fetches the board, asks for its first 20 ranks and starts the frame updates. From then on update
 * calls syncRankData once a frame, which appends one row while the list is shorter than the board,
 * so rows that arrive late are picked up without further notice. The observer callback redraws
 * just the player's rank.
 */
#include "features/activities/tabs/ladders/PvpRankRewardsTab.h"

#include "app/platform/channels/PlayerNames.h"
#include "core/base/ClampedNumbers.h"
#include "core/layout/NodeHelpers.h"
#include "core/lists/ListRows.h"
#include "core/text/CheckedFormat.h"
#include "core/widgets/ButtonBinding.h"
#include "engine/io/FileUtils.h"
#include "engine/render/Sprite.h"
#include "engine/ui/ListView.h"
#include "features/activities/window/ActivityWidgets.h"
#include "features/activities/window/StepList.h"
#include "player/items/ItemBoxWithText.h"
#include "town/navigation/TownNavigators.h"
#include "town/windows/RewardTablePopups.h"

namespace Orvanta {

namespace {

constexpr int kRows = 20;
constexpr int kMedals = 3;

// Gives a leading row its own background and puts a medal where the rank number stood. The label
// is emptied but still supplies the position. The place is part of both file names, so it has to
// be one from 1 to kMedals.
void showMedal(Widget& row, int place) {
    constexpr float kShareOfRow = 0.8f;
    Node* background = nullptr;
    Node* rankLabel = nullptr;
    bindChildren(&row,
                 {bind("bg-sprite", background), bind("rank-label", rankLabel), showText("rank-label", ""),
                  showPicture("bg-sprite", formatChecked("UI/RankUI/Paihangtiao%d.png", {place}))});
    Sprite* medal = Sprite::create(formatChecked("UI/BossUI/Ph_%d.png", {place}));
    if (!medal) return;
    medal->setPosition(rankLabel->getPosition());
    // Fits the medal into 80% of the background: one that is 100 high leaves it 80.
    scaleToFit(medal, medal->getContentSize(), background->getBoundingBox().size * kShareOfRow);
    row.addChild(medal);
}

// Its ranks count from 0.
Widget* createRow(const LeaderBoardData& player) {
    ItemBoxWithText* head = nullptr;
    // Rank 0 becomes place 1. The lower bound also turns a negative rank into 1, so that no
    // picture is asked for with a place below 1.
    const int place = std::max(clampedSum(player.rank, 1), 1);
    Widget* row = StepList::loadRow("UI/ActivityUI/PvpRankActivityItemPattern.csb",
                                    {
                                        bind("icon-ib", head),
                                        showNumber("rank-label", place),
                                        showText("name-label", getNoname(player.name)),
                                        showNumber("score-label", player.power),
                                    });
    // The bindings fill head while the row loads, so it can be used only once a row has come back.
    if (!row) return nullptr;
    // Has to follow the bindings above, which write the number that showMedal empties.
    if (place <= kMedals) showMedal(*row, place);
    head->setFrameWithFile("UI/Common/Deploy_Jiesuo.png");
    // Without an icon file on the device the whole box is hidden, and no icon is set.
    head->setVisible(FileUtils::instance().fileExists(player.iconPath));
    if (head->isVisible()) head->setIconWithFile(player.iconPath);
    return row;
}

}  // namespace

bool PvpRankRewardsTab::init(const ActivityInfo* activity) {
    const bool isBuilt =
        initWithLayout(activity, "UI/ActivityUI/PvpRankActivityNode.csb",
                       {
                           bind("content-listview", m_listView),
                           labelledButton("rule-bwl", "id_view_rewards", ButtonWithLabel::ColorType::blue,
                                          showPvpRankActivityRewardsUI),
                           labelledButton("pvp-bwl", "id_goto_pvp", ButtonWithLabel::ColorType::gold,
                                          [this] { goToArena(); }),
                       });
    if (!isBuilt) return false;
    snapToRows(*m_listView);
    m_leaderBoard = OnlineLeaderBoardMgr::getInstance()->getLeaderBoard("quenmarks_activity_pvp_rank_");
    m_leaderBoard->requestRank(0, kRows);
    // Rows or a rank from 0 up mean that the board was filled earlier, so the rank can be shown at
    // once. Otherwise the label waits for the callback.
    if (!m_leaderBoard->rows.empty() || m_leaderBoard->selfRank >= 0)
        redraw({showRank("cur-rank-label", m_leaderBoard->selfRank)});
    scheduleUpdate();
    return true;
}

// The list's length is also the index of the next board row, which keeps both in the same order:
// with 5 rows in the list, the next is board row 5. The count falls even when no row could be
// made, which ends the loop.
void PvpRankRewardsTab::syncRankData(int count) {
    for (; count > 0 && m_listView->getItemCount() < std::ssize(m_leaderBoard->rows); --count) {
        if (Widget* row = createRow(m_leaderBoard->rows[m_listView->getItemCount()]))
            m_listView->pushBackCustomItem(row);
    }
}

void PvpRankRewardsTab::goToArena() {
    // The first tap lowers the flag and nothing raises it again, so this tab opens the arena once
    // at most.
    if (std::exchange(m_canGoPvp, false)) TownNavigators::showArenaPvpUI();
}

void PvpRankRewardsTab::OBS_OnOnlineLeaderBoardGetRank(OnlineLeaderBoard* board, bool isOk) {
    // The observer may hear of other boards too, so the pointer is compared first.
    if (board == m_leaderBoard && isOk) redraw({showRank("cur-rank-label", board->selfRank)});
}

}  // namespace Orvanta
