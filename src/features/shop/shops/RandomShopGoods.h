#pragma once

#include <vector>

#include "config/tables/ShopTables.h"
#include "record/types/RandomSoldData.h"

namespace Orvanta {

// What a random shop has on sale.
struct RandomShopGoods {
    // With its discount.
    static int getPrice(const ShopSellData& offer);
    // 0 when it isn't sold any more.
    int getPrice(const std::string& itemId) const;

    // Null when the shop doesn't sell it.
    const ShopSellData* findOffer(const std::string& itemId) const;
    // On no worse terms.
    bool stillSells(const ShopSellData& seen) const;
    // None is left of what has no entry.
    RandomSoldData getStock(const std::string& itemId) const;
    void setStock(const std::string& itemId, int left, int limit);
    // Discounts whose time is over go, and all VIP marks.
    void endDiscounts(std::int64_t serverTime);

    std::vector<RandomSoldData> stock;
    std::vector<ShopSellData> offers;
};

}  // namespace Orvanta
