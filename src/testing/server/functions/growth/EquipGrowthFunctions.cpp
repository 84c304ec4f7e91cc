// Strengthening, refining, transfer and breaking down of equipment.
#include "config/GameTypes.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/memberOf.h"
#include "testing/server/rules/CharacterRules.h"
#include "testing/server/rules/EquipmentRules.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {
namespace {

// Changes the pieces in the player's equipMap by their instance id. Strengthening raises a level
// for copper, refining adds experience from other pieces or from materials, a transfer moves a
// level between two pieces, and breaking down trades a piece for materials. After a piece's growth
// has changed, refreshPiece has to run on it; tellGrowth does that for its callers before it tells
// the properties.
constexpr int kCopperOfRarity = 10;
constexpr std::size_t kMostRemains = 3;

Value& findPiece(ServerCall& call, const Value& id) {
    Value& pieces = call.player()["equipMap"];
    if (!pieces.asMap().contains(id.asString())) throw Refusal{ReturnCodes::RET_EQUIP_NOT_EXIST};
    return pieces[id.asString()];
}

int levelOf(const Value& piece) {
    return memberOf(piece, "strengthening_lv").asInt();
}

void tellGrowth(ServerCall& call, Value& piece) {
    refreshPiece(piece);
    call.reply["result"]["copper"] = call.player()["copper"];
    tellAllProperties(call);
}

// Answers why it can't, or null.
const char* raiseOnce(Value& player, Value& piece, const Value& table) {
    const int level = levelOf(piece);
    // The next level must have a row and the piece must stand below the team's level, while the
    // price is in the present row: going from 4 to 5 needs row 5 and pays the cost of row 4.
    if (memberOf(table, std::to_string(level + 1)).isNone() || level >= player["teamLevel"].asInt())
        return ReturnCodes::RET_NOT_OK;
    const int cost = memberOf(memberOf(table, std::to_string(level)), "cost").asInt();
    if (player["copper"].asInt() < cost) return ReturnCodes::RET_NOT_ENOUGH_SILVER;
    add(player["copper"], -cost);
    piece["strengthening_lv"] = level + 1;
    return nullptr;
}

void strengthen(ServerCall& call, int mostLevels) {
    Value& piece = findPiece(call, call.request["equipId"]);
    const Value& table = getStrengtheningTable();
    // The first level decides whether the request is refused. Later ones may fail quietly: the
    // loop ends and the levels gained so far are kept.
    if (const char* code = raiseOnce(call.player(), piece, table)) throw Refusal{code};
    for (int levels = 1; levels < mostLevels; ++levels)
        if (raiseOnce(call.player(), piece, table)) break;
    // Replaces the whole result, so it has to come before tellGrowth, which adds the copper to it.
    call.reply["result"] = ValueMap{{"lev", levelOf(piece)}, {"crit_lv", 0}};
    tellGrowth(call, piece);
}

void refine(ServerCall& call) {
    const GrowthFormulas& formulas = serverGrowthFormulas();
    const Value pieceId = call.request["refining_id"];
    const ValueList materialIds = call.request["cost"].asList();
    if (materialIds.empty()) throw Refusal{ReturnCodes::RET_NOT_OK};
    int experience = 0;
    // One that is named twice is gone the second time.
    for (const Value& id : materialIds) {
        const Value& material = findPiece(call, id);
        // Neither the piece being refined nor one that is worn may be used up. The ids are
        // compared as numbers, so it doesn't matter whether one arrived as text.
        if (id.asInt() == pieceId.asInt() || isWorn(call.player(), id))
            throw Refusal{ReturnCodes::RET_NOT_OK};
        // The material's own refining experience goes into the formula, and has to be read before
        // the piece is erased.
        experience += formulas.eatExp(getRarityOfPiece(material), memberOf(material, "refining_exp").asInt());
        eraseMember(call.player()["equipMap"], id.asString());
    }
    // Looked up after the erasing, so the reference is taken from the map as it now stands.
    Value& piece = findPiece(call, pieceId);
    add(piece["refining_exp"], experience);
    call.reply["result"]["refining_exp"] = piece["refining_exp"];
    tellGrowth(call, piece);
}

void transfer(ServerCall& call) {
    Value& source = findPiece(call, call.request["fEquipId"]);
    Value& target = findPiece(call, call.request["tEquipId"]);
    // This also refuses a transfer from a piece to itself, as its level is never below its own.
    if (levelOf(target) >= levelOf(source)) throw Refusal{ReturnCodes::RET_NOT_OK};
    Value material = ServerTables::findRow("data/common/commonStringFactor.json", "id", "equipShiftItem");
    // Counted from the source's level, so it must be paid before the exchange below sets that to
    // 0.
    pay(call.player()["itemMap"][material["value"].asString()],
        serverGrowthFormulas().transferMaterialCount(levelOf(source), getRarityOfPiece(target)),
        ReturnCodes::RET_NOT_ENOUGH_ITEM);
    // The level moves and isn't added: from 10 and 3 the target comes out at 10 and the source at
    // 0, and the 3 are gone. Both pieces change, so the source is refreshed here and the target by
    // tellGrowth.
    target["strengthening_lv"] = std::exchange(source["strengthening_lv"], 0);
    refreshPiece(source);
    tellGrowth(call, target);
}

int getRarityOfMaterial(const std::string& id) {
    Value item = ServerTables::findRow("data/common/Item.json", "ItemID", id);
    if (static_cast<ItemType>(item["Type"].asInt()) != ItemType::Material)
        throw Refusal{ReturnCodes::RET_DATA_ERROR};
    return item["Rarity"].asInt();
}

// Refining with materials in place of pieces.
void reinforce(ServerCall& call) {
    Value& player = call.player();
    Value& piece = findPiece(call, call.request["equipInstanceId"]);
    // A refusal tells the true stock.
    for (const char* key : {"gold", "copper", "materialMap"}) call.reply[key] = player[key];
    int experience = 0;
    for (const auto& [id, count] : call.request["materialMap"].asMap()) {
        takeMaterial(player["materialMap"], id, count.asInt());
        // Three materials of rarity 20 give 60 experience, and at 10 copper a point cost 600
        // copper.
        experience += getRarityOfMaterial(id) * count.asInt();
    }
    pay(player["copper"], experience * kCopperOfRarity, ReturnCodes::RET_NOT_ENOUGH_SILVER);
    add(piece["refining_exp"], experience);
    refreshPiece(piece);
    for (const char* key : {"copper", "materialMap"}) call.reply[key] = player[key];
}

bool isTakenByForge(const std::string& id) {
    return listForgeKinds().contains(
        ServerTables::findRow("data/common/Item.json", "ItemID", id)["SubType"].asString());
}

// Into a few materials of the player's choice, such as the forge takes and none rarer than the piece.
void breakDown(ServerCall& call) {
    const Value id = call.request["equipInstanceId"];
    // Read while the piece still exists; it is the upper bound for the materials checked below.
    const int rarity = getRarityOfPiece(findPiece(call, id));
    const ValueList remains = call.request["materialList"].asList();
    if (isWorn(call.player(), id) || remains.size() > kMostRemains)
        throw Refusal{ReturnCodes::RET_DATA_ERROR};
    eraseMember(call.player()["equipMap"], id.asString());
    for (const Value& material : remains) {
        if (getRarityOfMaterial(material.asString()) > rarity || !isTakenByForge(material.asString()))
            throw Refusal{ReturnCodes::RET_DATA_ERROR};
        grant(call, material.asString() + ":1");
    }
}

// The automatic way is the plain one without a bound on levels: it stops when copper, the table or
// the team's level runs out. With a bound of 1 the loop in strengthen doesn't run.
const ServerFunctions kFunctions{
    {"config equipment", [](ServerCall& call) { call.reply["equipForceCfg"] = getStrengtheningTable(); }},
    {"strengtheningEquip", [](ServerCall& call) { strengthen(call, 1); }},
    {"autoStrengtheningEquip", [](ServerCall& call) { strengthen(call, std::numeric_limits<int>::max()); }},
    {"refiningEquip", refine},
    {"equipStrengtheningTransfer", transfer},
    {"reinforceEquip", reinforce},
    {"equipBreakdown", breakDown},
};

}  // namespace
}  // namespace Orvanta
