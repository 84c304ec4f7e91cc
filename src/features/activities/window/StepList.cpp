#include "features/activities/window/StepList.h"

#include <numeric>

#include "core/lists/ListRows.h"
#include "engine/ui/ListView.h"
#include "features/activities/window/ActivityWidgets.h"

namespace Orvanta {

namespace {

constexpr char kTimer[] = "StepList";

}  // namespace

std::vector<int> StepList::order(int count, const std::function<int(int)>& rankOf) {
    std::vector<int> steps(count);
    std::iota(steps.begin(), steps.end(), 0);
    if (rankOf) std::ranges::stable_sort(steps, {}, rankOf);
    return steps;
}

Widget* StepList::loadRow(const std::string& file, const std::vector<ChildBinding>& children) {
    Widget* row = loadListRow(file, "root-layout");
    row->setSwallowTouches(false);
    bindChildren(row, children);
    return row;
}

void StepList::fill(ListView* list, std::vector<int> steps, Pace pace, Rows rows) {
    if (!list) return;
    m_list = list;
    m_rows = std::move(rows);
    m_waitingSteps.assign(steps.begin(), steps.end());
    snapToRows(*list);
    for (int count = 0; count < pace.rowsAtOnce && !m_waitingSteps.empty(); ++count) appendItem();
    if (!m_waitingSteps.empty()) list->schedule([this](float) { appendItem(); }, pace.seconds, kTimer);
}

void StepList::appendItem() {
    const int step = m_waitingSteps.front();
    m_waitingSteps.pop_front();
    if (m_waitingSteps.empty()) m_list->unschedule(kTimer);
    Widget* row = m_rows.create(step);
    if (!row) return;
    const bool sinks = isFinished(step);
    const auto rowsBelow = sinks ? 0 : std::ranges::count_if(m_items, &Item::hasSunk);
    row->setName("step" + std::to_string(step));
    m_list->insertCustomItem(row, m_list->getItemCount() - static_cast<int>(rowsBelow));
    m_items.push_back({row, step, sinks});
    if (m_rows.refresh) m_rows.refresh(*row, step);
}

void StepList::refreshItems() {
    for (auto& [row, step, hasSunk] : m_items) {
        m_rows.refresh(*row, step);
        if (!isFinished(step) || std::exchange(hasSunk, true)) continue;
        const RefPtr<Widget> held(row);
        row->removeFromParent(false);
        m_list->pushBackCustomItem(row);
    }
}

}  // namespace Orvanta
