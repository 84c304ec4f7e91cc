#include "features/shop/StoreProductData.h"
#include "record/json/DescribeRecord.h"

namespace Orvanta {

// What real money buys.

template <>
RecordFields<StoreProductData> describe() {
    return {
        {"itemId", &StoreProductData::itemId},
        {"ItemType", &StoreProductData::ItemType},
        {"channelId", &StoreProductData::channelId},
        {"price", &StoreProductData::price},
        {"Gold_Coin", &StoreProductData::Gold_Coin, 60},
        {"double_open", &StoreProductData::double_open},
        {"double_Reset", &StoreProductData::double_Reset},
        {"double_Gold_Coin", &StoreProductData::double_Gold_Coin},
        {"additional_Gold_Coin", &StoreProductData::additional_Gold_Coin},
        {"ItemName", &StoreProductData::ItemName},
        {"SrcName", &StoreProductData::SrcName},
        {"desc", &StoreProductData::desc},
        {"descSpec", &StoreProductData::descSpec},
        {"promotionType", &StoreProductData::promotionType},
    };
}

}  // namespace Orvanta
