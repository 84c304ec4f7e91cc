#pragma once

#include <map>
#include <string>
#include <unordered_map>
#include <vector>

#include "config/GameTypes.h"

namespace Orvanta {

// The price of a day's n-th purchase of energy.
struct EnergyChargeInfo {
    int vitalityTime = 0;
    int vitalityPay = 0;
    int vitalityQuantity = 0;
};

// An item of a gacha pool, or drawn from it.
struct GachaItemInfo {
    int instanceId = -1;
    std::string infoId;
    std::string gachaType;
    float quality = 0;
    int num = 0;
};

// A gift for the first charge.
struct GiftInfo {
    std::string id;
    std::string title;
    std::string product_id;
    std::string desc1;
    std::string desc2;
    std::string btnText;
    std::string rewardIds;
};

struct SignRewardData {
    int sign = 0;
    std::string reward;
    // What the reward is multiplied by from the VIP level on.
    int multiple = 0;
    int requiredVip = 0;
};

// An offer of the charge shop.
struct ShopSellData {
    std::string ItemId;
    ItemType Type = ItemType::Currency;
    std::string ProductName;
    int PriceType = 0;
    float Price = 0;
    int Num = 0;
    int PromotionType = 0;
    int vipLv = 0;
    std::string RewardIds;
    int offPrice = -1;
    int discount = 0;
    int endTime = 0;
    std::string ProductId;
    std::string Desc;
    std::string DescSpec;
    std::string SrcName;
};

// An item's product and price in one store.
struct ShopChanneInfo {
    std::string channelId;
    std::string productId;
    float price = -1;
    std::string itemId;
};

// A random shop's table says only which items it may offer.
struct RandomShopItemInfo {};

// A gift of VIP levels for having signed in on so many days.
struct SignInGetVipData {
    int day = 0;
    int amount = 0;
    int extra = 0;
};

// What a VIP level allows.
struct VipInfo {
    int VIPLevel = 0;
    int copperBuyNumber = 0;
    int vitalityBuyNumber = 0;
    int JYEnterTimes = 0;
    int JYResetTimes = 0;
    int shopRefreshFreeTimes = 0;
    int TTEnterTimes = 0;
    int TTResetTimes = 0;
    float forgeTimeReduce = 1;
    float forgeReduceCost = 1;
    int rebornFreeTimes = 0;
    float rebornDiscount = 1;
    float reinforceReduceCost = 1;
    int CoinStageResetTimes = 1;
    int PvpEnterTimes = 0;
    int JYResetCost = 0;
    int CoinStageResetCost = 0;
    std::string ReduceSellItem;
    std::string rewardId;
    int vipShowMoneyNum = 0;
    int vipBuyMoneyNum = 0;
    float SpCoinExtraRatio = 1;
    float SpExpExtraRatio = 1;
    float offlineRewardRate = 1;
    int maxSkillPoint = 0;
    int maxSkillPointBuyTimes = 0;
    int travelBuyTimes = 0;
    int maxTravelPoints = 0;
};

// Shops, gacha pools, VIP levels, sign-in rewards, gifts and the price of energy.
class ShopTables {
public:
    void loadEnergyChargeInfo();
    void addEnergyChargeInfo(int times, const EnergyChargeInfo& info);
    EnergyChargeInfo* getEnergyChargeInfoByTimes(int times);

    void loadFirstGachaInfo();
    void loadNormalGachaInfo();
    void loadRareGachaInfo();
    void loadRareTenGachaInfo();
    void loadNormalGachaDetailVec();
    void loadRareGachaDetailVec();
    void loadVipGachaDetailVec();
    // The lines of the window that tells the odds: its first list for 0, else the second.
    const std::vector<std::string>& getNormalGachaDetailVec(int which) const;
    const std::vector<std::string>& getRareGachaDetailVec(int which) const;
    const std::vector<std::string>& getVipGachaDetailVec(int which) const;

    void loadGiftInfoXML();
    void setNwGiftInfoMap(const std::map<std::string, GiftInfo>& gifts);

    void loadSignInRewardsInfos();
    void loadSignDaysInfo();
    // Appends the reward of every day.
    void getSignInRewards(std::vector<std::string>& rewards) const;
    int getSignInVipLevel(int day) const;
    int getSignInVipRate(int day) const;
    const std::vector<std::string>* getSignDaysRewardIdsByDayIndex(int days) const;
    void setNwSignInRewardsInfo(const SignRewardData& data);
    void setNwSignDaysInfo(int days, const std::string& rewards);

    void loadShopInfo();
    void loadRandomShopInfo(const std::string& shop, const std::string& path);
    bool randomShopHasItem(const std::string& shop, const std::string& itemId) const;
    // Merges by item id.
    void setNwShopSellDataVec(const std::vector<ShopSellData>& offers);
    // Adds the channels that the table lacks.
    void setNwShopItemMap(const std::map<std::string, std::map<std::string, ShopChanneInfo>>& channels);

    void loadVipInfo();
    void setNwVipInfo(const VipInfo& info);
    void setNwSignInVipGift(const SignInGetVipData& gift) { m_signInGetVipMap[gift.day] = gift; }

    std::map<int, EnergyChargeInfo> m_energyChargeInfoMap;
    std::map<std::string, GachaItemInfo> m_firstGachaItemMap;
    std::map<std::string, GachaItemInfo> m_normalGachaItemMap;
    std::map<std::string, GachaItemInfo> m_rareGachaItemMap;
    std::map<std::string, GachaItemInfo> m_rareTenGachaItemMap;
    std::map<std::string, GiftInfo> m_giftInfoMap;
    std::map<int, SignRewardData> m_signRewardMap;
    std::map<int, std::vector<std::string>> m_signDaysRewardMap;
    std::vector<ShopSellData> m_shopSellDataVec;
    // By channel, then by item.
    std::map<std::string, std::map<std::string, ShopChanneInfo>> m_shopChannelInfoMap;
    std::map<std::string, std::map<std::string, RandomShopItemInfo>> m_randomShopItemMap;
    std::unordered_map<int, VipInfo> m_vipInfoMap;
    // By day. Only the online configuration fills it.
    std::unordered_map<int, SignInGetVipData> m_signInGetVipMap;

private:
    std::vector<std::string> m_normalGachaDetail;
    std::vector<std::string> m_normalGachaDetail2;
    std::vector<std::string> m_rareGachaDetail;
    std::vector<std::string> m_rareGachaDetail2;
    std::vector<std::string> m_vipGachaDetail;
    std::vector<std::string> m_vipGachaDetail2;
};

}  // namespace Orvanta
