// Skills rise for copper and points, and at some levels for a material. Points come back, or are bought.
#include "core/text/TextHelpers.h"
#include "record/types/Ingredient.h"
#include "testing/server/PendingOperations.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/rules/CharacterRules.h"
#include "testing/server/rules/DailyCounter.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/SkillRules.h"

namespace Orvanta {
namespace {

// Does three jobs in buyPoints: it refuses at the limit, its count picks the price, and it tells
// the new count.
const DailyCounter kPurchases("curSkillPointBuyTimes", "maxSkillPointBuyTimes", "maxSkillPointBuyTimes");

// A new player has them all.
void tellPoints(ServerCall& call) {
    Value& player = call.player();
    const int most = SkillRules::getMostPoints(player);
    // The missing key marks a new player, not the number: someone who has spent everything has a
    // stored 0 and must not be filled up here.
    if (!player.asMap().contains("curSkillPoint")) player["curSkillPoint"] = most;
    // Comes after the first filling and before the reply, so the points told include those that
    // have come back since.
    SkillRules::refreshPoints(player);
    for (const char* key : {"curSkillPoint", "skillPoints"}) call.reply[key] = player[key];
    call.reply["maxSkillPoint"] = most;
}

// Raises one skill by one request. SkillRules::raise does the checking and changing; this function
// turns its refusal into the answer and tells the new state.
void raiseOnce(ServerCall& call) {
    Value& player = call.player();
    const std::string id = call.request["charInstanceId"].asString();
    const std::string skill = call.request["skillId"].asString();
    // The time from which the game itself counted returning points, handed on to raise for its
    // reckoning.
    const int countedSince = call.request["lastGetSkillPointTime"].asInt();
    // Null means the skill has risen; otherwise the pointer is the code to refuse with.
    if (const char* refusal = SkillRules::raise(player, id, skill, countedSince)) throw Refusal{refusal};
    // The game begins a new period, too.
    SkillRules::setPoints(player, player["curSkillPoint"].asInt());
    call.reply["charInstanceId"] = call.request["charInstanceId"];
    // The level is read again after the raise, so the reply has the new one. The dereference
    // relies on raise having accepted the same character and skill.
    call.reply["skillIdLevMap"][skill] = *SkillRules::findLevel(player, id, skill);
    call.reply["curSkillPoint"] = player["curSkillPoint"];
    call.reply["curGold"] = player["gold"];
    call.reply["curCopper"] = player["copper"];
    tellProperties(call, id);
}

void buyPoints(ServerCall& call) {
    // Pending operations come first, so that the limit, the gold and the points are judged on the
    // player as they leave him.
    applyOperations(call);
    kPurchases.refuseAtLimit(call);
    Value& player = call.player();
    // The price depends on which purchase of the period this is: after two purchases the name is
    // "skillBuyCost3". Where that parameter is missing, maxSkillBuyCost applies, and 5 if that is
    // missing as well.
    const int price =
        ServerTables::getParameter("skillBuyCost" + std::to_string(kPurchases.getCount(call) + 1),
                                   ServerTables::getParameter("maxSkillBuyCost", 5));
    pay(player["gold"], price, ReturnCodes::RET_NOT_ENOUGH_GOLD);
    // Fills the points up to the most the player can have, rather than adding to what is left.
    SkillRules::setPoints(player, SkillRules::getMostPoints(player));
    // Counted only after the payment, and told after the counting, so the reply includes this
    // purchase.
    kPurchases.count(call);
    kPurchases.tell(call);
    call.reply["lastGetSkillPointTime"] = player["skillPoints"]["lastGetSkillPointTime"];
    call.reply["curSkillPoint"] = player["curSkillPoint"];
    call.reply["curGold"] = player["gold"];
    tellAllProperties(call);
}

void advance(ServerCall& call) {
    applyOperations(call);
    const std::string skill = call.request["skillId"].asString();
    // Points into the player's record, and is null when the character or skill is not found. The
    // level is raised through it at the end.
    Value* level = SkillRules::findLevel(call.player(), call.request["charInstanceId"].asString(), skill);
    const std::string materials = level ? SkillRules::findAdvanceMaterials(skill, level->asInt()) : "";
    // Covers two cases with one code: no such skill, and a level at which no material is asked
    // for.
    if (materials.empty()) throw Refusal{ReturnCodes::RET_NOT_OK};
    // The list is separated by commas, with one ingredient in each part. Each is paid for on its
    // own, and the reply gets what is left of it.
    for (const std::string& text : splitToStringVector(materials, ",")) {
        const Ingredient material = Ingredient::parseFromStr(text);
        Value& owned = call.player()["materialMap"][material.id];
        pay(owned, material.count, ReturnCodes::RET_NOT_OK);
        call.reply["curMtIdMap"][material.id] = owned;
    }
    // The level rises only when the loop has paid for each material.
    add(*level, 1);
    tellAllProperties(call);
}

const ServerFunctions kFunctions{
    {"record skillPoints", tellPoints},
    {"config skillAdvance",
     [](ServerCall& call) { call.reply["skillAdvancedDataMap"] = SkillRules::readAdvanceSteps(); }},
    {"skillLevUpOnce", raiseOnce},
    {"buySkillPoint", buyPoints},
    {"skillAdvance", advance},
};

}  // namespace
}  // namespace Orvanta
