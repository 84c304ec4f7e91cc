#pragma once

#include <map>
#include <string>
#include <vector>

#include "testing/package/TableReferences.h"

namespace Orvanta {

// Items that are still sold, drawn or given when the last event that takes them has ended. The tables must be
// loaded.
class OutdatedGoods {
public:
    OutdatedGoods();

    std::vector<TableFault> findIn(const std::string& file) const;

private:
    // By item.
    std::map<std::string, int> m_lastDays;
};

}  // namespace Orvanta
