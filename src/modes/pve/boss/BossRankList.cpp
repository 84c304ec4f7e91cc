/*
 * Fills a list view in portions: show replaces the rows and adds the first few, then each
 * syncRankData call continues from m_shown. m_view must be bound before either.
 */
#include "modes/pve/boss/BossRankList.h"

#include "engine/ui/ListView.h"

namespace Orvanta {

void BossRankList::show(std::vector<ScoreRankRow> rows, int atOnce) {
    m_rows = std::move(rows);
    m_shown = 0;
    m_view->removeAllItems();
    syncRankData(atOnce);
}

void BossRankList::show(const std::vector<PubBossBoardData>& ranking, int atOnce) {
    std::vector<ScoreRankRow> rows;
    for (const PubBossBoardData& player : ranking)
        rows.push_back({player.rankIndex, player.nickname, player.hit, player.icon, player.isPlaceholder});
    show(std::move(rows), atOnce);
}

void BossRankList::syncRankData(int count) {
    for (; count > 0 && m_shown < m_rows.size(); --count) {
        // Advances even if no row is created, so a failed row is not tried again.
        Widget* row = m_rows[m_shown++].create(m_rowLayout);
        if (!row) continue;
        m_view->pushBackCustomItem(row);
    }
}

}  // namespace Orvanta
