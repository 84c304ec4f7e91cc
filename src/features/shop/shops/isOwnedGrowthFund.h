#pragma once

#include "record/GameRecord.h"
#include "record/types/StoreProductData.h"

namespace Orvanta {

// The fund is sold once.
inline bool isOwnedGrowthFund(const StoreProductData& product) {
    return product.ItemType == StoreProductData::kGrowthFund &&
           GameRecord::getInstance()->getGrowthMoney() != 0;
}

}  // namespace Orvanta
