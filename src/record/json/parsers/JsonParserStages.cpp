#include <ctime>

#include "app/platform/channels/PublisherRoleData.h"
#include "app/title/VersionUpdater.h"
#include "config/ConfigDataManager.h"
#include "features/activities/activities/ActivityRecord.h"
#include "player/notices/RecordNotices.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "record/Untold.h"
#include "record/addGain.h"
#include "record/json/JsonParser.h"
#include "record/json/parsers/ReplyParts.h"
#include "record/types/AidEntData.h"
#include "record/types/LoginUIInfo.h"
#include "record/types/PolicyChartData.h"
#include "record/types/PolicyEntData.h"
#include "record/types/SystemBroadcastData.h"
#include "server/NetWorkTime.h"
#include "server/ServerSession.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

namespace {

// A stage was won that these activities wait for.
void allowActivityRewards(const ReplyObject& reply) {
    auto& activities = ActivityRecord::getInstance()->m_activityContainer;
    for (const std::string& id : reply.get<std::vector<std::string>>("activityRet")) {
        const auto activity = activities.find(id);
        if (activity == activities.end() || activity->second.extras.empty()) continue;
        int& status = activity->second.extras[0].status;
        if (status != 0) continue;
        status = 1;
        NoticeManager::getInstance()->updateActivity(id);
    }
}

// Today's entries into the kind of stage that was won.
void takeEnterTimes(const ReplyObject& reply) {
    GameRecord& record = *GameRecord::getInstance();
    const std::string kind = reply.get("tp", "");
    const int times = reply.get("curTimes", 0);
    if (kind == "coin") {
        record.setSC_CurCoinStageEnterTimes(times);
    } else if (kind == "hard") {
        record.setSC_CurJYStageEnterTimes(times);
    } else if (kind == "teamRaid") {
        record.setSC_CurTeamRaidEnterTimes(times);
    } else if (kind == "expRaid") {
        record.setSC_CurExpRaidEnterTimes(times);
        reply.readNews("nextExpRaidEnterTime", record.m_NextExpRaidEnterTime);
    } else if (kind == "coinRaid") {
        record.setSC_CurCoinRaidEnterTimes(times);
        reply.readNews("nextCoinRaidEnterTime", record.m_NextCoinRaidEnterTime);
    } else if (kind == "history") {
        takeRoleHistoryTimes(reply);
    }
}

using Counts = std::map<std::string, int>;

void mergeMoney(const ReplyObject& reward, RewardSummary& summary) {
    GameRecord& record = *GameRecord::getInstance();
    const int gold = reward.get("gold", 0);
    record.addGoldCoin(gold);
    if (gold > 0) summary["Gold_Coin"] = gold;
    const int copper = reward.get("copper", 0);
    record.addCopperCoin(copper);
    if (copper != 0) summary["Copper_Coin"] = copper;
    const int energy = reward.get("energy", 0);
    record.addEnergy(energy);
    if (energy > 0) summary["Energy"] = energy;
}

void mergeThings(const ReplyObject& reward, RewardSummary& summary) {
    constexpr std::pair<const char*, ItemType> kMaps[]{{"itemMap", ItemType::Consumables},
                                                       {"ownTreasureBoxMap", ItemType::TreasureBox},
                                                       {"materialMap", ItemType::Material},
                                                       {"fragmentMap", ItemType::Fragment},
                                                       {"ownExtraItemMap", ItemType::Extra}};
    for (const auto& [key, type] : kMaps) {
        for (const auto& [id, count] : reward.get<Counts>(key)) {
            addGain(type, id, count);
            summary[id] = count;
            // It is the price.
            if (count < 0) noteTold(id);
        }
    }
    // Of any kind that the others can't name. Most servers leave it to the next record.
    for (const auto& [id, count] : reward.get<Counts>("moreRewards")) {
        addGain(ConfigDataManager::getInstance()->getItemDataByName(id)->Type, id, count);
        summary[id] = count;
    }
}

// Returns the info ids of what came. The reply tells the serial number that follows it, too.
template <class Entity>
std::vector<std::string> mergeEntities(const ReplyObject& reward, const char* serialKey, int& serial,
                                       const char* key, void (GameRecord::*add)(const Entity&)) {
    reward.read(serialKey, serial);
    std::vector<std::string> infoIds;
    for (const auto& [id, entity] : reward.get<std::map<int, Entity>>(key)) {
        (GameRecord::getInstance()->*add)(entity);
        infoIds.push_back(entity.m_infoId);
    }
    return infoIds;
}

void mergeAllEntities(const ReplyObject& reward, RewardSummary& summary) {
    GameRecord& record = *GameRecord::getInstance();
    for (const std::string& infoId : mergeEntities(reward, "equipSn", record.m_SaveEquipDataInstanceSn,
                                                   "equipMap", &GameRecord::addEquipDataToMap))
        ++summary[infoId];
    for (const std::vector<std::string>& infoIds :
         {mergeEntities(reward, "aidEntSn", record.m_SaveAidEntDataInstanceSn, "aidEntMap",
                        &GameRecord::addAidEntDataToMap),
          mergeEntities(reward, "characterEntSn", record.m_SaveCharacterDataInstanceSn, "characterEntMap",
                        &GameRecord::addCharDataToMap),
          mergeEntities(reward, "policyEntSn", record.m_SavePolicyEntDataInstanceSn, "policyEntMap",
                        &GameRecord::addPolicyEntDataToMap),
          mergeEntities(reward, "policySn", record.m_SavePolicyDataInstanceSn, "policyMap",
                        &GameRecord::addPolicyDataToMap)}) {
        for (const std::string& infoId : infoIds) summary[infoId] = 1;
    }
}

}  // namespace

