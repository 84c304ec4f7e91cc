/*
 * Loads the shop, gacha, VIP, sign-in, gift and energy price tables from JSON files and line
 * lists, then lets online data change some of them in memory. Constant field lists bind JSON keys
 * to struct members. The loaders pass them to shared readers, and the describe() specializations
 * hand five of the same lists to the online side. The online setters write into the same maps that
 * the loaders fill, with different rules for replacing, merging or only adding, so a table should
 * be loaded before its online data is applied. Getters look records up by key and cope with a
 * missing one.
 */
#include "config/tables/ShopTables.h"

#include <rapidjson/document.h>

#include <cstdlib>

#include "config/ConfigDataManager.h"
#include "config/reading/ConfigCheck.h"
#include "config/reading/JsonValues.h"
#include "config/reading/OnlineRecords.h"
#include "config/reading/TableFiles.h"
#include "core/text/TextHelpers.h"

namespace Orvanta {
namespace {

// Each entry ties a JSON key to a member. A third entry, where a list has one, is a function that
// turns the raw text into the stored value.
const Fields<EnergyChargeInfo> kEnergyChargeFields{
    {"vitalityTime", &EnergyChargeInfo::vitalityTime},
    {"vitalityPay", &EnergyChargeInfo::vitalityPay},
    {"vitalityQuantity", &EnergyChargeInfo::vitalityQuantity},
};

// The key is spelled "ItemID" here but "ItemId" in the shop lists, so the two can't be swapped.
// instanceId has no key and keeps its -1.
const Fields<GachaItemInfo> kGachaFields{
    {"ItemID", &GachaItemInfo::infoId},
    {"Type", &GachaItemInfo::gachaType},
    {"Quality", &GachaItemInfo::quality},
    {"Num", &GachaItemInfo::num},
};

const Fields<GiftInfo> kGiftFields{
    {"id", &GiftInfo::id},
    {"title", &GiftInfo::title},
    {"desc1", &GiftInfo::desc1},
    {"desc2", &GiftInfo::desc2},
    {"btnText", &GiftInfo::btnText},
    {"product_id", &GiftInfo::product_id},
    {"rewardIds", &GiftInfo::rewardIds},
};

const Fields<SignRewardData> kSignRewardFields{
    {"sign", &SignRewardData::sign},
    {"reward", &SignRewardData::reward},
    {"multiple", &SignRewardData::multiple},
    {"requiredVip", &SignRewardData::requiredVip},
};

float wholeNumber(const std::string& text) {
    // atoi stops at the first character that is not a digit, so "6.99" becomes 6 and text without
    // a leading number becomes 0. The number must fit an int.
    return static_cast<float>(std::atoi(text.c_str()));
}

// Members without an entry, such as vipLv, offPrice, DescSpec and SrcName, are not filled from the
// file.
const Fields<ShopSellData> kShopSellFields{
    {"ItemId", &ShopSellData::ItemId},
    {"ItemType", &ShopSellData::Type},
    {"ProductName", &ShopSellData::ProductName},
    {"PriceType", &ShopSellData::PriceType},
    {"Price", &ShopSellData::Price, wholeNumber},
    {"Num", &ShopSellData::Num},
    {"PromotionType", &ShopSellData::PromotionType},
    {"RewardIds", &ShopSellData::RewardIds},
};

// A letter stands before each channel's number.
std::string withoutLetter(const std::string& channelId) {
    // "a12" becomes "12" and a lone letter becomes an empty string. The check for empty text is
    // needed because substr(1) throws on it.
    return channelId.empty() ? channelId : channelId.substr(1);
}

const Fields<ShopChanneInfo> kShopChannelFields{
    {"channelId", &ShopChanneInfo::channelId, withoutLetter},
    {"productId", &ShopChanneInfo::productId},
    {"price", &ShopChanneInfo::price},
    {"itemId", &ShopChanneInfo::itemId},
};

const Fields<VipInfo> kVipFields{
    {"VIPLevel", &VipInfo::VIPLevel},
    {"copperBuyNumber", &VipInfo::copperBuyNumber},
    {"vitalityBuyNumber", &VipInfo::vitalityBuyNumber},
    {"JYEnterTimes", &VipInfo::JYEnterTimes},
    {"JYResetTimes", &VipInfo::JYResetTimes},
    {"shopRefreshFreeTimes", &VipInfo::shopRefreshFreeTimes},
    {"TTEnterTimes", &VipInfo::TTEnterTimes},
    {"TTResetTimes", &VipInfo::TTResetTimes},
    {"forgeTimeReduce", &VipInfo::forgeTimeReduce},
    {"forgeReduceCost", &VipInfo::forgeReduceCost},
    {"rebornFreeTimes", &VipInfo::rebornFreeTimes},
    {"rebornDiscount", &VipInfo::rebornDiscount},
    {"reinforceReduceCost", &VipInfo::reinforceReduceCost},
    {"CoinStageResetTimes", &VipInfo::CoinStageResetTimes},
    {"PvpEnterTimes", &VipInfo::PvpEnterTimes},
    {"JYResetCost", &VipInfo::JYResetCost},
    {"CoinStageResetCost", &VipInfo::CoinStageResetCost},
    {"ReduceSellItem", &VipInfo::ReduceSellItem},
    {"rewardId", &VipInfo::rewardId},
    {"vipShowMoneyNum", &VipInfo::vipShowMoneyNum},
    {"vipBuyMoneyNum", &VipInfo::vipBuyMoneyNum},
    {"SpCoinExtraRatio", &VipInfo::SpCoinExtraRatio},
    {"SpExpExtraRatio", &VipInfo::SpExpExtraRatio},
    {"offlineRewardRate", &VipInfo::offlineRewardRate},
    {"maxSkillPoint", &VipInfo::maxSkillPoint},
    {"maxSkillPointBuyTimes", &VipInfo::maxSkillPointBuyTimes},
    {"travelBuyTimes", &VipInfo::travelBuyTimes},
    {"maxTravelPoints", &VipInfo::maxTravelPoints},
};

// Runs only when the configuration test is switched on. It reports nothing back, so a loader keeps
// its record whatever the check finds.
void checkItemId(const std::string& id) {
    if (isEnableConfigTest) ConfigDataManager::getInstance()->checkIdIsInItemMap(id);
}

// The pool is keyed by item id, so an item has one record in a pool. Ids are checked in a second
// pass, once the table has been read.
void loadGachaPool(const std::string& path, std::map<std::string, GachaItemInfo>& pool) {
    loadJsonTable(path, kGachaFields, &GachaItemInfo::infoId, pool);
    for (const auto& [id, item] : pool) checkItemId(id);
}

}  // namespace

// The specializations reuse the lists of the file loaders, so a key added to a list applies to
// both sources.
template <>
RecordFields<EnergyChargeInfo> describe() {
    return describeBy<OnlineFields>(kEnergyChargeFields);
}
template <>
RecordFields<GiftInfo> describe() {
    return describeBy<OnlineFields>(kGiftFields);
}
template <>
RecordFields<SignRewardData> describe() {
    return describeBy<OnlineFields>(kSignRewardFields);
}
template <>
RecordFields<ShopChanneInfo> describe() {
    return describeBy<OnlineFields>(kShopChannelFields);
}
// VIP records go through JsonFields, while the four types above use OnlineFields.
template <>
RecordFields<VipInfo> describe() {
    return describeBy<JsonFields>(kVipFields);
}

void ShopTables::loadEnergyChargeInfo() {
    loadJsonTable("data/vitalityPay/vitalityPay.json", kEnergyChargeFields, &EnergyChargeInfo::vitalityTime,
                  m_energyChargeInfoMap);
}

void ShopTables::addEnergyChargeInfo(int times, const EnergyChargeInfo& info) {
    // emplace keeps a record that is already there: adding a price for 3 when 3 is loaded changes
    // nothing. The online setters below that use [] overwrite instead.
    m_energyChargeInfoMap.emplace(times, info);
}

// The pointer leads into the map itself, so a change made through it changes the table. It is null
// when there is no record for this number.
EnergyChargeInfo* ShopTables::getEnergyChargeInfoByTimes(int times) {
    return findRecord(m_energyChargeInfoMap, times);
}

void ShopTables::loadFirstGachaInfo() {
    loadGachaPool("data/gacha/First_Gacha.json", m_firstGachaItemMap);
}

void ShopTables::loadNormalGachaInfo() {
    loadGachaPool("data/gacha/Normal_Gacha.json", m_normalGachaItemMap);
}

void ShopTables::loadRareGachaInfo() {
    loadGachaPool("data/gacha/Rare_Gacha.json", m_rareGachaItemMap);
}

void ShopTables::loadRareTenGachaInfo() {
    loadGachaPool("data/gacha/RareTen_Gacha.json", m_rareTenGachaItemMap);
}

void ShopTables::loadNormalGachaDetailVec() {
    // Both lists are assigned, so loading again replaces them, and a reference handed out by the
    // getter then shows the new lines.
    m_normalGachaDetail = readLineList("data/gacha/Normal_detail", LineEdges::trimmed);
    m_normalGachaDetail2 = readLineList("data/gacha/Normal_detail2", LineEdges::trimmed);
}

void ShopTables::loadRareGachaDetailVec() {
    m_rareGachaDetail = readLineList("data/gacha/Rare_detail", LineEdges::trimmed);
    m_rareGachaDetail2 = readLineList("data/gacha/Rare_detail2", LineEdges::trimmed);
}

void ShopTables::loadVipGachaDetailVec() {
    m_vipGachaDetail = readLineList("data/gacha/Vip_detail", LineEdges::trimmed);
    m_vipGachaDetail2 = readLineList("data/gacha/Vip_detail2", LineEdges::trimmed);
}

const std::vector<std::string>& ShopTables::getNormalGachaDetailVec(int which) const {
    return which == 0 ? m_normalGachaDetail : m_normalGachaDetail2;
}

const std::vector<std::string>& ShopTables::getRareGachaDetailVec(int which) const {
    return which == 0 ? m_rareGachaDetail : m_rareGachaDetail2;
}

const std::vector<std::string>& ShopTables::getVipGachaDetailVec(int which) const {
    return which == 0 ? m_vipGachaDetail : m_vipGachaDetail2;
}

void ShopTables::loadGiftInfoXML() {
    loadJsonTable("data/pay_first/pay_first.json", kGiftFields, &GiftInfo::id, m_giftInfoMap);
}

void ShopTables::setNwGiftInfoMap(const std::map<std::string, GiftInfo>& gifts) {
    // Replaces the whole table: gifts loaded from the file but absent here are gone afterwards.
    m_giftInfoMap = gifts;
}

void ShopTables::loadSignInRewardsInfos() {
    loadJsonTable("data/signIn/sign_reward.json", kSignRewardFields, &SignRewardData::sign, m_signRewardMap);
}

void ShopTables::loadSignDaysInfo() {
    forEachObject("data/signIn/sign_days.json", [this](const rapidjson::Value& object) {
        // A reward of "a,b" is stored as the list a, b. The first record for a day count wins, and
        // one without "cumulant" goes under 0.
        m_signDaysRewardMap.emplace(getIntByKey(object, "cumulant", 0),
                                    splitToStringVector(getStringByKey(object, "reward", ""), ","));
    });
}

void ShopTables::getSignInRewards(std::vector<std::string>& rewards) const {
    // The map is ordered, so rewards come out by ascending day. A position matches a day only if
    // the days have no gaps.
    for (const auto& [day, data] : m_signRewardMap) rewards.push_back(data.reward);
}

// An unknown day gives 0, which a caller can't tell from a day whose required level is 0.
int ShopTables::getSignInVipLevel(int day) const {
    const SignRewardData* data = findRecord(m_signRewardMap, day);
    return data ? data->requiredVip : 0;
}

int ShopTables::getSignInVipRate(int day) const {
    const SignRewardData* data = findRecord(m_signRewardMap, day);
    return data ? data->multiple : 0;
}

const std::vector<std::string>* ShopTables::getSignDaysRewardIdsByDayIndex(int days) const {
    // The count must match exactly: with gifts for 3 and 7 days, asking for 5 gives null.
    return findRecord(m_signDaysRewardMap, days);
}

void ShopTables::setNwSignInRewardsInfo(const SignRewardData& data) {
    m_signRewardMap[data.sign] = data;
}

void ShopTables::setNwSignDaysInfo(int days, const std::string& rewards) {
    m_signDaysRewardMap[days] = splitToStringVector(rewards, ",");
}

void ShopTables::loadShopInfo() {
    loadJsonList("data/shop/shopInfo.json", kShopSellFields, m_shopSellDataVec);
    for (const ShopSellData& offer : m_shopSellDataVec) checkItemId(offer.ItemId);

    forEachObject("data/shop/shop_channel_info.json", [this](const rapidjson::Value& object) {
        ShopChanneInfo info;
        kShopChannelFields.read(object, info);
        // Both keys come from the record after reading, so the channel is the one without its
        // letter. A later record for the same channel and item replaces the earlier one.
        m_shopChannelInfoMap[info.channelId][info.itemId] = info;
    });

    // The shop ids given here are the keys that randomShopHasItem must be asked with.
    loadRandomShopInfo("id_zbg", "data/shop/randomShopInfo.json");
    loadRandomShopInfo("id_wcsd", "data/shop/pvpRandomShopInfo.json");
    loadRandomShopInfo("id_exp_sd", "data/shop/expeditionRandomShopInfo.json");
    loadRandomShopInfo("id_bpsd", "data/guild/guildRandomShopInfo.json");
}

void ShopTables::loadRandomShopInfo(const std::string& shop, const std::string& path) {
    // The reference stays valid while entries are added, since a std::map doesn't move its nodes.
    // The shop gets its entry even if the table yields no items.
    auto& items = m_randomShopItemMap[shop];
    forEachObject(path, [&items](const rapidjson::Value& object) {
        const std::string id = getStringByKey(object, "ItemId", "");
        // Only the key matters, as the record is empty. An item listed twice is kept once.
        items.try_emplace(id);
        checkItemId(id);
    });
}

bool ShopTables::randomShopHasItem(const std::string& shop, const std::string& itemId) const {
    const auto* items = findRecord(m_randomShopItemMap, shop);
    // An unknown shop gives false, just like a known shop without the item.
    return items && items->contains(itemId);
}

void ShopTables::setNwShopSellDataVec(const std::vector<ShopSellData>& offers) {
    for (const ShopSellData& offer : offers) {
        // The search covers offers appended earlier in this loop, so a repeated id in the input
        // merges with its first occurrence instead of adding a second offer.
        const auto old = std::ranges::find(m_shopSellDataVec, offer.ItemId, &ShopSellData::ItemId);
        if (old == m_shopSellDataVec.end()) {
            m_shopSellDataVec.push_back(offer);
            continue;
        }
        // The online offer wins except for DescSpec and SrcName, which are taken from the old one.
        // The copy is needed because assigning the offer straight to the old entry would erase
        // both first. The entry keeps its place in the list, and offers that the input doesn't
        // mention stay.
        ShopSellData merged = offer;
        merged.DescSpec = old->DescSpec;
        merged.SrcName = old->SrcName;
        *old = merged;
    }
}

void ShopTables::setNwShopItemMap(
    const std::map<std::string, std::map<std::string, ShopChanneInfo>>& channels) {
    for (const auto& [channelId, items] : channels) {
        // Tested once for the channel, before its items go in: the first insertion creates the
        // channel, so a test for each item would turn away the second.
        if (m_shopChannelInfoMap.contains(channelId)) continue;
        for (const auto& [itemId, info] : items) m_shopChannelInfoMap[info.channelId][info.itemId] = info;
    }
}

void ShopTables::loadVipInfo() {
    loadJsonTable("data/vip/vipInfo.json", kVipFields, &VipInfo::VIPLevel, m_vipInfoMap);
}

void ShopTables::setNwVipInfo(const VipInfo& info) {
    // Replaces the level's whole record, so members that the caller left at their defaults
    // overwrite loaded values.
    m_vipInfoMap[info.VIPLevel] = info;
}

}  // namespace Orvanta
