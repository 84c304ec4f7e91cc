#pragma once

#include <algorithm>

#include "config/tables/ShopTables.h"
#include "record/GameRecord.h"

namespace Orvanta {

// What the player's VIP level adds to such an amount.
inline int getVipExtra(int amount, float VipInfo::*ratio) {
    const VipInfo* vip = GameRecord::getInstance()->getCurVipInfo();
    return vip ? std::max(static_cast<int>(static_cast<float>(amount) * (vip->*ratio - 1)), 0) : 0;
}

}  // namespace Orvanta
