#pragma once

#include <string>
#include <vector>

#include "testing/package/TableReferences.h"

namespace Orvanta {

// Items that the package asks for and nothing gives, that it gives and nothing uses, and that a window seeks
// in draws which lack them. The tables must be loaded.
std::vector<TableFault> findStrandedItems();

}  // namespace Orvanta
