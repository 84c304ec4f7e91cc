#include "config/tables/ShopTables.h"
#include "record/json/DescribeRecord.h"
#include "record/json/JsonParser.h"
#include "record/types/RandomSoldData.h"
#include "record/types/StoreProductData.h"

namespace Orvanta {

// What real money, the random shops and draws give.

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

template <>
RecordFields<ShopSellData> describe() {
    return {
        {"ItemId", &ShopSellData::ItemId},
        {"ItemType", &ShopSellData::Type},
        {"PriceType", &ShopSellData::PriceType},
        {"Price", &ShopSellData::Price},
        {"Num", &ShopSellData::Num},
        {"RewardIds", &ShopSellData::RewardIds},
        {"PromotionType", &ShopSellData::PromotionType},
        {"vipLv", &ShopSellData::vipLv},
        {"offPrice", &ShopSellData::offPrice, -1},
        {"discount", &ShopSellData::discount, 0},
        {"endTime", &ShopSellData::endTime, -1},
        {"ProductName", &ShopSellData::ProductName},
        {"ProductId", &ShopSellData::ProductId},
        {"Desc", &ShopSellData::Desc},
        {"DescSpec", &ShopSellData::DescSpec},
        {"SrcName", &ShopSellData::SrcName},
    };
}

template <>
RecordFields<RandomSoldData> describe() {
    return {
        {"ItemId", &RandomSoldData::ItemId},
        {"LimitNum", &RandomSoldData::LimitNum},
        {"leftNum", &RandomSoldData::leftNum},
        {"unlock_level", &RandomSoldData::unlock_level, 0},
    };
}

static void wholeQuality(const JsonValue& object, const char* key, float& out) {
    out = JsonReader::getInt(object, key, Value(out).asInt());
}

template <>
RecordFields<GachaItemInfo> describe() {
    return RecordFields<GachaItemInfo>{
        {"instanceId", &GachaItemInfo::instanceId},
        {"infoId", &GachaItemInfo::infoId},
        {"num", &GachaItemInfo::num},
        {"gachaType", &GachaItemInfo::gachaType},
        {"quality", &GachaItemInfo::quality, wholeQuality},
    }
        .then(JsonParser::addGachaItem);
}

}  // namespace Orvanta
