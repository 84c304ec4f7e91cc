// Growing, attaching, decomposing and summoning souls.

#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "testing/server/PropertySource.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/memberOf.h"
#include "testing/server/rules/CharacterRules.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {

namespace {

// Changes the souls kept by id in soul_info, under the player's soul member. Upgrading and
// advancing share takeStep, which pays by one table row and adds the stats of the next. Summoning
// has a state of its own beside them: a success lights one more lamp and stores its reward, and
// claiming hands out what is stored and goes back to no lights. Which character carries a soul is
// written in the soul, and getCarriedSoul follows that link back from the character.
constexpr int kMostMaterials = 4;

// None when the soul has no such row.
Value findStep(const char* table, int soulId, const char* column, int level) {
    for (Value row : readRows(std::string("data/soul/") + table + ".json"))
        if (row["soul"].asInt() == soulId && row[column].asInt() == level) return row;
    return {};
}

// Asks with memberOf before it indexes, so an id the player doesn't own is refused first. The
// reference points into the player's record, so what callers write through it stays.
Value& findSoul(ServerCall& call, const char* key) {
    const std::string id = call.request[key].asString();
    if (!memberOf(memberOf(call.player(), "soul"), "soul_info").asMap().contains(id))
        throw Refusal{ReturnCodes::RET_DATA_ERROR};
    return call.player()["soul"]["soul_info"][id];
}

// The step is paid by the row that is left; the row that is reached tells what it adds.
void takeStep(ServerCall& call, const char* table, const char* column, const char* member) {
    Value& soul = findSoul(call, "soul_id");
    const int soulId = call.request["soul_id"].asInt();
    Value left = findStep(table, soulId, column, soul[member].asInt());
    // A soul at level 3 pays what row 3 asks and gains what row 4 lists. If the table ends at 3,
    // the step is refused before anything is paid.
    Value reached = findStep(table, soulId, column, soul[member].asInt() + 1);
    if (left.isNone() || reached.isNone()) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    pay(call.player()["copper"], left["cost"].asInt(), ReturnCodes::RET_NOT_ENOUGH_SILVER);
    // Materials stand in item1 to item4 and are read up to the first empty name, so a gap hides
    // those behind it. A name without a number costs one.
    for (int place = 1; place <= kMostMaterials; ++place) {
        const std::string material = left["item" + std::to_string(place)].asString();
        const Value count = left["number" + std::to_string(place)];
        if (material.empty()) break;
        pay(call.player()["materialMap"][material], count.isNone() ? 1 : count.asInt(),
            ReturnCodes::RET_NOT_ENOUGH_MATERIAL);
    }
    add(soul[member], 1);
    for (const char* stat : {"atk", "def", "hp", "skill"}) add(soul[stat], reached[stat].asInt());
    call.reply["soul"] = soul;
    tellMoney(call);
    tellAllProperties(call);
}

void upgrade(ServerCall& call) {
    Value& soul = findSoul(call, "soul_id");
    const int soulId = call.request["soul_id"].asInt();
    const int level = soul["level"].asInt();
    const int advanceLevel = soul["advance_lv"].asInt();
    // The two tables hold each other back: the row of this level names the advance level it needs,
    // and the row of the advance level names where upgrading stops. With a levelLimit of 20, a
    // soul at 19 may still rise, one at 20 may not.
    if (advanceLevel < findStep("soulUpgrade", soulId, "level", level)["rarityLimit"].asInt() ||
        level >= findStep("soulAdvance", soulId, "quality", advanceLevel)["levelLimit"].asInt())
        throw Refusal{ReturnCodes::RET_DATA_ERROR};
    takeStep(call, "soulUpgrade", "level", "level");
    call.reply["level"] = soul["level"];
}

void attach(ServerCall& call) {
    Value& soul = findSoul(call, "soul_id");
    Value look = ServerTables::findRow("data/soul/soulUi.json", "soul", call.request["soul_id"].asString());
    const std::string infoId = findCharacter(call, call.request["ch_id"].asString())["infoId"].asString();
    const std::string job = ServerTables::findCharacter(infoId)["CharacterType"].asString();
    if (job != look["job1"].asString() && job != look["job2"].asString())
        throw Refusal{ReturnCodes::RET_DATA_ERROR};
    // Another soul that names this character keeps its link; getCarriedSoul settles which of them
    // counts.
    soul["saveCharInstanceId"] = call.request["ch_id"].asInt();
    tellAllProperties(call);
}

// Turns a share into whole percent, so 0.25 succeeds on a roll below 25. It rounds because 0.29 *
// 100 comes out just under 29, which a plain cast would cut to 28. From 100 percent on, no roll is
// drawn.
bool succeeds(Value& player, const Value& chance) {
    const int percent = static_cast<int>(std::lround(chance.asDouble() * 100));
    return percent >= 100 || roll(player, 100) < percent;
}

void grantCounts(ServerCall& call, const Value& counts) {
    std::string rewards;
    for (const auto& [itemId, count] : counts.asMap())
        rewards += (rewards.empty() ? "" : ",") + itemId + ":" + count.asString();
    if (!rewards.empty()) grantToMerge(call, rewards);
}

void decompose(ServerCall& call) {
    Value& player = call.player();
    const int count = call.request["num"].asInt();
    ValueList rows = readRows("data/soul/soulDecompose.json");
    std::erase_if(rows, [&](const Value& row) {
        return memberOf(row, "soul").asInt() != call.request["soul"].asInt();
    });
    // Emptiness is tested first, since front() needs a row. That first row names the item to be
    // taken apart.
    if (rows.empty() || count < 1 || rows.front()["decompose"] != call.request["item_id"])
        throw Refusal{ReturnCodes::RET_DATA_ERROR};
    pay(player["materialMap"][call.request["item_id"].asString()], count,
        ReturnCodes::RET_NOT_ENOUGH_MATERIAL);
    Value yields;
    for (Value& row : rows) {
        // A numberMin of 2 and a numberMax of 5 give a spread of 3, and roll(player, 4) picks what
        // is added to the 2. A maximum below the minimum counts as no spread: the minimum is given
        // without a second roll.
        const int spread = std::max(row["numberMax"].asInt() - row["numberMin"].asInt(), 0);
        for (int piece = 0; piece < count; ++piece)
            if (succeeds(player, row["probability"]))
                add(yields[row["reward"].asString()],
                    row["numberMin"].asInt() + (spread ? roll(player, spread + 1) : 0));
    }
    grantCounts(call, yields);
}

Value& findSummon(ServerCall& call) {
    if (memberOf(call.player(), "soul").isNone()) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    return call.player()["soul"]["summon"];
}

void summon(ServerCall& call) {
    Value& player = call.player();
    Value& state = findSummon(call);
    // Read before the draw, so that cost, chance and reward belong to the same lamp even when a
    // success raises the count below.
    const std::string lights = std::to_string(state["lights"].asInt());
    Value row = ServerTables::findRow("data/soul/soulSummon.json", "light", lights);
    if (row.isNone()) throw Refusal{ReturnCodes::RET_NOT_ENOUGH_TIMES};
    Value& starCoins = player["materialMap"]["StarCoin"];
    // Star coins cover the whole of cost1 or aren't touched; then cost2 is due in gold. Either is
    // spent before the draw, so a failure costs as much as a success.
    if (starCoins.asInt() >= row["cost1"].asInt())
        add(starCoins, -row["cost1"].asInt());
    else
        pay(player["gold"], row["cost2"].asInt(), ReturnCodes::RET_NOT_ENOUGH_GOLD);

    if (succeeds(player, row["probability"])) {
        call.reply["reward"] =
            ServerTables::findRow("stand-in/tables/soulLamps.json", "light", lights)["reward"];
        for (const auto& [itemId, count] : call.reply["reward"].asMap())
            add(state["rewards"][itemId], count.asInt());
        add(state["lights"], 1);
    }
    merge(call.reply, ValueMap{{"lights", state["lights"].asInt()},
                               {"star_coin", starCoins.asInt()},
                               {"gold", player["gold"]}});
}

void claim(ServerCall& call) {
    Value& state = findSummon(call);
    if (state["rewards"].asMap().empty()) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    // The exchange empties the store while handing it over, so a second claim is refused by the
    // check above.
    grantCounts(call, std::exchange(state["rewards"], ValueMap()));
    call.reply["lights"] = state["lights"] = 0;
}

// Of several souls on one character the lowest id counts.
PropertySource::Adds getCarriedSoul(const Value& player, const Value& character) {
    // Keyed by number, because as text "10" would come before "9"; begin() is then the lowest id.
    std::map<int, PropertySource::Adds> carried;
    for (const auto& [id, soul] : memberOf(memberOf(player, "soul"), "soul_info").asMap())
        if (memberOf(soul, "saveCharInstanceId").asInt() == memberOf(character, "id").asInt())
            carried[Value(id).asInt()] = PropertySource::read(soul);
    return carried.empty() ? PropertySource::Adds{} : carried.begin()->second;
}

const PropertySource kSouls(getCarriedSoul);

const ServerFunctions kFunctions{
    {"soulUpgrade", upgrade},
    {"soulAdvanced", [](ServerCall& call) { takeStep(call, "soulAdvance", "quality", "advance_lv"); }},
    {"soulAttach", attach},
    {"soulDecompose", decompose},
    {"soulSummon", summon},
    {"soulClaimSummonReward", claim},
};

}  // namespace

}  // namespace Orvanta
