// Guilds: finding and joining them, their members, donations and buildings.
#include "core/text/TextHelpers.h"
#include "testing/Townsfolk.h"
#include "testing/server/OtherPlayers.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/memberOf.h"
#include "testing/server/rules/CharacterRules.h"
#include "testing/server/rules/DailyCounter.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/ServerGuild.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {

namespace {

// Used twice, and the two must agree: listByPower is registered under it to supply the rows, and
// getRanking reads the board by it.
constexpr char kBoard[] = "totalGuildPower";
// Where the daily counter keeps its number in the player's record. describeMember reads the same
// key for other players.
constexpr char kDonationsKey[] = "curGuildDonateTimes";
// How many guilds a player may have open requests with at the same time.
constexpr int kMostRequests = 10;
// Makes what the functions below throw. Its text is the answer the game gets, so the wording is
// part of the protocol.
constexpr auto refusal = ServerGuild::refusal;

// Its limit is a parameter.
const DailyCounter kDonations(kDonationsKey, "maxGuildDonateTimes", 0);

// "id" means something different from request to request: a guild's name, a member's account or a
// building.
std::string getNamed(ServerCall& call) {
    return call.request["id"].asString();
}

bool hasAsked(const Value& guild, const std::string& account) {
    return memberOf(guild, "requests").asMap().contains(account);
}

// Requests are kept with the guilds and not with the player, so all guilds are searched. They are
// keyed by account, so each guild counts once at most.
int countOwnRequests(ServerCall& call) {
    return static_cast<int>(std::ranges::count_if(ServerGuild::getAll(call).asMap(), [&](const auto& guild) {
        return hasAsked(guild.second, call.account());
    }));
}

// Supplies the rows of the board. A guild is known by its name, so recordId and name are the same.
// The rows are not sorted here.
void listByPower(ServerCall& call) {
    ValueList rows;
    for (const std::string& name : ServerGuild::listNames(call)) {
        ServerGuild guild = ServerGuild::named(call, name);
        rows.push_back(ValueMap{{"recordId", name},
                                {"name", name},
                                {"iconId", guild["icon"]},
                                {"level", guild["level"]},
                                {"score", guild.getPower()}});
    }
    call.reply["data"] = rows;
}

// The guilds' names in the order of the board. Both searches and the own guild's rank build on it.
std::vector<std::string> getRanking(ServerCall& call) {
    std::vector<std::string> names;
    for (Value& row : getBoardRows(call, kBoard)) names.push_back(row["name"].asString());
    return names;
}

// Outsiders have no member list to look the master up in, so they are told his name.
Value describeForList(ServerCall& call, const std::string& name) {
    ServerGuild guild = ServerGuild::named(call, name);
    // The guild stores the master's account, so the name to show is fetched from that player's
    // record.
    Value data = ValueMap{{"master", call.playerOf(guild["master"].asString())["recordName"]},
                          {"member_count", static_cast<int>(guild.listMembers().size())},
                          {"req", guild["requests"].asMap().contains(call.account()) ? "1" : "0"}};
    for (const char* key : {"name", "icon", "level", "money", "chat_id"}) data[key] = guild[key];
    return data;
}

// The index counts from 0, and a negative one is taken as 0. With 12 guilds, index 10 and count 5
// give the last two; an index past the end gives an empty list.
void searchByRank(ServerCall& call) {
    const std::vector<std::string> names = getRanking(call);
    ValueList page;
    for (int place = std::max(0, call.request["index"].asInt());
         place < std::ssize(names) && std::ssize(page) < call.request["count"].asInt(); ++place)
        page.push_back(describeForList(call, names[place]));
    call.reply = page;
}

// Finds the text anywhere in the name, with upper and lower case kept apart. An empty text matches
// each guild, and the results stay in ranking order.
void searchByName(ServerCall& call) {
    ValueList found;
    for (const std::string& name : getRanking(call))
        if (name.find(getNamed(call)) != std::string::npos) found.push_back(describeForList(call, name));
    call.reply = found;
}

Value describeMember(ServerCall& call, ServerGuild& guild, const std::string& account) {
    Value& player = call.playerOf(account);
    // Three layers are joined: what is told of any player, the guild's data on the member, and the
    // fields below. They come last so that "name" ends up as the account.
    Value data = describePlayer(call, account);
    merge(data, guild.member(account));
    merge(data, ValueMap{{"name", account},
                         {"nick_name", player["recordName"]},
                         {"money", player["guildMoney"].asInt()},
                         {"donate:count", player[kDonationsKey]},
                         {"donate:time", player["guildDonateTime"].asInt()}});
    return data;
}

ValueList describeRequests(ServerCall& call, ServerGuild& guild) {
    const ValueMap& waiting = guild["requests"].asMap();
    ValueList requests;
    // The copy into a std::map sorts the requests by account, so their order does not depend on
    // how the guild keeps them.
    for (const auto& [account, message] : std::map(waiting.begin(), waiting.end())) {
        Value request = describePlayer(call, account);
        // user_name takes the player's shown name out of "name" before the merge puts the account
        // there.
        merge(request, ValueMap{{"name", account}, {"user_name", request["name"]}, {"msg", message}});
        requests.push_back(request);
    }
    return requests;
}

// The game gets one flat map. Prefixes tell the entries apart: "m:" for a member, "r:" for his
// role, "b:level:" for a building's level and "b:" for the sum of an attribute.
Value describeGuild(ServerCall& call, ServerGuild& guild) {
    Value data = ValueMap{{"member_count", static_cast<int>(guild.listMembers().size())},
                          {"shop_level", guild["level"]}};
    for (const char* key :
         {"name", "icon", "chat_id", "master", "level", "exp", "money", "in_bbs", "out_bbs"})
        data[key] = guild[key];
    for (const std::string& account : guild.listMembers()) {
        data["m:" + account] = describeMember(call, guild, account);
        data["r:" + account] = guild.getRole(account);
    }
    for (const auto& [building, level] : guild["buildings"].asMap()) data["b:level:" + building] = level;
    // Kept in a local so that the map outlives the loop; a temporary in the loop's head could be
    // gone before the first step.
    const Value adds = guild.getBuildingAdds();
    for (const auto& [attribute, sum] : adds.asMap()) data["b:" + attribute] = sum;
    return data;
}

void tellOwnGuild(ServerCall& call) {
    if (!ServerGuild::isInGuild(call, call.account())) {
        // An empty name tells the game that the player has no guild. req_count is here the number
        // of his own requests, while for a member it is the number waiting at the guild.
        call.reply = ValueMap{{"name", ""}, {"req_count", countOwnRequests(call)}};
        return;
    }
    ServerGuild guild = ServerGuild::ofCaller(call);
    const ValueList requests = describeRequests(call, guild);
    call.reply = ValueMap{{"name", guild.getName()},
                          {"rank", isInVector(getRanking(call), guild.getName())},
                          {"req", requests},
                          {"req_count", static_cast<int>(requests.size())},
                          {"guild", describeGuild(call, guild)}};
}

void createGuild(ServerCall& call) {
    constexpr std::size_t kFirstApplicants = 3;
    const std::string name = getNamed(call);
    const int price = ServerTables::getParameter("guildCreateCost_a", 1);
    if (name.empty()) throw refusal("name is too short");
    if (ServerGuild::isInGuild(call, call.account())) throw refusal("in guild");
    // The name is the guild's key, so a second guild of that name would take the place of the
    // first.
    if (ServerGuild::getAll(call).asMap().contains(name)) throw refusal("id_guild_name_taken");
    if (call.player()["gold"].asInt() < price) throw refusal("not enough gold");
    // All refusals are behind this point, so nobody pays for a guild that is not founded.
    add(call.player()["gold"], -price);
    ServerGuild guild = ServerGuild::found(call, name, call.request["icon"].asString(), call.account());
    // Gives a new guild up to three requests from townsfolk without a guild, so its master has
    // someone to accept. The size is checked each time because the loop itself adds to it.
    for (const Townsperson& person : kTownsfolk) {
        if (!ServerGuild::isInGuild(call, person.account) &&
            guild["requests"].asMap().size() < kFirstApplicants)
            guild["requests"][person.account] = "";
    }
}

void askToJoin(ServerCall& call) {
    ServerGuild guild = ServerGuild::named(call, getNamed(call));
    if (ServerGuild::isInGuild(call, call.account())) throw refusal("in guild");
    if (guild.isFull()) throw refusal("id_guild_full");
    if (guild["requests"].asMap().contains(call.account())) throw refusal("id_guild_asked_already");
    if (countOwnRequests(call) >= kMostRequests) throw refusal("max request join count");
    guild["requests"][call.account()] = call.request["msg"].asString();
    // The request is recorded first, and a guild that takes everyone then accepts it through the
    // same function as an approval by a member.
    if (guild["acceptsAll"].asBool()) guild.accept(call.account());
}

// Shared by accepting and turning down: the caller needs the "join" permission, and the account
// named must really have asked.
ServerGuild findAskedGuild(ServerCall& call) {
    ServerGuild guild = ServerGuild::ofCaller(call);
    guild.requirePermission("join");
    if (!guild["requests"].asMap().contains(getNamed(call))) throw refusal("id_guild_no_request");
    return guild;
}

void accept(ServerCall& call) {
    ServerGuild guild = findAskedGuild(call);
    guild.accept(getNamed(call));
    // Described after the acceptance, so that the data of the new member are there to tell.
    call.reply = describeMember(call, guild, getNamed(call));
}

// A smaller key is a higher rank.
void requireRankAbove(ServerCall& call, ServerGuild& guild, const std::string& role) {
    // Roles compare as text. "r2" may act on "r3", while "r3" on "r3" is refused, so equals cannot
    // act on each other and nobody on himself.
    if (guild.getRole(call.account()) >= role) throw refusal("permission denied");
}

void kick(ServerCall& call) {
    ServerGuild guild = ServerGuild::ofCaller(call);
    // Only the rank decides here; no separate permission is asked for. The comparison also keeps a
    // member from kicking himself.
    requireRankAbove(call, guild, guild.getRole(getNamed(call)));
    guild.writeTo(getNamed(call), "You are no longer in the guild " + guild.getName() + ".");
    guild.dismiss(getNamed(call));
}

// Tells whether one more member may take the role, by the limits in the row of the guild's level.
bool hasRoomFor(ServerGuild& guild, const std::string& role) {
    const auto holders = std::ranges::count_if(
        guild.listMembers(), [&](const std::string& account) { return guild.getRole(account) == role; });
    // The limits are a list such as "r2:2,r3:5". For "r2" the number is read from the third
    // character on, giving 2, so there is room while fewer than two members hold the role.
    for (const std::string& limit : splitToStringVector(guild.getLevelRow()["role_limit"].asString(), ","))
        if (limit.starts_with(role + ":")) return holders < std::atoi(limit.c_str() + role.size() + 1);
    // A role without a limit has room only if it is "r4"; any other unlisted text is turned away.
    return role == "r4";
}

void changeRole(ServerCall& call) {
    ServerGuild guild = ServerGuild::ofCaller(call);
    const std::string role = call.request["role"].asString();
    guild.requirePermission("role");
    // The smaller key is the higher of the new and the present role, so the caller must stand
    // above both. An "r2" may raise an "r4" to "r3", but not to "r2".
    requireRankAbove(call, guild, std::min(role, guild.getRole(getNamed(call))));
    if (!hasRoomFor(guild, role)) throw refusal("id_guild_role_full");
    guild.member(getNamed(call))["role"] = role;
}

void transfer(ServerCall& call) {
    ServerGuild guild = ServerGuild::ofCaller(call);
    const std::string heir = call.request["newMaster"].asString();
    // Asks for the master himself and not for a permission, so no other role can hand the guild
    // on.
    if (guild["master"].asString() != call.account()) throw refusal("permission denied");
    guild.passTo(heir);
}

void changeBulletin(ServerCall& call) {
    ServerGuild guild = ServerGuild::ofCaller(call);
    guild.requirePermission("bbs");
    // Any number but 0 in is_out picks the bulletin for outsiders; otherwise the members' one is
    // replaced.
    guild[call.request["is_out"].asInt() ? "out_bbs" : "in_bbs"] = call.request["bbs"].asString();
}

void leave(ServerCall& call) {
    ServerGuild guild = ServerGuild::ofCaller(call);
    // The master can leave only as the last member. While there are others, he has to transfer the
    // guild first.
    if (guild["master"].asString() == call.account() && guild.listMembers().size() > 1)
        throw refusal("id_guild_master_stays");
    guild.dismiss(call.account());
}

// The newest line goes to the front, so the cut at the end drops the oldest.
void logDonation(ServerCall& call, ServerGuild& guild, bool isGold) {
    constexpr std::size_t kKeptLines = 20;
    ValueList log = guild["log"].asList();
    log.insert(log.begin(),
               ValueMap{{"name", call.player()["recordName"]}, {"is_gold", isGold}, {"time", serverTime()}});
    // Without the minimum, resize would fill a short log up to twenty lines with empty entries.
    log.resize(std::min(log.size(), kKeptLines));
    guild["log"] = log;
}

// The contribution is also the guild's experience and money.
void donate(ServerCall& call) {
    ServerGuild guild = ServerGuild::ofCaller(call);
    const bool isGold = call.request["type"].asInt() == 1;
    // The parameter's name is put together from coin and letter, as in "guild_donate_g_x". x is
    // the price, y what the donor gets as guildMoney, and z what counts for the guild.
    const auto amount = [isGold](const char* letter) {
        return ServerTables::getParameter(
            std::string(isGold ? "guild_donate_g_" : "guild_donate_c_") + letter, 1);
    };
    Value& purse = call.player()[isGold ? "gold" : "copper"];
    if (kDonations.getCount(call) >= ServerTables::getParameter("guild_donate_times", 1))
        throw refusal("max count");
    // The limit and the purse are both checked before the donation is counted, so a refused one
    // uses up no attempt.
    if (purse.asInt() < amount("x")) throw refusal(isGold ? "not enough gold" : "id_guild_no_copper");
    kDonations.count(call);
    add(purse, -amount("x"));
    add(call.player()["guildMoney"], amount("y"));
    call.player()["guildDonateTime"] = serverTime();
    // The member's "give" keeps his own total of contributions, apart from the guildMoney he can
    // hold in his record.
    add(guild.member(call.account())["give"], amount("z"));
    add(guild["money"], amount("z"));
    guild.addExperience(amount("z"));
    logDonation(call, guild, isGold);
    // Read after addExperience, as the new experience can change the guild's level too.
    for (const char* key : {"exp", "level", "money"}) call.reply[key] = guild[key];
}

void upgradeBuilding(ServerCall& call) {
    ServerGuild guild = ServerGuild::ofCaller(call);
    guild.requirePermission("build");
    guild.upgrade(getNamed(call));
    // This assignment replaces the whole reply, so the level and the properties must be added
    // after it.
    call.reply = guild.getBuildingAdds();
    call.reply["level"] = guild.getBuildingLevel(getNamed(call));
    // The buildings add to attributes, so the properties are told anew after the upgrade.
    tellAllProperties(call);
}

// The key of the board is built from kBoard, so it cannot drift from the name that getRanking asks
// for.
const ServerFunctions kFunctions{
    {"getMyGuildInfo", tellOwnGuild},
    {"searchGuildByRankRange", searchByRank},
    {"searchGuildById", searchByName},
    {std::string("board ") + kBoard, listByPower},
    {"createGuild", createGuild},
    {"requestJoinGuild", askToJoin},
    {"addGuildMember", accept},
    {"rejectJoinGuild", [](ServerCall& call) { findAskedGuild(call).turnDown(getNamed(call)); }},
    {"kickGuildMember", kick},
    {"changeGuildRole", changeRole},
    {"transferGuild", transfer},
    {"changeGuildBBS", changeBulletin},
    {"exitGuild", leave},
    {"guildDonate", donate},
    {"getGuildDonateLog", [](ServerCall& call) { call.reply = ServerGuild::ofCaller(call)["log"].asList(); }},
    {"upgradeGuildBuildLevel", upgradeBuilding},
};

}  // namespace

}  // namespace Orvanta
