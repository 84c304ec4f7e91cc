#pragma once

#include <string>

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "record/GameRecord.h"

namespace Orvanta {

// How many of a day's purchases the next VIP level allows, or that there is none.
inline std::string describeNextVipLimit(int VipInfo::*limit) {
    const int level = clampedSum(GameRecord::getInstance()->getVipLev(), 1);
    const VipInfo* next = findRecord(ConfigDataManager::getInstance()->m_vipInfoMap, level);
    return next ? localized("id_vip_level_copper_vip%d%d", level, next->*limit)
                : localized("id_max_vip_level");
}

}  // namespace Orvanta
