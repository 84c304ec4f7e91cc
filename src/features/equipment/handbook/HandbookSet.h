#pragma once

#include <array>
#include <vector>

#include "config/GameTypes.h"

namespace Orvanta {

struct EquipBaseDataInfo;
struct EquipSetInfo;

struct HandbookPiece {
    // Null when the set has none for this part and job.
    const EquipBaseDataInfo* m_baseInfo = nullptr;
    // The instance id of the first one that the player has, or -1.
    int m_owned = -1;
};

// A set as one job can wear it.
struct HandbookSet {
    int countOwned() const;

    const EquipSetInfo* m_equipSet = nullptr;
    // Weapon, hat, body, accessory.
    std::array<HandbookPiece, 4> m_pieces;
};

// Those whose body piece names this job, the rarest first.
std::vector<HandbookSet> listHandbookSets(JobType job);

}  // namespace Orvanta