void JsonParser::parseLoginUIInfo(const std::string& body, LoginUIInfo& info) {
    const Reply reply(body);
    if (!reply) return;
    ServerSession& servers = serverSession();
    reply.read("lastId", info.lastId)
        .read("re", info.re)
        .read("servers", info.servers)
        .read("my_servers", info.my_servers)
        .read("bulletin", servers.m_Bulletin, "")
        .read("coding", servers.m_Coding, 0);
    VersionUpdater::getInstance()->load(reply.json());
}

void JsonParser::parseStageEnterRet(const std::string& body) {
    const Reply reply(body);
    takeEnergy(reply, "energy");
    takeEnergyLeftTime(reply);
}

void JsonParser::parseStageSuccess(const std::string& body) {
    const Reply reply(body);
    if (!reply) return;
    GameRecord& record = *GameRecord::getInstance();
    allowActivityRewards(reply);
    StageRecordManager::getInstance()->setTmpIsUnlockNextSection(reply.get("isUnlockSection", false));
    reply.read("reduceTime", record.m_DiscountChargeEntTime);
    if (reply.get("tp", "") == "teamRaid") reply.expect("ticketNum");
    takeTeamTickets(reply);
    takeGoldAndCopper(reply);
    reply.read("teamLevel", record.m_teamLevel).read("teamExp", record.m_teamExp);
    takeCharPropsAndPower(reply);
    logTovixRoleLevel();
    takeEnergy(reply, "energy");
    takeEnergyLeftTime(reply);
    takeEnterTimes(reply);
}

void JsonParser::parseTime(const std::string& body, std::int64_t& time) {
    const Reply reply(body);
    const JsonValue* member = reply ? JsonReader::find(reply.json(), "time") : nullptr;
    if (!member) return;
    constexpr std::uint64_t kLatest = 1'000'000'000'000'000;
    std::uint64_t seconds = 0;
    JsonReader::autoConvert(*member, seconds);
    if (seconds > 0 && seconds < kLatest) time = static_cast<std::int64_t>(seconds);
}

void JsonParser::parseNewGoldAndCopperData(const std::string& body) {
    if (const Reply reply(body); reply) takeGoldAndCopper(reply);
}

RewardSummary JsonParser::mergeReward(const JsonValue& value) {
    const ReplyObject reward(value);
    RewardSummary summary;
    mergeMoney(reward, summary);
    NoticeManager& notices = *NoticeManager::getInstance();
    notices.pauseDhammaNotice(true);
    mergeThings(reward, summary);
    notices.pauseDhammaNotice(false);
    if (reward.object("materialMap")) notices.updateDhammaNotice();
    GameRecord::getInstance()->save();
    mergeAllEntities(reward, summary);
    return summary;
}

RewardSummary JsonParser::parseRewardGet(const std::string& body) {
    const Reply reply(body);
    return reply ? mergeReward(reply.json()) : RewardSummary();
}

void JsonParser::parseNotifyInfoMap(const std::string& body) {
    using Notices = std::map<std::string, std::string>;
    GameRecord& record = *GameRecord::getInstance();
    for (const auto& [name, text] : Reply(body).get<Notices>("notifyInfoMap")) {
        const int number = JsonReader::toInt(text.c_str());
        if (name == "notify_newMail") {
            record.setWebserverNotifyInfo(name, text);
            processNotify(name, text);
        } else if (name == "chargeUserCount") {
            record.setServerUserChargeCount(std::max(number, record.getServerUserChargeCount()));
        } else if (name == "forbidChat") {
            record.setIsForbidChat(number != 0);
        } else if (name == "systemBroadcast") {
            parseSystemBroadcast(text);
        } else if (name == "canGetCarnivalReward") {
            record.setCanGetCarnivalReward(number != 0);
        }
    }
}

void JsonParser::parseSystemBroadcast(const std::string& text) {
    const Reply reply(text);
    if (reply) reply.read("dataMap", GameRecord::getInstance()->m_systemBroadcastDataMap, {});
}

void JsonParser::parseCheckNetTime(const JsonValue& value) {
    constexpr int kLongestWay = 5;
    const int askedAt = JsonReader::getInt(value, "local_time", -1);
    const int serverTime = JsonReader::getInt(value, "net_time", -1);
    if (askedAt <= 0 || serverTime <= 0 || now() - askedAt > kLongestWay) return;
    NetWorkTime::onInitDiffTime(true, serverTime);
}

}  // namespace Orvanta
