#pragma once

#include <rapidjson/fwd.h>

#include <map>
#include <string>
#include <unordered_map>
#include <vector>

#include "config/GameTypes.h"
#include "config/records/DropInfo.h"

namespace Orvanta {

struct RewardDataInfo {
    std::string Id;
    bool isAlert = true;
    std::string replaceRewardId;
    std::string Title;
    std::string ItemId;
    std::string ItemIcon;
    int RewardNum = 0;
    int RareLevel = 0;
    ItemType Type = ItemType::AidRole;
};

// The rewards, as references, for a range of ranks.
struct RankRewardData {
    int MinRank = 0;
    int MaxRank = 0;
    std::vector<std::string> rewards;
};

struct PvpRewardData : RankRewardData {};
struct GachaScoreRewardData : RankRewardData {};
struct PvpRankActivityRewardData : RankRewardData {};

struct PubBossRewardData : RankRewardData {
    // False, and nothing read, when a member is missing.
    bool loadFromJson(const rapidjson::Value& object);
};

struct WorldMatchRewardData : RankRewardData {
    int Id = 0;
};

// Rewards and drops. A reward reference is a reward's id, or an item id and a count with ":" or "@" between.
class RewardTables {
public:
    void loadRewardInfo();
    void addRewardInfo(const std::string& id, const RewardDataInfo& info);
    void setNwRewardInfoMap(const std::map<std::string, RewardDataInfo>& rewards);
    // An unknown reference gives an empty reward. Valid until the online configuration replaces the table.
    const RewardDataInfo& getRewardInfoMapByName(const std::string& reference);
    // The same without the title.
    RewardDataInfo getFormatRewardInfo(const std::string& reference);

    float getOutputSilverFixFactor();
    float getOutputGoldFixFactor();
    float getMaterialRateFactor();

    void loadPvpRewardList();
    void loadWorldBossRewardList();
    void loadGuildBossRewardList();
    void loadWorldMatchRewardInfo();
    void loadGachaScoreRewardList();
    void loadPvpRankActivityRewardList();

    void setNwPvpRankRewardList(const std::vector<PvpRewardData>& list);
    // An empty list changes nothing.
    void setNwWorldBossRewardList(const std::vector<PubBossRewardData>& list);
    void setNwGuildBossRewardList(const std::vector<PubBossRewardData>& list);
    void setNwGachaScoreRewardList(const std::vector<GachaScoreRewardData>& list);
    void setNwGachaLimitCharRewardList(const std::vector<GachaScoreRewardData>& list);
    void setNwPvpRankActivityRewardList(const std::vector<PvpRankActivityRewardData>& list);
    void setNwWorldMatchData(int id, const WorldMatchRewardData& data);

    void loadDropTable();
    const std::vector<DropInfo>* getDropTableByID(int id);
    // Appends.
    void setNwDropInfo(int id, const DropInfo& row);
    void clearDropTable();

    std::vector<PvpRewardData> m_pvpRewardList;
    std::vector<PubBossRewardData> m_worldBossRewardList;
    std::vector<PubBossRewardData> m_guildBossRewardList;
    std::map<int, WorldMatchRewardData> m_worldMatchRewardMap;
    std::vector<GachaScoreRewardData> m_gachaScoreRewardList;
    std::vector<GachaScoreRewardData> m_gachaLimitCharRewardList;
    std::vector<PvpRankActivityRewardData> m_pvpRankActivityRewardList;

private:
    std::map<std::string, RewardDataInfo> m_rewardInfoMap;
    // Rewards made from references; never removed.
    std::map<std::string, RewardDataInfo> m_referenceRewards;
    std::unordered_map<int, std::vector<DropInfo>> m_dropTableMap;
};

}  // namespace Orvanta
