#pragma once

#include <string>
#include <vector>

#include "testing/package/TableReferences.h"

namespace Orvanta {

// The draws and exchanges in a table's file after which a player has more money than before, and stages that
// pay for nothing.
std::vector<TableFault> findProfitableOffers(const std::string& file);

}  // namespace Orvanta
