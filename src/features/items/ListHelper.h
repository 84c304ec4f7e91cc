#pragma once

#include <vector>

#include "config/PackDataMangaer.h"
#include "core/lists/ListHelperT.h"

namespace Orvanta {

// Fills the bag.
using ListHelper = ListHelperT<std::vector<CellItemDataInfo>>;

}  // namespace Orvanta
