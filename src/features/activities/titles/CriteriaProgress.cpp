#include "features/activities/titles/CriteriaProgress.h"

namespace Orvanta {

bool CriteriaProgress::IsAcheived() const {
    return NOT_BUILT("CriteriaProgress::IsAcheived");
}

std::string CriteriaProgress::GetProgressDesc() const {
    return NOT_BUILT("CriteriaProgress::GetProgressDesc");
}

}  // namespace Orvanta
