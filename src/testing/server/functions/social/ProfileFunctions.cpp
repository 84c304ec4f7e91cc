// The player's name, head icon and speaker, and what others are shown of a player.
#include "testing/server/OtherPlayers.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/memberOf.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {
namespace {

void rename(ServerCall& call) {
    const std::string name = call.request["msg_val"].asString();
    // Every listed player is compared, with no exception for the caller's own account.
    for (const std::string& account : call.listPlayers()) {
        if (call.playerOf(account)["recordName"].asString() != name) continue;
        // The refusal bears only a code here, so the reason goes into the reply before the throw.
        call.reply["error"] = "id_name_taken";
        throw Refusal{ReturnCodes::RET_NOT_OK};
    }
    Value& player = call.player();
    // The first change is free: the flag is 0 then and becomes 1. Each later change finds 1 and is
    // paid for, and the name is stored only after the payment.
    if (std::exchange(player["changedRecordName"], 1).asInt() != 0) {
        pay(player["gold"], ServerTables::getParameter("changeName_a", 1), ReturnCodes::RET_NOT_ENOUGH_GOLD);
        call.reply["custom"]["on_gold"] = player["gold"];
    }
    player["recordName"] = name;
}

// The game reads it as a text only.
void takeHeadIcon(ServerCall& call) {
    call.player()["playerHeadIconIdx"] = std::to_string(call.request["msg_val"].asInt());
}

void useItem(ServerCall& call) {
    pay(call.player()["itemMap"][call.request["id"].asString()], call.request["count"].asInt(),
        ReturnCodes::RET_DATA_ERROR);
}

// Goes from the player's current title id to the table row with that "config_id", and takes the
// text from there. The player is const, so memberOf is used in the place of indexing, which can
// add members.
std::string getWornTitle(const Value& player) {
    const std::string id = memberOf(memberOf(player, "UserTitle"), "curTitle").asString();
    return ServerTables::findRow("stand-in/tables/titles.json", "config_id", id)["title"].asString();
}

ValueMap describeFigure(ServerCall& call, const std::string& account) {
    Value& player = call.playerOf(account);
    const std::vector<std::string> lineup = getLineup(player);
    // The first of the lineup stands for the player. Calling front() on an empty vector is
    // undefined, so a player without a lineup gets an empty leader and is shown without equipment.
    Value leader = lineup.empty() ? Value() : player["characterEntMap"][lineup.front()];
    ValueList equips;
    // The leader's slots hold only ids; the items themselves are in the player's own "equipMap".
    // An id that isn't found there is skipped, since indexing it would create an empty item.
    // Others are shown the "infoId", not the id.
    for (const auto& [slot, id] : leader["equipMap"].asMap())
        if (player["equipMap"].asMap().contains(id.asString()))
            equips.push_back(player["equipMap"][id.asString()]["infoId"]);
    return {{"ac", account},
            {"name", player["recordName"]},
            {"title", getWornTitle(player)},
            {"level", player["teamLevel"]},
            {"charId", leader["infoId"].asString()},
            {"equips", equips}};
}

// Shows the first twelve others in the order of the player list. The size is tested before
// describeFigure is called, so no further figures are put together once the list is full.
void tellShownPlayers(ServerCall& call) {
    constexpr std::size_t kMostShown = 12;
    ValueList shown;
    for (const std::string& account : call.listPlayers())
        if (account != call.account() && shown.size() < kMostShown)
            shown.emplace_back(describeFigure(call, account));
    call.reply["showPlayers"] = shown;
}

void tellPlayerDetails(ServerCall& call) {
    Value& player = call.playerOf(call.request["recordId"].asString());
    ValueList characters;
    for (auto [id, character] : player["characterEntMap"].asMap())
        characters.emplace_back(
            ValueMap{{"infoId", character["infoId"]}, {"starLevel", character["starLevel"]}});
    // Replaces the whole reply, so anything to be added to it has to come after this.
    call.reply = ValueMap{{"icon_id", player["playerHeadIconIdx"].asInt()},
                          {"power", getTeamPower(player)},
                          {"exp", player["teamExp"]},
                          {"unlock_chars", characters}};
}

const ServerFunctions kFunctions{
    {"custom on_nick_name", rename},
    {"custom on_headIcon_idx", takeHeadIcon},
    {"setRecordName", [](ServerCall& call) { call.player()["recordName"] = call.request["recordName"]; }},
    {"useTLItem", useItem},
    {"record showPlayers", tellShownPlayers},
    {"getShowPlayerInfo", tellPlayerDetails},
};

}  // namespace

}  // namespace Orvanta
