#pragma once

#include <string>

namespace Orvanta {

// Something that real money buys.
struct StoreProductData {
    // The item types that the shop lists.
    static constexpr int kGrowthFund = 1;
    static constexpr int kGold = 17;
    static constexpr int kTimedCard = 11;
    static constexpr int kForeverCard = 16;

    bool isSoldOnce() const { return ItemType == kGrowthFund || ItemType == kForeverCard; }

    std::string itemId;
    int ItemType = 0;
    std::string channelId;
    float price = 0;
    int Gold_Coin = 0;
    // The first purchase gives more gold; with double_Reset that offer comes back.
    int double_open = 0;
    int double_Reset = 0;
    int double_Gold_Coin = 0;
    int additional_Gold_Coin = 0;
    std::string ItemName;
    std::string SrcName;
    std::string desc;
    std::string descSpec;
    int promotionType = 0;
};

}  // namespace Orvanta
