#pragma once

#include "config/tables/EquipTables.h"

namespace Orvanta {

// False without a kind. The tables write "null" for no set.
inline bool belongsToSet(const EquipBaseDataInfo* kind) {
    return kind && !kind->equipSetId.empty() && kind->equipSetId != "null";
}

}  // namespace Orvanta
