/*
 * Describes guilds, members, join requests, donations, hangup tasks and the level, role and
 * building tables of a guild. Several members may arrive either as one text or as a JSON
 * container, and the readers textsOrArray, textSet and roleLimits accept both forms. A member's
 * shown name takes an extra step: it falls back to the id and then goes through getNoname.
 */
#include "app/platform/channels/PlayerNames.h"
#include "core/text/TextHelpers.h"
#include "record/json/DescribeRecord.h"
#include "record/types/GuildDonateLogData.h"
#include "record/types/GuildMemberData.h"
#include "record/types/GuildMiniData.h"
#include "record/types/GuildNodeConfigs.h"
#include "record/types/GuildRequestJoinData.h"
#include "record/types/HangupTaskData.h"

namespace Orvanta {

// The guild, its members and what they do for it.

template <>
RecordFields<GuildMiniData> describe() {
    // money falls back to -1, so a guild whose money wasn't sent can be told from one that has 0.
    // The other numbers fall back to 0 and don't allow that distinction.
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

// The JSON key name fills the id, and nick_name fills the name. With a name of "u7" and no
// nick_name, both id and name become "u7" before getNoname turns the latter into the text to show.
// Look members up by id, as the name may have been changed by that step. Note the defaults that
// aren't 0: level 1, power 500 and donateCount 3.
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
    // Both readers run on the same key without a check of its kind. This relies on the second one
    // leaving the pieces alone when the member is a text; with an array it supplies the entries.
    splitText(object, key, out);
    JsonReader::getVectorOrList(object, key, out);
}

// A task that doesn't give its terms still gets usable ones: a time_cost of 1440, a need_count of
// 3 and a weight of 1.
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

static void textSet(const JsonValue& object, const char* key, std::set<std::string>& out) {
    const JsonValue* member = JsonReader::find(object, key);
    // GetString may be called only on a string, so the kind is tested first. As the result is a
    // set, "a,b,a" gives just a and b, in sorted order and not in that of the text.
    if (member && member->IsString()) out = splitToStringSet(member->GetString(), ",");
    // Runs for either kind of member, and supplies the entries when the JSON holds a list.
    JsonReader::getSetList(object, key, out);
}

// "r1:1,r2:3", or an object of counts.
static void roleLimits(const JsonValue& object, const char* key, std::map<std::string, int>& out) {
    const JsonValue* member = JsonReader::find(object, key);
    // Whatever isn't a text, a missing member included, is left to the reader for objects. From
    // here on the member is known to be a string.
    if (!member || !member->IsString()) return JsonReader::getStringKeyValueMap(object, key, out);
    for (const std::string& piece : splitToStringVector(member->GetString(), ",")) {
        const std::size_t colon = piece.find(':');
        // A piece without a colon, or with nothing after it, is skipped: "r1:1,r2,r3:" sets only
        // r1. The second test keeps an empty count from being entered as a limit.
        if (colon == std::string::npos || colon + 1 == piece.size()) continue;
        // Writes into the map without clearing it, so roles that the text doesn't name keep their
        // entries. If a role comes twice, as in "r1:1,r1:4", the later limit of 4 stays.
        out[piece.substr(0, colon)] = JsonReader::toInt(piece.c_str() + colon + 1);
    }
}

// total_exp falls back to 999999 and not to 0, so a level without the number isn't reached with no
// experience at all.
template <>
RecordFields<GuildLevelNodeConfig> describe() {
    return {
        {"total_exp", &GuildLevelNodeConfig::total_exp, 999999},
        {"level", &GuildLevelNodeConfig::level, 0},
        {"member_count", &GuildLevelNodeConfig::member_count, 0},
        {"permissions", &GuildLevelNodeConfig::permissions, textSet},
        {"all_build", &GuildLevelNodeConfig::all_build, textSet},
        {"role_limit", &GuildLevelNodeConfig::role_limit, roleLimits},
    };
}

// permissions uses the same reader as the level table, so both accept a text or a list and can be
// compared as sets.
template <>
RecordFields<GuildRoleNodeConfig> describe() {
    return {
        {"role", &GuildRoleNodeConfig::role, ""},
        {"role_name", &GuildRoleNodeConfig::role_name, ""},
        {"permissions", &GuildRoleNodeConfig::permissions, textSet},
        {"fortInspireTimes", &GuildRoleNodeConfig::fortInspireTimes, 0},
    };
}

// A missing cost reads as 999999, so an incomplete entry doesn't look free, while its bonuses fall
// back to 0.
template <>
RecordFields<NwGuildBuildLevelNodeData> describe() {
    return {
        {"build", &NwGuildBuildLevelNodeData::build, ""}, {"cost", &NwGuildBuildLevelNodeData::cost, 999999},
        {"atk", &NwGuildBuildLevelNodeData::atk, 0},      {"def", &NwGuildBuildLevelNodeData::def, 0},
        {"hp", &NwGuildBuildLevelNodeData::hp, 0},        {"skill", &NwGuildBuildLevelNodeData::skill, 0},
    };
}

}  // namespace Orvanta
