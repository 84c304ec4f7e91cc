/*
 * Compares the item counts of successive player states and remembers which items ever dropped, so
 * that what is held but was never spent can be listed.
 */
#include "journeys/weeks/Stock.h"

namespace Orvanta {

void Stock::note(Value player) {
    // The last one of a kind may leave the record altogether.
    std::map<std::string, int> counts;
    for (const char* map : {"itemMap", "materialMap", "ownPetGemMap", "ownExtraItemMap", "ownTreasureBoxMap"})
        for (const auto& [id, count] : player[map].asMap()) counts[id] = count.asInt();
    // An item gone from the record counts as 0, so going from 1 to absent is a spending too.
    for (const auto& [id, former] : std::exchange(m_counts, counts))
        if (counts[id] < former) m_spent.insert(id);
}

std::vector<std::string> Stock::listUnused() const {
    std::vector<std::string> unused;
    for (const auto& [id, count] : m_counts)
        if (count > 0 && !m_spent.contains(id)) unused.push_back(id);
    return unused;
}

}  // namespace Orvanta
