// The formation: its slots, and the boards of the team's three positions.
#include "core/base/FindRecord.h"
#include "features/policy/PolicySlotCfg.h"
#include "record/types/BattlePoint.h"
#include "server/transport/ReturnCodes.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/memberOf.h"
#include "testing/server/rules/CharacterRules.h"
#include "testing/server/rules/FormationRules.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {

namespace {

using enum PolicySlotCriteriaType;

// Refuses a purchase in buySlot while a slot listed in the rule's "prevs" is still closed. The
// other refusals there use shared codes.
constexpr char kEarlierSlotClosed[] = "1291";
// Length of the lists with one entry for each team position: the bonuses, the chart ids told for a
// character, and the stored boards that putFirst fills up.
constexpr int kPositions = 3;
// Id of the chart given to a player who has none. policySn is then set to one more, so 0 counts as
// used.
constexpr int kChartId = 0;

const Value& readSlotRules() {
    return ServerTables::readJson("stand-in/policySlots.json");
}

PolicySlotCriteriaType typeOf(const Value& rule) {
    return static_cast<PolicySlotCriteriaType>(memberOf(rule, "type").asInt());
}

// One for each rule; the free slots are open.
ValueList getSlotStates(const Value& player) {
    const ValueList& rules = readSlotRules().asList();
    ValueList states = memberOf(memberOf(player, "policy"), "policy_info").asList();
    // Gives a new player a closed state for each rule, and cuts off states beyond the last rule.
    // The loop below relies on it to index states by the rule's place.
    states.resize(rules.size(), 0);
    // Free slots are opened again on each read, so they are open whatever the record says.
    for (std::size_t slot = 0; slot < rules.size(); ++slot)
        if (typeOf(rules[slot]) == Free) states[slot] = 1;
    return states;
}

// Tells one entry for each team position, taken from the character who stands there. A position
// that nobody holds keeps the zeros of the starting list, so the reply has three entries in each
// case.
void tellBonuses(ServerCall& call) {
    const Value& player = call.player();
    ValueList bonuses(kPositions, ValueMap{{"atk", 0}, {"def", 0}, {"hp", 0}, {"skill", 0}, {"power", 0}});
    for (const auto& [id, character] : memberOf(player, "characterEntMap").asMap()) {
        // Null when the character's position has no entry in the list; such a character adds
        // nothing.
        Value* told = findRecordAt(bonuses, findTeamPosition(player, character));
        if (!told) continue;
        // The bonus is worked out on the character's summed properties. The four values come in
        // the order atk, def, hp, skill, which calcBattlePoint takes as well.
        const auto [atk, def, hp, skill] =
            getFormationBonus(player, character, PropertySource::sumAll(player, character));
        *told = ValueMap{{"atk", atk},
                         {"def", def},
                         {"hp", hp},
                         {"skill", skill},
                         {"power", calcBattlePoint(atk, def, hp, skill)}};
    }
    call.reply["policyProps"] = bonuses;
}

// Without the centre, which the game would take for a piece that the player has lost.
Value getSavedBoards(const Value& player, const Value& character) {
    // The centre is erased from this local map only, so the board kept in the player's record
    // still has it.
    ValueMap board = getOfPosition(player, "policy_maps", findTeamPosition(player, character)).asMap();
    board.erase("0");
    return ValueList{ValueMap{{"policyContentMap", board}}};
}

// Fills gaps in the player's record before telling it, so later calls find a chart and a full list
// of slot states.
void completeRecord(ServerCall& call) {
    Value& player = call.player();
    // Besides giving a new player a first chart, this makes sure that begin() below has an element
    // to point at.
    if (player["policyMap"].asMap().empty()) {
        player["policyMap"][std::to_string(kChartId)] =
            ValueMap{{"infoId", "Policy7"}, {"id", kChartId}, {"level", 1}};
        player["policySn"] = kChartId + 1;
    }
    // The normalised states are written back, so the record and the reply agree on one state for
    // each rule.
    player["policy"]["policy_info"] = getSlotStates(player);
    for (const char* key : {"policyMap", "policySn", "policy"}) call.reply[key] = player[key];

    const int chart = memberOf(player["policyMap"].asMap().begin()->second, "id").asInt();
    for (const auto& [id, character] : player["characterEntMap"].asMap()) {
        Value& told = call.reply["characterEntMap"][id];
        // Round brackets make a list of kPositions copies: chart 0 gives 0, 0, 0. Braces would
        // make a list of the two numbers instead.
        told["curUsePolicyId"] = ValueList(kPositions, chart);
        told["policyContentMaps"] = getSavedBoards(player, character);
        // infoId is read from the reply's entry, not from the player's character, so the reply
        // must hold that character by now. Colours that are already there are kept.
        if (told["colorMap"].asMap().empty()) told["colorMap"] = getSideColors(told["infoId"].asString());
    }
    tellBonuses(call);
}

// Tells whether the player may open the slot, without taking anything. target_num is a threshold
// for most types, but a price for Gold and Copper.
bool isConditionMet(const Value& player, const Value& rule) {
    const int target = memberOf(rule, "target_num").asInt();
    // Looked up for each type of rule, but used by Stage alone, which asks for a passLevel above 0
    // and ignores target_num.
    const Value& stage = memberOf(memberOf(player, "recordInfos"), memberOf(rule, "target_str").asString());
    switch (typeOf(rule)) {
        case Stage:
            return memberOf(stage, "passLevel").asInt() > 0;
        case TeamLevel:
            return memberOf(player, "teamLevel").asInt() >= target;
        case VipLevel:
            return memberOf(player, "vipLev").asInt() >= target;
        case CharacterCount:
            return std::ssize(memberOf(player, "characterEntMap").asMap()) >= target;
        case PieceCount:
            return std::ssize(memberOf(player, "policyEntMap").asMap()) >= target;
        default:
            // Gold and Copper have no condition here because buySlot charges for them afterwards.
            // Any other type that reaches this line is not met.
            return typeOf(rule) == Gold || typeOf(rule) == Copper;
    }
}

void buySlot(ServerCall& call) {
    Value& player = call.player();
    const ValueList& rules = readSlotRules().asList();
    ValueList states = getSlotStates(player);
    // Takes a Value so that it serves both the requested slot and the entries of "prevs". An index
    // outside the list counts as closed.
    const auto isOpen = [&states](const Value& slot) {
        return findRecordAt(states, slot.asInt()) && states[slot.asInt()].asInt() > 0;
    };
    const int slot = call.request["index"].asInt();
    const Value* rule = findRecordAt(rules, slot);
    // An index without a rule and a slot that is already open are refused alike, so nobody pays
    // twice for one slot.
    if (!rule || isOpen(slot)) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    // A rule with an empty "prevs" passes, since all_of is true for an empty list.
    if (!std::ranges::all_of(memberOf(*rule, "prevs").asList(), isOpen)) throw Refusal{kEarlierSlotClosed};
    if (!isConditionMet(player, *rule)) throw Refusal{ReturnCodes::RET_DATA_ERROR};

    // A price only for the two coin types. With target_num 50, a Gold rule costs 50 gold, while a
    // TeamLevel rule asks for level 50 and costs nothing.
    const int price = memberOf(*rule, "target_num").asInt();
    if (typeOf(*rule) == Gold) pay(player["gold"], price, ReturnCodes::RET_NOT_ENOUGH_GOLD);
    if (typeOf(*rule) == Copper) pay(player["copper"], price, ReturnCodes::RET_NOT_ENOUGH_SILVER);
    // The slot is opened after the payment, on the local list, and the whole list is then stored.
    states[slot] = 1;
    player["policy"]["policy_info"] = states;
    for (const char* coin : {"gold", "copper"}) call.reply["extra"][coin] = player[coin];
}

// The lineup and the boards must both be stored before tellBonuses, which reads positions and
// formation from the player and not from the request.
void takeBoards(ServerCall& call) {
    takeLineup(call.player(), call.request);
    for (const char* list : {"policy_maps", "policy_color_nums"})
        call.player()["policy"][list] = call.request[list];
    tellBonuses(call);
    tellAllProperties(call);
}

// Replaces the first position's entry and keeps the other two. The resize comes first so that
// front() has an element even when the stored list was empty.
void putFirst(Value& list, const Value& entry) {
    ValueList entries = list.asList();
    entries.resize(kPositions);
    entries.front() = entry;
    list = entries;
}

// The older form, which has the leader's board only.
void takeLeadersBoard(ServerCall& call) {
    const ValueList& boards = memberOf(call.request, "policyContentMaps").asList();
    // Checked before front() is used below, which needs at least one board.
    if (boards.empty()) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    Value& policy = call.player()["policy"];
    putFirst(policy["policy_maps"], memberOf(boards.front(), "policyContentMap"));
    putFirst(policy["policy_color_nums"], memberOf(call.request, "policyColorNums"));
}

// Both update calls write the same two lists. The V3 call replaces them whole and tells new
// bonuses; the older one changes the first entry and adds nothing to the reply.
const ServerFunctions kFunctions{
    {"config formation", [](ServerCall& call) { call.reply["policy_slot"] = readSlotRules(); }},
    {"record formation", completeRecord},
    {"buyPolicySlot", buySlot},
    {"updateCharPolicyMapDataV3", takeBoards},
    {"updateCharPolicyMapData", takeLeadersBoard},
};

}  // namespace

}  // namespace Orvanta
