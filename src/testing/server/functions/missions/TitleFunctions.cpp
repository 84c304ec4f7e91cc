// Titles. Whether one is earned is left to the game.
#include "testing/server/PropertySource.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/StandInCodes.h"
#include "testing/server/memberOf.h"
#include "testing/server/rules/CharacterRules.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {
namespace {

// Keeps the player's titles and the running sums of their bonuses together in UserTitle. Claiming
// adds to both, and the sums feed the characters' properties through kTitles. Wearing a title just
// names the current one.
constexpr const char* kBonuses[] = {"atk", "def", "hp", "skill"};

// Reads the sums, not the worn title, so every title owned counts.
const PropertySource kTitles([](const Value& player, const Value&) {
    return PropertySource::read(memberOf(player, "UserTitle"));
});

bool owns(Value& record, const std::string& id) {
    return std::ranges::any_of(record["titles"].asList(),
                               [&id](const Value& owned) { return owned.asString() == id; });
}

void tellTotals(ServerCall& call) {
    for (const char* bonus : kBonuses)
        call.reply["user_title"][bonus] = call.player()["UserTitle"][bonus].asInt();
}

void claim(ServerCall& call) {
    const std::string id = call.request["id"].asString();
    Value title = ServerTables::findRow("stand-in/tables/titles.json", "config_id", id);
    Value& record = call.player()["UserTitle"];
    if (title.isNone()) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    // Without this refusal a repeated claim would add the bonuses twice.
    if (owns(record, id)) throw Refusal{StandInCodes::kClaimedAlready};
    ValueList owned = record["titles"].asList();
    owned.push_back(id);
    record["titles"] = owned;
    // Titles with atk 10 and 5 leave a sum of 15. As sums are stored, a later change to the table
    // doesn't alter what was claimed before.
    for (const char* bonus : kBonuses) add(record[bonus], title[bonus].asInt());
    tellTotals(call);
    // Must follow the sums, which kTitles reads.
    tellAllProperties(call);
}

void wear(ServerCall& call) {
    const std::string id = call.request["id"].asString();
    // A title has to be owned before it can be worn; the bonuses stay as they are.
    if (!owns(call.player()["UserTitle"], id)) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    call.player()["UserTitle"]["curTitle"] = id;
    tellTotals(call);
}

void tellTable(ServerCall& call) {
    for (Value& title : readOwnRows("titles")) call.reply["userTitle"][title["config_id"].asString()] = title;
}

const ServerFunctions kFunctions{
    {"userTitleClaim", claim}, {"userTitleSet", wear}, {"config titles", tellTable}};

}  // namespace
}  // namespace Orvanta
