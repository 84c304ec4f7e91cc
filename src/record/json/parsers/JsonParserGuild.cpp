#include "app/platform/channels/PlayerNames.h"
#include "features/guild/GuildMgr.h"
#include "modes/pve/boss/PubBossMgr.h"
#include "record/GameRecord.h"
#include "record/json/JsonParser.h"
#include "record/json/parsers/ReplyParts.h"
#include "record/types/GuildMiniData.h"
#include "record/types/PubBossBoardData.h"
#include "record/types/RaidTeammateData.h"

namespace Orvanta {

namespace {

// The guild's own members come as numbers, or as texts that hold them.
int getStringIntValue(const JsonValue& value) {
    if (value.IsDouble()) return Value(value.GetDouble()).asInt();
    if (value.IsString()) return JsonReader::toInt(value.GetString());
    return value.IsInt() ? value.GetInt() : 0;
}

// What remains of a name behind its beginning; null when it begins in another way.
const char* restBehind(const std::string& name, const std::string& beginning) {
    return name.starts_with(beginning) ? name.c_str() + beginning.size() : nullptr;
}

void readMember(const ReplyObject& member, const std::string& id, const std::string& role) {
    GuildMemberData& data = GuildMgr::getInstance()->m_memberMap[id];
    data.id = id;
    data.role = role;
    data.name = getNoname(member.get("nick_name", id));
    data.icon = JsonReader::translateNetworkHeadIconToLocalIcon(member.get("icon", "0"));
    member.read("level", data.level, 0)
        .read("money", data.money, 0)
        .read("give", data.give, 0)
        .read("power", data.power, 0)
        .read("donate:count", data.donateCount, 0)
        .read("donate:time", data.donateTime, 0);
}

// A member is an object, or a text that holds one.
void addMember(const ReplyObject& guild, const JsonValue& value, const std::string& id) {
    const std::string role = guild.get(("r:" + id).c_str(), "");
    if (value.IsObject()) {
        readMember(ReplyObject(value), id, role);
    } else if (value.IsString()) {
        const Reply member(value.GetString());
        if (member && member.json().IsObject()) readMember(member, id, role);
    }
}

void readGuild(const ReplyObject& reply) {
    GuildMgr& guild = *GuildMgr::getInstance();
    GuildData& data = guild.m_guildData;
    const std::map<std::string, std::string*> texts{{"icon", &data.icon},     {"chat_id", &data.chat_id},
                                                    {"name", &data.name},     {"master", &data.master},
                                                    {"in_bbs", &data.in_bbs}, {"out_bbs", &data.out_bbs}};
    const std::map<std::string, int*> numbers{{"data_version", &data.data_version},
                                              {"exp", &data.exp},
                                              {"money", &data.money},
                                              {"shop_level", &data.shop_level},
                                              {"member_count", &data.member_count},
                                              {"level", &data.level},
                                              {"b:atk", &guild.m_buildingAdds[0]},
                                              {"b:def", &guild.m_buildingAdds[1]},
                                              {"b:hp", &guild.m_buildingAdds[2]},
                                              {"b:skill", &guild.m_buildingAdds[3]}};
    for (const auto& [key, value] : reply.json().GetObject()) {
        const std::string name = key.GetString();
        if (const auto text = texts.find(name); text != texts.end()) {
            JsonReader::autoConvert(value, *text->second);
        } else if (const auto number = numbers.find(name); number != numbers.end()) {
            *number->second = getStringIntValue(value);
        } else if (const char* memberId = restBehind(name, "m:")) {
            addMember(reply, value, memberId);
        } else if (const char* building = restBehind(name, "b:level:")) {
            guild.m_buildingMap[building] = {building, getStringIntValue(value)};
        }
    }
}

}  // namespace

void JsonParser::parseGuildMiniDataVec(const std::string& body, std::vector<GuildMiniData>& guilds) {
    Reply(body).readInto(guilds);
}

void JsonParser::parseGetGuildInfoResult(const std::string& body) {
    if (const Reply reply(body); reply) {
        parseGuildInfo(reply.json());
    } else {
        GuildMgr::getInstance()->emptyGuild();
    }
}

void JsonParser::parseGuildInfo(const JsonValue& value) {
    GuildMgr& guild = *GuildMgr::getInstance();
    guild.emptyGuild();
    const ReplyObject reply(value);
    reply.read("rank", guild.m_guildData.rank, 0).read("name", guild.m_guildData.name, "");
    const bool isInGuild = !guild.m_guildData.name.empty();
    guild.m_sentRequestCount = 0;
    reply.read("req_count", isInGuild ? guild.m_requestJoinCount : guild.m_sentRequestCount, 0);
    if (!isInGuild) return;
    reply.read("req", guild.m_requestJoinList);
    if (const ReplyObject data = reply.object("guild")) {
        readGuild(data);
    } else {
        guild.m_guildData.name.clear();
    }
    if (!guild.m_requestJoinList.empty()) {
        guild.m_requestJoinCount = static_cast<int>(guild.m_requestJoinList.size());
    }
}

void JsonParser::parseGuildMemberData(const std::string& body, GuildMemberData& member) {
    Reply(body).readInto(member);
}

void JsonParser::parseUpgradeBuildResult(const std::string& body, const std::string& building) {
    const Reply reply(body);
    if (!reply) return;
    GuildMgr& guild = *GuildMgr::getInstance();
    GuildBuildingData& data = guild.m_buildingMap[building];
    data.name = building;
    data.atk = -1;
    reply.read("level", data.level, 0)
        .read("atk", guild.m_buildingAdds[0], 0)
        .read("def", guild.m_buildingAdds[1], 0)
        .read("hp", guild.m_buildingAdds[2], 0)
        .read("skill", guild.m_buildingAdds[3], 0);
}

void JsonParser::parseGuildDonateResult(const std::string& body) {
    GuildData& guild = GuildMgr::getInstance()->m_guildData;
    Reply(body).read("exp", guild.exp).read("level", guild.level).read("money", guild.money);
}

void JsonParser::parseGetGuildDonateLogResult(const std::string& body) {
    Reply(body).readInto(GuildMgr::getInstance()->m_donateLog);
}

void JsonParser::parseHangupTaskResult(const std::string& body) {
    const Reply reply(body);
    GuildMgr& guild = *GuildMgr::getInstance();
    reply.read("refresh_time", guild.m_hangupRefreshTime, 0)
        .read("take_count", guild.m_hangupTakeCount, 0)
        .read("tasks", guild.m_hangupTasks, {});
    if (const ReplyObject rewards = reply.object("rewards_ret")) mergeReward(rewards.json());
}

void JsonParser::parseRaidTeammateData(const std::string& body, RaidTeammateData& teammate) {
    Reply(body).readInto(teammate);
}

void JsonParser::parseRaidStageNameMap(const std::string& body) {
    Reply(body).read("stageNameMap", GameRecord::getInstance()->m_raidStageNameMap);
}

void JsonParser::parseEnterTimesData(const std::string& body, int& curTimes, int& maxTimes,
                                     int& freeTeamTimes) {
    GameRecord& record = *GameRecord::getInstance();
    Reply(body)
        .read("curTimes", curTimes)
        .read("maxTimes", maxTimes)
        .read("freeTeamTimes", freeTeamTimes)
        .read("curJYStageResetTimes", record.m_SC_CurJYStageResetTimes)
        .read("maxJYStageResetTimes", record.m_SC_MaxJYStageResetTimes)
        .read("curCoinStageResetTimes", record.m_SC_CurCoinStageResetTimes)
        .read("maxCoinStageResetTimes", record.m_SC_MaxCoinStageResetTimes);
}

void JsonParser::parsePubBossStatusResult(int bossType, const std::string& body) {
    Reply(body).readInto(PubBossMgr::getInstance()->getStatusCache(bossType));
}

void JsonParser::parsePubBossRankeResult(const std::string& body, std::vector<PubBossBoardData>& rows) {
    Reply(body).readInto(rows);
}

void JsonParser::getGachaTimeInfo(const std::string& body, int& leftNormalFreeTime, int& leftRareFreeTime,
                                  int& leftRareFreeTime2, int& leftFreeTimes, int& maxFreeTimes,
                                  int& mustGetTimes, int& mustGetTimes2) {
    Reply(body)
        .read("leftNormalFreeTime", leftNormalFreeTime)
        .read("leftRareFreeTime", leftRareFreeTime)
        .read("leftRareFreeTime2", leftRareFreeTime2)
        .read("leftFreeTimes", leftFreeTimes)
        .read("maxFreeTimes", maxFreeTimes)
        .read("mustGetTimes", mustGetTimes)
        .read("mustGetTimes2", mustGetTimes2);
}

}  // namespace Orvanta
