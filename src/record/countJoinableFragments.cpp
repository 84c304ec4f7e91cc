#include "record/countJoinableFragments.h"

#include <algorithm>

#include "config/ConfigDataManager.h"
#include "config/isRoleKind.h"
#include "record/GameRecord.h"
#include "record/OwnedEntities.h"

namespace Orvanta {

namespace {

bool isJoinable(const std::string& fragmentId, int count) {
    const FragmentDataInfo* info = ConfigDataManager::getInstance()->getFragmentInfoByName(fragmentId);
    return info && count >= info->requiredCount &&
           !(isRoleKind(info->type) && findOwnedStars(info->type, info->relateId));
}

}  // namespace

int countJoinableFragments() {
    return static_cast<int>(
        std::ranges::count_if(GameRecord::getInstance()->firstAttr_ownFragmentMap,
                              [](const auto& entry) { return isJoinable(entry.first, entry.second); }));
}

}  // namespace Orvanta
