/*
 * Keeps the guilds of the game server in the shared data under "guilds", keyed by name. A
 * `ServerGuild` only refers to its entry there, so changes take effect at once and the object
 * mustn't outlive the entry. Callers get one from `named`, `ofCaller` or `found`, which go through
 * `getAll`, and that creates the first guilds on demand. The members' records carry copies of the
 * guild's name, chat and building sums, which `admit`, `dismiss` and `upgrade` keep in step.
 */
#include "testing/server/rules/ServerGuild.h"

#include "core/base/FindRecord.h"
#include "core/text/TextHelpers.h"
#include "testing/server/OtherPlayers.h"
#include "testing/server/PropertySource.h"
#include "testing/server/ServerTables.h"
#include "testing/server/memberOf.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {

namespace {

constexpr char kLevelsFile[] = "data/guild/guild_level_property.json";
constexpr const char* kAttributes[] = {"atk", "def", "hp", "skill"};

// The function sees the player's record but no call, so it can't look up the guild. It depends on
// the copy in "guildAdds" being current.
const PropertySource kBuildings([](const Value& player, const Value&) {
    return PropertySource::read(memberOf(player, "guildAdds"));
});

}  // namespace

Value& ServerGuild::getAll(ServerCall& call) {
    if (call.shared()["guilds"].isNone()) settle(call);
    return call.shared()["guilds"];
}

std::set<std::string> ServerGuild::listNames(ServerCall& call) {
    std::set<std::string> names;
    for (const auto& [name, guild] : getAll(call).asMap()) names.insert(name);
    return names;
}

void ServerGuild::settle(ServerCall& call) {
    // The empty map has to come first: `found` calls `getAll`, which would start settling again
    // without end if "guilds" were still none.
    call.shared()["guilds"] = ValueMap();
    for (Value& row : readOwnRows("guilds")) {
        ServerGuild guild =
            found(call, row["name"].asString(), row["icon"].asString(), row["master"].asString());
        for (const auto& [account, role] : row["members"].asMap()) guild.admit(account, role.asString());
        // `found` has written defaults for some of these keys, so the row's values must come after
        // it.
        for (const char* key : {"money", "in_bbs", "acceptsAll"}) guild[key] = row[key];
    }
}

bool ServerGuild::isInGuild(ServerCall& call, const std::string& account) {
    // A guild's id is its name. An id left over from a guild that is gone counts as no guild.
    return getAll(call).asMap().contains(call.playerOf(account)["guildId"].asString());
}

ServerGuild ServerGuild::named(ServerCall& call, const std::string& name) {
    // Checked first, because [] would add an empty guild under an unknown name.
    if (!getAll(call).asMap().contains(name)) throw refusal("id_havent_find_guild");
    return {call, getAll(call)[name]};
}

ServerGuild ServerGuild::ofCaller(ServerCall& call) {
    if (!isInGuild(call, call.account())) throw refusal("id_not_join_guild");
    return named(call, call.player()["guildId"].asString());
}

int ServerGuild::getLevelOfCaller(ServerCall& call) {
    return isInGuild(call, call.account()) ? ofCaller(call)["level"].asInt() : 0;
}

ServerGuild ServerGuild::found(ServerCall& call, const std::string& name, const std::string& icon,
                               const std::string& master) {
    Value& data = getAll(call)[name];
    add(call.shared()["guildSn"], 1);
    data = ValueMap{{"name", name},     {"icon", icon},
                    {"master", master}, {"chat_id", "guild" + call.shared()["guildSn"].asString()},
                    {"level", 0},       {"exp", 0},
                    {"money", 0},       {"in_bbs", ""},
                    {"out_bbs", ""}};
    ServerGuild guild(call, data);
    guild.admit(master, "r1");
    return guild;
}

Value ServerGuild::getLevelRow() {
    return ServerTables::findRow(kLevelsFile, "level", m_data["level"].asString());
}

// A level's "total_exp" leads to the next one.
void ServerGuild::addExperience(int experience) {
    // Levels start at 0, so the top one is the number of rows less one. "exp" is compared as a
    // running total and isn't spent: with three rows, of which the first two have "total_exp" 100
    // and 300, 350 experience lifts a new guild to level 1 and then to 2, where the loop ends.
    const int top = static_cast<int>(readRows(kLevelsFile).size()) - 1;
    add(m_data["exp"], experience);
    while (m_data["level"].asInt() < top && m_data["exp"].asInt() >= getLevelRow()["total_exp"].asInt())
        add(m_data["level"], 1);
}

int ServerGuild::getPower() {
    Value power = 0;
    for (const std::string& account : listMembers()) add(power, getTeamPower(m_call.playerOf(account)));
    return power.asInt();
}

std::vector<std::string> ServerGuild::listMembers() {
    std::vector<std::string> accounts;
    for (const auto& [account, member] : m_data["members"].asMap()) accounts.push_back(account);
    std::ranges::sort(accounts);
    return accounts;
}

