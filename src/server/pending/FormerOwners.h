#pragma once

#include "record/FormerIds.h"

namespace Orvanta {

// Made before another record comes: who the ids in a waiting change are there.
struct FormerOwners {
    FormerIds<CharacterData> heroes{&GameRecord::m_characterDataMap};
    FormerIds<EquipData> pieces{&GameRecord::m_equipDataMap};
};

}  // namespace Orvanta
