/*
 * Resolves reward references and keeps rank rewards and drop rows. A reference either names a row
 * of the reward table or carries an item id and a count, from which a reward is made with the
 * item's data. Counts are multiplied by factors from the common parameters, for table rewards once
 * at loading and for item references at each lookup, so loadFormulaParam has to run before
 * loadRewardInfo. The rank lists are read by one shared function, and the setNw methods can
 * replace them.
 */
#include "config/tables/RewardTables.h"

#include <rapidjson/document.h>

#include <cstdlib>

#include "config/ConfigDataManager.h"
#include "config/reading/JsonValues.h"
#include "config/reading/OnlineRecords.h"
#include "config/reading/TableFiles.h"

namespace Orvanta {
namespace {

// The icon's extension is added on reading, so "coin" becomes "coin.png". fillReward takes an
// item's SrcName unchanged.
const Fields<RewardDataInfo> kRewardFields{
    {"Id", &RewardDataInfo::Id},
    {"Title", &RewardDataInfo::Title},
    {"ItemId", &RewardDataInfo::ItemId},
    {"ItemIcon", &RewardDataInfo::ItemIcon, [](const std::string& icon) { return icon + ".png"; }},
    {"RewardNum", &RewardDataInfo::RewardNum},
    {"RareLevel", &RewardDataInfo::RareLevel},
    {"Type", &RewardDataInfo::Type},
    {"replaceRewardId", &RewardDataInfo::replaceRewardId},
};

const Fields<DropInfo> kDropFields{
    {"drop", &DropInfo::drop},
    {"probability", &DropInfo::probability},
    {"scaleX", &DropInfo::scaleX, 1},
    {"scaleY", &DropInfo::scaleY, 1},
};

// Types count too: a RewardNum given as text rejects the whole record. replaceRewardId is not
// required, because loadRewardInfo falls back to the Id.
bool isRewardComplete(const rapidjson::Value& object) {
    return hasMembers(object, {"Id", "Title", "ItemId", "ItemIcon"}, &rapidjson::Value::IsString) &&
           hasMembers(object, {"RewardNum", "RareLevel", "Type"}, &rapidjson::Value::IsInt);
}

int scaled(int count, float factor) {
    return Value(static_cast<float>(count) * factor).asInt();
}

struct ItemCount {
    std::string itemId;
    int count;
};

// "M_1:5" or "M_1@5"; nothing for the id of a reward.
std::optional<ItemCount> splitReference(const std::string& reference) {
    // A colon is sought in the whole text before an at sign, so "a@1:5" gives the id "a@1" and the
    // count 5. A separator at the very end is ignored. atoi turns text without a leading number
    // into 0.
    for (const char separator : {':', '@'}) {
        const std::size_t at = reference.find(separator);
        if (at != std::string::npos && at + 1 < reference.size())
            return ItemCount{reference.substr(0, at), std::atoi(reference.c_str() + at + 1)};
    }
    return {};
}

// The game's economy is balanced by factors on what it gives.
float outputFactor(const ItemDataInfo& item) {
    RewardTables& rewards = *ConfigDataManager::getInstance();
    if (item.Type == ItemType::Material) return rewards.getMaterialRateFactor();
    if (item.Type != ItemType::Currency) return 1;
    // Currencies are told apart by SubType here but by ItemId in loadRewardInfo, so a factor for
    // another currency concerns both places.
    if (item.SubType == "c1") return rewards.getOutputGoldFixFactor();
    if (item.SubType == "c2") return rewards.getOutputSilverFixFactor();
    return 1;
}

// Everything but the title.
void fillReward(RewardDataInfo& reward, const ItemCount& given, const ItemDataInfo& item) {
    reward.ItemId = given.itemId;
    // A count of 10 with a factor of 1.5 gives 15. Id and replaceRewardId are not touched, so a
    // reward made from an item reference has neither.
    reward.RewardNum = scaled(given.count, outputFactor(item));
    reward.Type = item.Type;
    reward.ItemIcon = item.SrcName;
    reward.RareLevel = item.Rarity;
}

// False, and nothing read, when a member is missing.
bool readRankReward(const rapidjson::Value& object, const char* rewardKey, RankRewardData& record) {
    // The names are checked before the first write, which keeps a refused record untouched. Only
    // their presence is checked, not their type.
    for (const char* name : {"MinRank", "MaxRank", rewardKey})
        if (!object.HasMember(name)) return false;
    record.MinRank = getIntByKey(object, "MinRank", 0);
    record.MaxRank = getIntByKey(object, "MaxRank", 0);
    splitField(getStringByKey(object, rewardKey, ""), ",", record.rewards);
    return true;
}

template <class Record>
void loadRankRewards(const std::string& path, const char* rewardKey, std::vector<Record>& list) {
    // Keeps a repeated load from doubling the list, and drops what a setter stored before.
    list.clear();
    forEachObject(path, [&](const rapidjson::Value& object) {
        Record record;
        if (readRankReward(object, rewardKey, record)) list.push_back(record);
    });
}

}  // namespace

template <>
RecordFields<RewardDataInfo> describe() {
    return describeBy<OnlineFields>(kRewardFields);
}

void RewardTables::loadRewardInfo() {
    forEachObject("data/reward/RewardInfo.json", [this](const rapidjson::Value& object) {
        if (!isRewardComplete(object)) return;
        RewardDataInfo reward;
        kRewardFields.read(object, reward);
        if (reward.replaceRewardId.empty()) reward.replaceRewardId = reward.Id;
        float factor = 1;
        if (reward.Type == ItemType::Material) factor = getMaterialRateFactor();
        if (reward.Type == ItemType::Currency && reward.ItemId == "Silver_Coin")
            factor = getOutputSilverFixFactor();
        if (reward.Type == ItemType::Currency && reward.ItemId == "Gold_Coin")
            factor = getOutputGoldFixFactor();
        reward.RewardNum = scaled(reward.RewardNum, factor);
        addRewardInfo(reward.Id, reward);
    });
}

void RewardTables::addRewardInfo(const std::string& id, const RewardDataInfo& info) {
    m_rewardInfoMap.emplace(id, info);
}

// References into the old table must not be kept past this call. Rewards made from item references
// live in another map and stay.
void RewardTables::setNwRewardInfoMap(const std::map<std::string, RewardDataInfo>& rewards) {
    m_rewardInfoMap = rewards;
}

const RewardDataInfo& RewardTables::getRewardInfoMapByName(const std::string& reference) {
    const auto given = splitReference(reference);
    if (!given)
        if (const RewardDataInfo* reward = findRecord(m_rewardInfoMap, reference)) return *reward;
    // Stored so that a reference can be returned; std::map nodes do not move when others are
    // added. An unknown reward id leaves an empty entry. An item reference is filled again at each
    // call, so the current factors apply, also for holders of an earlier result.
    RewardDataInfo& reward = m_referenceRewards[reference];
    if (given) {
        const ItemDataInfo& item = *ConfigDataManager::getInstance()->getItemDataByName(given->itemId);
        fillReward(reward, *given, item);
        reward.Title = item.ItemName;
    }
    return reward;
}

// Returns a copy and stores nothing. The title stays empty for an item reference, but a reward
// found in the table comes whole, title included.
RewardDataInfo RewardTables::getFormatRewardInfo(const std::string& reference) {
    RewardDataInfo reward;
    if (const auto given = splitReference(reference))
        fillReward(reward, *given, *ConfigDataManager::getInstance()->getItemDataByName(given->itemId));
    else if (const RewardDataInfo* found = findRecord(m_rewardInfoMap, reference))
        reward = *found;
    return reward;
}

float RewardTables::getOutputSilverFixFactor() {
    return getFormulaParam("economic_output_silver", 1);
}
float RewardTables::getOutputGoldFixFactor() {
    return getFormulaParam("economic_output_gold", 1);
}
float RewardTables::getMaterialRateFactor() {
    return getFormulaParam("economic_material", 1);
}

bool PubBossRewardData::loadFromJson(const rapidjson::Value& object) {
    return readRankReward(object, "Reward", *this);
}

void RewardTables::loadPvpRewardList() {
    loadRankRewards("data/reward/PvpReward.json", "Reward", m_pvpRewardList);
}

void RewardTables::loadWorldBossRewardList() {
    loadRankRewards("data/reward/WorldBossReward.json", "Reward", m_worldBossRewardList);
}

void RewardTables::loadGuildBossRewardList() {
    loadRankRewards("data/reward/GuildBossReward.json", "Reward", m_guildBossRewardList);
}

void RewardTables::loadWorldMatchRewardInfo() {
    forEachObject("data/wulinMeeting/wulinreward.json", [this](const rapidjson::Value& object) {
        WorldMatchRewardData record;
        if (!readRankReward(object, "Reward", record)) return;
        record.Id = getIntByKey(object, "Id", 0);
        // The first record of an Id stays, and a missing Id reads as 0. setNwWorldMatchData
        // overwrites instead.
        m_worldMatchRewardMap.emplace(record.Id, record);
    });
}

// The rewards stand under "Reward1" in this file, under "Reward" in the other rank files.
void RewardTables::loadGachaScoreRewardList() {
    loadRankRewards("data/activity/gacha_score_rank_rewards.json", "Reward1", m_gachaScoreRewardList);
}

void RewardTables::loadPvpRankActivityRewardList() {
    loadRankRewards("data/activity/pvp_score_rank_rewards.json", "Reward", m_pvpRankActivityRewardList);
}

void RewardTables::setNwPvpRankRewardList(const std::vector<PvpRewardData>& list) {
    m_pvpRewardList = list;
}

void RewardTables::setNwWorldBossRewardList(const std::vector<PubBossRewardData>& list) {
    // An empty list leaves the present rewards in place, whereas the setters of the PvP and gacha
    // lists take it over and end up empty.
    if (!list.empty()) m_worldBossRewardList = list;
}

void RewardTables::setNwGuildBossRewardList(const std::vector<PubBossRewardData>& list) {
    if (!list.empty()) m_guildBossRewardList = list;
}

void RewardTables::setNwGachaScoreRewardList(const std::vector<GachaScoreRewardData>& list) {
    m_gachaScoreRewardList = list;
}

void RewardTables::setNwGachaLimitCharRewardList(const std::vector<GachaScoreRewardData>& list) {
    m_gachaLimitCharRewardList = list;
}

void RewardTables::setNwPvpRankActivityRewardList(const std::vector<PvpRankActivityRewardData>& list) {
    m_pvpRankActivityRewardList = list;
}

void RewardTables::setNwWorldMatchData(int id, const WorldMatchRewardData& data) {
    m_worldMatchRewardMap[id] = data;
}

void RewardTables::loadDropTable() {
    forEachObject("data/dropTable/dropTable.json", [this](const rapidjson::Value& object) {
        DropInfo row;
        kDropFields.read(object, row);
        // Objects with the same id add up: three with id 7 make one table of three rows in file
        // order. Loading again without clearDropTable doubles them.
        setNwDropInfo(getIntByKey(object, "id", 0), row);
    });
}

// Null for an unknown id. Adding a row to the same table may move its rows in memory, and
// clearDropTable ends the pointer itself.
const std::vector<DropInfo>* RewardTables::getDropTableByID(int id) {
    return findRecord(m_dropTableMap, id);
}

void RewardTables::clearDropTable() {
    m_dropTableMap.clear();
}

void RewardTables::setNwDropInfo(int id, const DropInfo& row) {
    m_dropTableMap[id].push_back(row);
}

}  // namespace Orvanta
