#include "testing/package/OutdatedGoods.h"

#include <limits>

#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "testing/package/ItemCells.h"

namespace Orvanta {
namespace {

constexpr int kAlways = std::numeric_limits<int>::max();

// How many days something holds that a table says. An event tells it before its goods.
class Duration {
public:
    int at(const std::string& file, const TableCell& cell) {
        if (file != "stand-in/tables/activities.json") return kAlways;
        if (cell.path == "base/id") m_days = kAlways;
        if (cell.path == "base/lastsDays") m_days = std::stoi(cell.text);
        return m_days;
    }

private:
    int m_days = kAlways;
};

}  // namespace

OutdatedGoods::OutdatedGoods() {
    Duration duration;
    visitTables([&](const std::string& file, const TableCell& cell) {
        const int days = duration.at(file, cell);
        if (!asksForItems(file, cell)) return;
        for (const std::string& item : listItems(cell)) {
            int& last = m_lastDays[item];
            last = std::max(last, days);
        }
    });
    std::erase_if(m_lastDays, [](const auto& entry) {
        const ItemDataInfo* item = findRecord(ConfigDataManager::getInstance()->m_itemInfoMap, entry.first);
        return !item || hasUseOfItsOwn(*item);
    });
}

std::vector<TableFault> OutdatedGoods::findIn(const std::string& file) const {
    std::vector<TableFault> faults;
    Duration duration;
    visitCells(file, [&](const TableCell& cell) {
        const int days = duration.at(file, cell);
        if (!givesItems(file, cell)) return;
        for (const std::string& item : listItems(cell)) {
            const int* last = findRecord(m_lastDays, item);
            if (last && *last < days)
                faults.push_back({cell.line, cell.attribute + ": nothing takes " + item + " after " +
                                                 std::to_string(*last) + " days"});
        }
    });
    return faults;
}

}  // namespace Orvanta