Value& ServerGuild::member(const std::string& account) {
    if (!m_data["members"].asMap().contains(account)) throw refusal("id_guild_no_member");
    return m_data["members"][account];
}

bool ServerGuild::isFull() {
    return std::ssize(listMembers()) >= getLevelRow()["member_count"].asInt();
}

void ServerGuild::admit(const std::string& account, const std::string& role) {
    Value& all = getAll(m_call);
    for (const auto& [name, guild] : all.asMap()) eraseMember(all[name]["requests"], account);
    m_data["members"][account] = ValueMap{{"role", role}, {"give", 0}};
    merge(m_call.playerOf(account),
          ValueMap{
              {"guildId", getName()}, {"guildChatId", m_data["chat_id"]}, {"guildAdds", getBuildingAdds()}});
}

void ServerGuild::accept(const std::string& account) {
    // `admit` doesn't look for room itself, so whoever calls it directly has to check when the
    // limit matters.
    if (isFull()) throw refusal("id_guild_full");
    admit(account, "r4");
    writeTo(account, "The guild " + getName() + " has accepted you.");
}

void ServerGuild::turnDown(const std::string& account) {
    eraseMember(m_data["requests"], account);
    writeTo(account, "The guild " + getName() + " has no place for you.");
}

void ServerGuild::passTo(const std::string& heir) {
    // The order matters when the heir is the present master: the next line then restores "r1".
    member(m_data["master"].asString())["role"] = "r4";
    member(heir)["role"] = "r1";
    m_data["master"] = heir;
}

void ServerGuild::dismiss(const std::string& account) {
    for (const char* key : {"guildId", "guildChatId", "guildAdds"})
        eraseMember(m_call.playerOf(account), key);
    eraseMember(m_data["members"], account);
    // `getName` returns a copy, so the key outlasts the entry that it names. Once the last member
    // has left, `m_data` refers to an erased entry and this object must not be used again.
    if (listMembers().empty()) eraseMember(getAll(m_call), getName());
}

void ServerGuild::requirePermission(const std::string& permission) {
    // A caller who isn't a member of this guild is refused by `getRole` already, with
    // "id_guild_no_member".
    Value role =
        ServerTables::findRow("data/guild/guild_default_permissions.json", "role", getRole(m_call.account()));
    if (!splitToStringSet(role["permissions"].asString(), ",").contains(permission))
        throw refusal("permission denied");
}

std::set<std::string> ServerGuild::listBuildings() {
    return splitToStringSet(getLevelRow()["all_build"].asString(), ",");
}

int ServerGuild::getBuildingLevel(const std::string& building) {
    return memberOf(m_data["buildings"], building).asInt();
}

Value ServerGuild::findBuildingRow(const std::string& building, int level) {
    ValueList rows = readRows("data/guild/guild_build.json");
    // What remains keeps the file's order, and the level is the position in it, so the order of a
    // building's rows matters. With three rows, levels 0 to 2 have a row and level 3 gives none.
    std::erase_if(rows, [&](const Value& row) { return memberOf(row, "build").asString() != building; });
    const Value* row = findRecordAt(rows, level);
    return row ? *row : Value();
}

void ServerGuild::upgrade(const std::string& building) {
    const int level = getBuildingLevel(building);
    // The row of the present level holds the price of leaving it. The checks all come before the
    // payment, so a refusal changes neither money nor level. With 700 coins and a "cost" of 500 at
    // level 2, 200 coins remain and the building is at level 3.
    const int price = findBuildingRow(building, level)["cost"].asInt();
    if (!listBuildings().contains(building)) throw refusal("id_gd_not_enough_lev");
    if (findBuildingRow(building, level + 1).isNone()) throw refusal("id_guild_building_top");
    if (m_data["money"].asInt() < price) throw refusal("Not enough guild coin");
    add(m_data["money"], -price);
    m_data["buildings"][building] = level + 1;
    shareBuildingAdds();
}

Value ServerGuild::getBuildingAdds() {
    Value sum;
    // A guild without buildings thus gives four zeros instead of an empty value.
    for (const char* key : kAttributes) sum[key] = 0;
    for (const auto& [building, level] : m_data["buildings"].asMap()) {
        Value row = findBuildingRow(building, level.asInt());
        for (const char* key : kAttributes) add(sum[key], row[key].asInt());
    }
    return sum;
}

void ServerGuild::shareBuildingAdds() {
    const Value adds = getBuildingAdds();
    // Each member has an own copy, so this must run after every change of the buildings.
    for (const std::string& account : listMembers()) m_call.playerOf(account)["guildAdds"] = adds;
}

void ServerGuild::writeTo(const std::string& account, const std::string& text) {
    sendMail(m_call.playerOf(account), {"Your guild", text, getName()});
}

}  // namespace Orvanta
