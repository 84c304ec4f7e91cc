#pragma once

#include <string>

#include "features/activities/titles/Criteria.h"

namespace Orvanta {

// How far the player is with one title.
struct CriteriaProgress {
    bool IsAcheived() const { return criteria->IsAcheived(*cfg); }
    // "3/10".
    std::string GetProgressDesc() const { return criteria->GetProgressDesc(*cfg); }

    bool claimed = false;
    const CriteriaCfg* cfg = nullptr;
    const Criteria* criteria = &Criteria::GetDummy();
};

}  // namespace Orvanta
