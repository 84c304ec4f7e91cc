#include "app/platform/PlayerNames.h"
#include "features/guild/GuildDonateLogData.h"
#include "features/guild/GuildMemberData.h"
#include "features/guild/GuildMiniData.h"
#include "features/guild/GuildRequestJoinData.h"
#include "features/guild/HangupTaskData.h"
#include "record/json/DescribeRecord.h"

namespace Orvanta {

// The guild, its members and what they do for it.

template <>
RecordFields<GuildMiniData> describe() {
    return {
        {"name", &GuildMiniData::name},
        {"icon", &GuildMiniData::icon, "1"},
        {"master", &GuildMiniData::master},
        {"level", &GuildMiniData::level, 0},
        {"member_count", &GuildMiniData::member_count, 0},
        {"req", &GuildMiniData::req},
        {"money", &GuildMiniData::money, -1},
        {"chat_id", &GuildMiniData::chat_id},
    };
}

template <>
RecordFields<GuildRequestJoinData> describe() {
    return {
        {"name", &GuildRequestJoinData::name},           {"user_name", &GuildRequestJoinData::user_name},
        {"level", &GuildRequestJoinData::level, 0},      {"power", &GuildRequestJoinData::power, 0},
        {"icon", &GuildRequestJoinData::icon, headIcon}, {"msg", &GuildRequestJoinData::msg},
    };
}

template <>
RecordFields<GuildMemberData> describe() {
    return RecordFields<GuildMemberData>{
        {"name", &GuildMemberData::id, ""},
        {"level", &GuildMemberData::level, 1},
        {"give", &GuildMemberData::give, 0},
        {"money", &GuildMemberData::money, 0},
        {"power", &GuildMemberData::power, 500},
        {"donate:count", &GuildMemberData::donateCount, 3},
        {"donate:time", &GuildMemberData::donateTime, 0},
        {"role", &GuildMemberData::role, ""},
        {"icon", &GuildMemberData::icon, headIcon},
        {"nick_name", &GuildMemberData::name, &GuildMemberData::id},
    }
        .then([](const JsonValue&, GuildMemberData& member) { member.name = getNoname(member.name); });
}

template <>
RecordFields<GuildDonateLogData> describe() {
    return {
        {"name", &GuildDonateLogData::name, ""},
        {"is_gold", &GuildDonateLogData::is_gold, false},
        {"time", &GuildDonateLogData::time, 0},
    };
}

// One text with "," between its pieces, or an array.
static void textsOrArray(const JsonValue& object, const char* key, std::vector<std::string>& out) {
    splitText(object, key, out);
    JsonReader::getVectorOrList(object, key, out);
}

template <>
RecordFields<HangupTaskConfig> describe() {
    return {
        {"id", &HangupTaskConfig::id, ""},
        {"title", &HangupTaskConfig::title, ""},
        {"desc", &HangupTaskConfig::desc, ""},
        {"rewards", &HangupTaskConfig::rewards, textsOrArray},
        {"time_cost", &HangupTaskConfig::time_cost, 1440},
        {"need_count", &HangupTaskConfig::need_count, 3},
        {"need_set", &HangupTaskConfig::need_set, textsOrArray},
        {"weight", &HangupTaskConfig::weight, 1},
    };
}

template <>
RecordFields<HangupTaskData> describe() {
    return {
        {"status", &HangupTaskData::status, 0}, {"ent", &HangupTaskData::ent},
        {"id", &HangupTaskData::id, ""},        {"time", &HangupTaskData::time, 0},
        {"config", &HangupTaskData::config},
    };
}

}  // namespace Orvanta
