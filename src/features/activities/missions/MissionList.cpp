/*
 * Rows are tied to missions by key, and the mission is looked up again whenever a row is made, so
 * no mission pointer is kept here between calls. A refill moves the old rows into a pool, sorts
 * the missions and hands their keys to a filler, which has addRow make the rows bit by bit. Claims
 * and insertions change single rows, perhaps while the filler is still at work.
 */
#include "features/activities/missions/MissionList.h"

#include "core/layout/loadWidget.h"
#include "core/lists/ListHelperManager.h"
#include "core/lists/ListPaging.h"
#include "core/lists/ListRows.h"
#include "engine/ui/ListView.h"
#include "record/types/Mission.h"

namespace Orvanta {
namespace {

constexpr char kRowName[] = "itemNode";

Size sizeOf(Node& row) {
    const Node* picture = row.getChildByName("itemBg");
    if (!picture) return row.getContentSize();
    const Size size = picture->getContentSize();
    return {size.width * picture->getScaleX(), size.height * picture->getScaleY()};
}

}  // namespace

bool MissionList::goesBefore(const Mission* a, const Mission* b) {
    // An unclaimed mission precedes a claimed one; for two claimed ones the answer is false both
    // ways, as a strict order needs.
    if (a->m_isClaimed || b->m_isClaimed) return !a->m_isClaimed;
    if (!a->isComplete() && !b->isComplete()) return a->percent > b->percent;
    return a->isComplete() && !b->isComplete();
}

MissionRow* MissionList::getRow(int index) const {
    Widget* cell = m_view.getItem(index);
    return cell ? cell->getChild<MissionRow>(kRowName) : nullptr;
}

void MissionList::refreshInPlace(const std::function<void()>& refresh) {
    refillInPlace(m_view, [&] {
        refresh();
        m_listFiller->finish();
    });
}

void MissionList::jumpByRows(float steps) {
    m_view.jumpToPercentHorizontal(percentOfItem(m_view, static_cast<int>(steps)));
}

MissionList::Filler& MissionList::refill(std::vector<Mission*> missions) {
    // The old filler has a pointer to m_missions, so it is cleared before that vector changes.
    stopFilling();
    for (int index = 0; index < m_view.getItemCount(); ++index) keepRow(index);
    m_view.removeAllItems();
    m_claimedSinceRefresh = 0;

    // Two complete, unclaimed missions count as equal, so the stable sort leaves them in the order
    // they came.
    std::ranges::stable_sort(missions, goesBefore);
    m_missions.clear();
    for (const Mission* mission : missions) m_missions.push_back(MissionKey::of(*mission));
    m_listFiller = Filler::create(&m_missions, [this](const MissionKey& key, int) {
        addRow(key, placeAboveSunkRows());
        return nullptr;
    });
    ListHelperManager::getInstance()->addHelper(m_listFiller);
    return *m_listFiller;
}

// After a refresh its row may be still to come; it is made as claimed then.
void MissionList::sink(const MissionKey& key) {
    for (int index = 0; index < m_view.getItemCount(); ++index) {
        if (getRow(index)->getMissionKey() != key) continue;
        keepRow(index);
        m_view.removeItem(index);
        // While filling goes on, the row lands above those sunk earlier: with 6 rows and 1 sunk,
        // removal leaves 5 and the index is 5 - 1 = 4.
        addRow(key, m_listFiller->isEnd() ? m_view.getItemCount() : placeAboveSunkRows());
        ++m_claimedSinceRefresh;
        return;
    }
}

void MissionList::insertAboveUnfinished(const MissionKey& key) {
    // After a lost answer a new record may have brought it.
    if (std::ranges::count(m_missions, key) > 0) return;
    // Passes the rows that can be claimed and stops at the first that is unfinished, claimed or
    // without a mission.
    for (int index = 0; index < m_view.getItemCount(); ++index) {
        const Mission* mission = findMission(getRow(index)->getMissionKey());
        if (!mission || !mission->isComplete() || mission->m_isClaimed) return addRow(key, index);
    }
    addRow(key, 0);
}

void MissionList::addRow(const MissionKey& key, int index) {
    Mission* mission = findMission(key);
    if (!mission) return;
    const RefPtr<MissionRow> row =
        m_rowPool.empty() ? RefPtr(loadWidget<MissionRow>(m_rowFile)) : m_rowPool.takeLast();
    if (!row) return;
    row->setName(kRowName);
    row->setMission(mission, mission->m_isClaimed);
    // A pooled row may still hold the callback of its last mission, and prepareRow need not set a
    // new one.
    row->m_claimedCallback = nullptr;
    prepareRow(*row, *mission);
    Widget* cell = createListCell(row, sizeOf(*row));
    m_view.insertCustomItem(cell, index);
}

void MissionList::keepRow(int index) {
    MissionRow* row = getRow(index);
    // The pool takes its reference first, so that leaving the parent does not destroy the row.
    m_rowPool.pushBack(row);
    row->removeFromParent(false);
}

int MissionList::placeAboveSunkRows() const {
    return std::max(m_view.getItemCount() - m_claimedSinceRefresh, 0);
}

void MissionList::stopFilling() {
    if (m_listFiller) m_listFiller->clear();
}

}  // namespace Orvanta
