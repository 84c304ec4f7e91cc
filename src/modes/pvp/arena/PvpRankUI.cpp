/*
 * Shows the arena's leaderboard: init requests the rows, and the reply fills the list one row per
 * step. The player's own figures come separately through setSelfDataInfo, which writes into the
 * loaded layout and so must follow a successful create.
 */
#include "modes/pvp/arena/PvpRankUI.h"

#include "config/LocaleManager.h"
#include "core/lists/ListRows.h"
#include "modes/pvp/arena/PvpRankItemNode.h"
#include "record/types/PvpBoardData.h"
#include "server/functions/WebServersArena.h"

namespace Orvanta {

bool PvpRankUI::init() {
    constexpr int kRows = 50;
    if (!initWithLayout("UI/PvpLayer/PvpListLayer.csb",
                        {onTap("ui_xButton", [this] { close(); }), bind("pvprankListView", m_list)}))
        return false;
    WebServersArena::getPvpBoardDataVec(
        0, kRows, [window = RefPtr(this)](bool, const std::vector<PvpBoardData>& players) {
            window->showPlayers(players);
        });
    return true;
}

void PvpRankUI::setSelfDataInfo(const PvpBoardData& self) {
    constexpr int kLastShownRank = 200;
    // Rank 200 still gets the plain text; rank 350 gets the other one, with the number held at
    // 200.
    const char* rankKey = self.rank <= kLastShownRank ? "id_pvp_selfRank_%d" : "id_pvp_selfRank_out_%d";
    bindChildren(m_rootNode,
                 {showText("myOddsText", localized("id_pvp_selfWinRate_%d", getWinRate(self))),
                  showText("myVictoryInningsText", localized("id_pvp_selfWinNum_%d", self.winNum)),
                  showText("myRankText", localized(rankKey, std::min(self.rank, kLastShownRank)))});
}

void PvpRankUI::showPlayers(const std::vector<PvpBoardData>& players) {
    // Holds a copy of the players, as rows are made over time. Once the window is closing, it
    // makes no more of them.
    const auto createRow = [this, players](int index) {
        return m_isClosing ? nullptr : PvpRankItemNode::create(players[index]);
    };
    fillListGradually(*m_list, static_cast<int>(players.size()), createRow,
                      {.firstRows = 0, .rowsPerStep = 1});
}

void PvpRankUI::close() {
    // Set only if the window is on top and so will really close; otherwise the list goes on
    // filling.
    m_isClosing = isOnTop();
    closeIfOnTop();
}

}  // namespace Orvanta
