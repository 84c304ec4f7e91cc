#pragma once

#include <string>
#include <vector>

#include "testing/package/TableReferences.h"

namespace Orvanta {

// Items that the package asks for and nothing gives, that it gives and nothing uses, that a window seeks in
// draws which lack them, and that lack the line of numbers that their kind needs. The tables must be loaded.
std::vector<TableFault> findStrandedItems();

}  // namespace Orvanta
