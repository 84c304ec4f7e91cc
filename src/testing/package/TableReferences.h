#pragma once

#include <string>
#include <vector>

namespace Orvanta {

struct TableFault {
    int line = 0;
    std::string text;
};

// Whoever may be sent out: a fighter, helper or piece.
bool isHero(const std::string& id);
// The ids in a table's file that point nowhere. The tables must be loaded.
std::vector<TableFault> findDanglingIds(const std::string& file);

}  // namespace Orvanta
