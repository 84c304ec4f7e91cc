#pragma once

#include <string>
#include <vector>

#include "testing/package/TableReferences.h"

namespace Orvanta {

// Windows and lists that send a player for something to a place that doesn't give it. The tables must be
// loaded.
std::vector<TableFault> findEmptyHints(const std::string& file);

}  // namespace Orvanta
