#pragma once

#include <string>

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "record/GameRecord.h"

namespace Orvanta {

// Null at the highest one.
inline const VipInfo* findNextVip() {
    return findRecord(ConfigDataManager::getInstance()->m_vipInfoMap,
                      clampedSum(GameRecord::getInstance()->getVipLev(), 1));
}

// How many of a day's purchases the next VIP level allows, or that there is none.
inline std::string describeNextVipLimit(int VipInfo::*limit) {
    const VipInfo* next = findNextVip();
    return next ? localized("id_vip_level_copper_vip%d%d", GameRecord::getInstance()->getVipLev() + 1,
                            next->*limit)
                : localized("id_max_vip_level");
}

}  // namespace Orvanta
