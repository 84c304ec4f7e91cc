// Friends, and the energy that they give each other.
#include "testing/server/OtherPlayers.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {
namespace {

// addFriend compares this with the longer of the two lists, so one full list on either side is
// enough to prevent a friendship: with 12 friends here and 30 there, the call is refused.
constexpr std::size_t kMostFriends = 30;
constexpr int kEnergyPerGift = 2;

// Each refusal made here carries the same return code, so the text key alone tells the reasons
// apart.
Refusal refusal(const char* textKey) {
    return {ReturnCodes::RET_NOT_OK, textKey};
}

// Day marks are never reset. A mark from an earlier day just stops matching the player's
// "countedDay", which makes giving and collecting possible again.
bool isToday(ServerCall& call, const Value& day) {
    return day == call.player()["countedDay"];
}

bool isFriend(ServerCall& call, const std::string& account) {
    return call.player()["friends"].asMap().contains(account);
}

// The names are copied out, so callers loop over a list of their own while they work on the
// player's data.
std::vector<std::string> listFriends(ServerCall& call) {
    std::vector<std::string> accounts;
    for (const auto& [account, bond] : call.player()["friends"].asMap()) accounts.push_back(account);
    return accounts;
}

// Throws before its callers have changed anything, so a call that names a stranger has no effect.
std::string getNamedFriend(ServerCall& call) {
    const std::string account = call.request["to_ac"].asString();
    if (!isFriend(call, account)) throw refusal("friend not exists");
    return account;
}

// Kept apart from the friendship, so that parting and meeting again gives nothing twice.
Value& giftsWith(Value& player, const std::string& account) {
    // Each side has its own record of the other. "given" and "collected" are the days on which
    // this player last did so, and "waiting" is what the other has sent. A gift from A to B
    // therefore sets "given" in A's record of B and raises "waiting" in B's record of A.
    return player["friendGifts"][account];
}

bool hasGiven(ServerCall& call, const std::string& account) {
    return isToday(call, giftsWith(call.player(), account)["given"]);
}

bool hasCollected(ServerCall& call, const std::string& account) {
    return isToday(call, giftsWith(call.player(), account)["collected"]);
}

// What others give waits until it is collected, from each of them once a day; the townsfolk give every day.
int getWaitingEnergy(ServerCall& call, const std::string& account) {
    // This check comes first, so townsfolk too give only once a day, and a gift that arrives after
    // today's collection stays in "waiting" until another day.
    if (hasCollected(call, account)) return 0;
    if (call.playerOf(account)["isTownsperson"].asBool()) return kEnergyPerGift;
    return giftsWith(call.player(), account)["waiting"].asInt();
}

// Counts today's marks in all gift records, those of former friends included, so parting from a
// friend doesn't win back a collection. With a limit of 10, nine marks allow one more and ten
// allow none.
bool mayCollect(ServerCall& call) {
    int times = 0;
    for (auto [account, gifts] : call.player()["friendGifts"].asMap())
        times += isToday(call, gifts["collected"]);
    return times < ServerTables::getParameter("maxFriendEnergyGetTimes", 10);
}

ValueMap describeFriend(ServerCall& call, const std::string& account) {
    ValueMap data = describePlayer(call, account);
    data["req_time"] = call.player()["friends"][account]["req_time"].asInt();
    data["gift"] = hasGiven(call, account) ? "g" : "0";
    data["get"] = hasCollected(call, account) ? "G" : "0";
    // "G" means collected today, "g" ready to collect, and "0" neither. A "G" can't be overwritten
    // here, because getWaitingEnergy is 0 after a collection. Once the daily limit is reached,
    // energy that still waits is shown as "0".
    if (getWaitingEnergy(call, account) > 0 && mayCollect(call)) data["get"] = "g";
    return data;
}

void tellFriends(ServerCall& call) {
    // Set before the loop, so that a player without friends is sent an empty map.
    call.reply["data"] = ValueMap();
    for (const std::string& account : listFriends(call))
        call.reply["data"][account] = describeFriend(call, account);
}

void suggestFriends(ServerCall& call) {
    constexpr std::size_t kMostSuggestions = 12;
    call.reply["data"] = ValueMap();
    for (const std::string& account : call.listPlayers())
        if (account != call.account() && !isFriend(call, account) &&
            call.reply["data"].asMap().size() < kMostSuggestions)
            call.reply["data"][account] = describePlayer(call, account);
}

// The friendship holds for both at once, without the other's consent. All refusals come before the
// first write, so a refused call leaves both lists as they were.
void addFriend(ServerCall& call) {
    const std::string account = call.request["to_ac"].asString();
    if (!call.listPlayers().contains(account)) throw refusal("id_friend_unknown");
    if (account == call.account()) throw refusal("id_friend_oneself");
    if (isFriend(call, account)) throw refusal("friend exists");
    Value& own = call.player()["friends"];
    Value& others = call.playerOf(account)["friends"];
    if (std::max(own.asMap().size(), others.asMap().size()) >= kMostFriends)
        throw refusal("id_friend_list_full");
    // The side that asks gets 0 and the side that was added gets the current time. describeFriend
    // passes these on.
    own[account]["req_time"] = 0;
    others[call.account()]["req_time"] = static_cast<int>(now());
    call.reply["data"] = describeFriend(call, account);
}

// Both lists must lose their entry, or the friendship would live on for one side. The gift records
// stay.
void deleteFriend(ServerCall& call) {
    const std::string account = getNamedFriend(call);
    eraseMember(call.player()["friends"], account);
    eraseMember(call.playerOf(account)["friends"], call.account());
}

// Doesn't check whether today's gift was given already; callers must ask hasGiven first, or the
// energy would be added twice.
void give(ServerCall& call, const std::string& account) {
    giftsWith(call.player(), account)["given"] = Value(call.player()["countedDay"]);
    // Gifts add up while they aren't collected: after three days of giving, 6 wait and are
    // collected together, as one of the day's collections.
    add(giftsWith(call.playerOf(account), call.account())["waiting"], kEnergyPerGift);
}

void giveToOne(ServerCall& call) {
    const std::string account = getNamedFriend(call);
    if (hasGiven(call, account)) throw refusal("can't gift");
    give(call, account);
}

// Skips those who have had today's gift instead of refusing, so a second call on the same day
// changes nothing.
void giveToAll(ServerCall& call) {
    for (const std::string& account : listFriends(call))
        if (!hasGiven(call, account)) give(call, account);
}

void collect(ServerCall& call, const std::string& account) {
    Value& player = call.player();
    // Must be read before the record is marked, since getWaitingEnergy returns 0 from then on.
    const int energy = getWaitingEnergy(call, account);
    merge(giftsWith(player, account), ValueMap{{"collected", player["countedDay"]}, {"waiting", 0}});
    refreshEnergy(player);
    add(player["energy"], energy);
    // Added up, while "curEnergy" is overwritten: when collectFromAll collects 2 from each of
    // three friends, "claimEnergy" ends at 6 and "curEnergy" at the last total.
    add(call.reply["claimEnergy"], energy);
    call.reply["curEnergy"] = player["energy"];
}

void collectFromOne(ServerCall& call) {
    const std::string account = getNamedFriend(call);
    if (getWaitingEnergy(call, account) == 0) throw refusal("can't get");
    if (!mayCollect(call)) throw refusal("id_friend_energy_limit");
    collect(call, account);
}

void collectFromAll(ServerCall& call) {
    if (!mayCollect(call)) throw refusal("id_friend_energy_limit");
    ValueList givers;
    for (const std::string& account : listFriends(call)) {
        // The limit is asked again for each friend, because every collection uses up one. With 8
        // of 10 used and five friends waiting, two are collected from, and only those two appear
        // in "ids".
        if (getWaitingEnergy(call, account) == 0 || !mayCollect(call)) continue;
        collect(call, account);
        givers.emplace_back(account);
    }
    call.reply["ids"] = givers;
}

const ServerFunctions kFunctions{
    {"getFriends", tellFriends},
    {"getSuggestFriends", suggestFriends},
    {"addFriend", addFriend},
    {"delFriend", deleteFriend},
    {"giftFriendEnergy", giveToOne},
    {"giftAllFriendEnergy", giveToAll},
    {"getFriendEnergy", collectFromOne},
    {"getAllFriendEnergy", collectFromAll},
};

}  // namespace

}  // namespace Orvanta
