#include "testing/server/rules/DamageRanking.h"

#include <algorithm>
#include <tuple>

namespace Orvanta {

DamageRanking::DamageRanking(const Value& damages) {
    for (const auto& [name, damage] : damages.asMap()) m_rows.push_back({name, damage.asInt()});
    std::ranges::sort(m_rows, [](const Row& a, const Row& b) {
        return std::tie(b.damage, a.name) < std::tie(a.damage, b.name);
    });
}

int DamageRanking::getPlace(const std::string& name) const {
    const auto row = std::ranges::find(m_rows, name, &Row::name);
    return row == m_rows.end() ? -1 : static_cast<int>(row - m_rows.begin());
}

std::span<const DamageRanking::Row> DamageRanking::getRows(int first, int count) const {
    const int size = static_cast<int>(m_rows.size());
    first = std::clamp(first, 0, size);
    return std::span(m_rows).subspan(first, std::clamp(count, 0, size - first));
}

}  // namespace Orvanta
