#include "features/shop/shops/RandomShopGoods.h"

namespace Orvanta {

int RandomShopGoods::getPrice(const ShopSellData& offer) {
    return offer.discount >= 1 ? offer.offPrice : Value(offer.Price).asInt();
}

int RandomShopGoods::getPrice(const std::string& itemId) const {
    const ShopSellData* offer = findOffer(itemId);
    return offer ? getPrice(*offer) : 0;
}

const ShopSellData* RandomShopGoods::findOffer(const std::string& itemId) const {
    const auto offer = std::ranges::find(offers, itemId, &ShopSellData::ItemId);
    return offer == offers.end() ? nullptr : &*offer;
}

bool RandomShopGoods::stillSells(const ShopSellData& seen) const {
    const ShopSellData* offer = findOffer(seen.ItemId);
    return offer && getStock(seen.ItemId).leftNum != 0 && offer->PriceType == seen.PriceType &&
           offer->Num >= seen.Num && getPrice(*offer) <= getPrice(seen);
}

RandomSoldData RandomShopGoods::getStock(const std::string& itemId) const {
    const auto entry = std::ranges::find(stock.rbegin(), stock.rend(), itemId, &RandomSoldData::ItemId);
    return entry == stock.rend() ? RandomSoldData() : *entry;
}

void RandomShopGoods::setStock(const std::string& itemId, int left, int limit) {
    for (RandomSoldData& entry : stock) {
        if (entry.ItemId == itemId) entry = {.ItemId = itemId, .leftNum = left, .LimitNum = limit};
    }
}

void RandomShopGoods::endDiscounts(std::int64_t serverTime) {
    for (ShopSellData& offer : offers) {
        offer.vipLv = 0;
        offer.Desc = offer.DescSpec = offer.SrcName = "";
        if (offer.endTime > serverTime) continue;
        offer.offPrice = -1;
        offer.discount = 0;
        offer.endTime = 0;
    }
}

}  // namespace Orvanta
