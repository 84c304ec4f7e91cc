#pragma once

#include <string>

#include "features/activities/titles/CriteriaCfg.h"

namespace Orvanta {

// How far the player is with one title.
struct CriteriaProgress {
    bool IsAcheived() const;
    // "3/10".
    std::string GetProgressDesc() const;

    bool claimed = false;
    const CriteriaCfg* cfg = nullptr;
};

}  // namespace Orvanta
