/*
 * Translates guild messages between the key-value form used in the chat and the
 * GuildControlMessage struct. kForms gives each command its short name and the key of its text,
 * the two member tables pair keys with fields, and both read and write go through these tables, so
 * the two directions keep the same keys. Join requests have a reader of their own, and read drops
 * a message as a whole when a needed key is missing.
 */
#include "features/guild/GuildControlMessage.h"

#include "core/base/FindRecord.h"
#include "core/text/onOneLine.h"

namespace Orvanta {

namespace {

using Command = GuildControlMessage::Command;

struct Form {
    Command command;
    const char* name;
    const char* textKey = nullptr;
};

// Each command needs a row here, because write uses the found row without a check.
constexpr Form kForms[] = {{Command::accepted, "a"},
                           {Command::left, "e"},
                           {Command::roleChanged, "r", "role"},
                           {Command::renamed, "name", "name"},
                           {Command::joinRequested, "j"}};

// The key "name" carries the member's id, while GuildMemberData::name travels as "nick_name".
constexpr std::pair<const char*, std::string GuildMemberData::*> kMemberTexts[] = {
    {"name", &GuildMemberData::id},
    {"role", &GuildMemberData::role},
    {"icon", &GuildMemberData::icon},
    {"nick_name", &GuildMemberData::name}};
constexpr std::pair<const char*, int GuildMemberData::*> kMemberNumbers[] = {
    {"level", &GuildMemberData::level},
    {"give", &GuildMemberData::give},
    {"money", &GuildMemberData::money},
    {"power", &GuildMemberData::power},
    {"donate:count", &GuildMemberData::donateCount},
    {"donate:time", &GuildMemberData::donateTime}};

// These answer whether the key was there.
bool take(const ValueMap& values, const char* key, std::string& out) {
    const Value* value = findRecord(values, key);
    // A missing key leaves the old value in place.
    if (value) out = value->asString();
    return value;
}

bool take(const ValueMap& values, const char* key, int& out) {
    const Value* value = findRecord(values, key);
    if (value) out = value->asInt();
    return value;
}

bool readMember(const ValueMap& data, GuildMemberData& member) {
    const auto isTaken = [&](const auto& field) { return take(data, field.first, member.*field.second); };
    // Stops at the first missing key, which leaves the member half filled; read then answers none.
    return std::ranges::all_of(kMemberTexts, isTaken) && std::ranges::all_of(kMemberNumbers, isTaken);
}

bool readRequest(const ValueMap& data, GuildRequestJoinData& request) {
    return take(data, "name", request.name) && take(data, "level", request.level) &&
           take(data, "power", request.power) && take(data, "msg", request.msg);
}

}  // namespace

std::optional<GuildControlMessage> GuildControlMessage::read(const ValueMap& values) {
    std::string name;
    take(values, "c", name);
    const auto form = std::ranges::find(kForms, name, &Form::name);
    if (form == std::end(kForms)) return std::nullopt;

    GuildControlMessage message{form->command, ""};
    const Value* data = findRecord(values, "data");
    // Gathers the result over all parts instead of returning early: a role change with "c" and
    // "ac" but without "role" ends as none.
    bool isWhole = take(values, "ac", message.account);
    if (form->textKey) isWhole &= take(values, form->textKey, message.text);
    if (form->command == Command::accepted) isWhole &= data && readMember(data->asMap(), message.member);
    if (form->command == Command::joinRequested)
        isWhole &= data && readRequest(data->asMap(), message.request);
    // Names arrive from another player's game, so they are limited here, before the message
    // reaches a list. A role in the text stays as it is, since it is compared as an identifier.
    message.member.name = onOneLine(message.member.name, kLongestPlayerName);
    if (message.command == Command::renamed) message.text = onOneLine(message.text, kLongestPlayerName);
    return isWhole ? std::optional(message) : std::nullopt;
}

ValueMap GuildControlMessage::write() const {
    const Form& form = *std::ranges::find(kForms, command, &Form::command);
    ValueMap values{{"c", form.name}, {"ac", account}};
    if (form.textKey) values[form.textKey] = text;
    if (command != Command::accepted) return values;
    for (const auto& [key, field] : kMemberTexts) values["data"][key] = member.*field;
    for (const auto& [key, field] : kMemberNumbers) values["data"][key] = member.*field;
    return values;
}

}  // namespace Orvanta
