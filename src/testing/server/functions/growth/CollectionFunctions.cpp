// What fragments and materials buy: new members, their stars, and the rarity of characters.
#include "config/tables/ItemTables.h"
#include "core/text/TextHelpers.h"
#include "features/characters/collection/EntBagData.h"
#include "player/money/Payment.h"
#include "record/types/Ingredient.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/memberOf.h"
#include "testing/server/rules/CharacterRules.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {

namespace {

// Spends fragments on new members and on stars, and materials with gold or copper on a character's
// rarity. The requests for a member or a star first turn a fragment id into a Fragment, which
// tells what it makes and how many a whole one takes. Three requests make a whole member for that
// same price but differ in what they reply. Stars have their own price, set by the star level
// already reached.
struct Fragment {
    std::string id;
    // What it makes.
    std::string infoId;
    ItemType type;
    int requiredCount;
};

Fragment findFragment(const Value& id) {
    Value row = ServerTables::findRow("data/fragment/fragment.json", "id", id.asString());
    if (row.isNone()) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    // The part after the first underscore is what the fragment makes: "Fragment_A_1" gives "A_1".
    // Without an underscore find answers npos, npos + 1 is 0, and the whole id is used.
    return {id.asString(), id.asString().substr(id.asString().find('_') + 1),
            getFragmentItemTypeByString(row["type"].asString()), row["requiredCount"].asInt()};
}

void takeFragments(ServerCall& call, const Fragment& fragment, int count) {
    pay(call.player()["fragmentMap"][fragment.id], count, ReturnCodes::RET_NOT_ENOUGH_ITEM);
}

// The game takes these fragments itself, so the reply doesn't name them.
void payForWhole(ServerCall& call, const Fragment& fragment) {
    // Checked before payment, so that no fragments go towards a member the player already has.
    if (ownsEntity(call.player(), fragment.infoId)) throw Refusal{ReturnCodes::RET_ROLE_EXIST};
    takeFragments(call, fragment, fragment.requiredCount);
}

void recruit(ServerCall& call) {
    const Fragment fragment = findFragment(call.request["fragment"]);
    payForWhole(call, fragment);
    call.reply["role"] = createCharacter(call.player(), fragment.infoId);
    tellAllProperties(call);
}

void makeFromFragments(ServerCall& call) {
    const Fragment fragment = findFragment(call.request["id"]);
    payForWhole(call, fragment);
    grant(call, fragment.infoId + ":1");
}

// For the same fragments, but the whole record tells of it.
void addRole(ServerCall& call) {
    const Fragment fragment = findFragment("Fragment_" + call.request["infoId"].asString());
    Value& player = call.player();
    if (ownsEntity(player, fragment.infoId)) throw Refusal{ReturnCodes::RET_ROLE_EXIST};
    pay(player["fragmentMap"][fragment.id], fragment.requiredCount, ReturnCodes::RET_NOT_ENOUGH_COST);
    createCharacter(player, fragment.infoId);
    // Runs the function registered under that name on this same call; the character has to be
    // created first for the record to hold it.
    ServerFunctions::find("getAllRecord")(call);
    // createCharacter's answer isn't used here, so the new id is found by infoId. The map's key is
    // the id of the instance.
    for (const auto& [id, character] : player["characterEntMap"].asMap())
        if (memberOf(character, "infoId").asString() == fragment.infoId) call.reply["ID"] = Value(id).asInt();
}

void raiseStar(ServerCall& call, Value& message) {
    const Fragment fragment = findFragment(message["id"]);
    const char* map = fragment.type == ItemType::AidRole      ? "aidEntMap"
                      : fragment.type == ItemType::PolicyRole ? "policyEntMap"
                                                              : "characterEntMap";
    Value& entity = call.player()[map][message["instance_id"].asString()];
    // A missing or zero star level counts as one star. That is why stars + 1 is assigned below:
    // adding 1 to a stored 0 would give 1, where the player has paid for 2.
    const int stars = std::max(1, entity["starLevel"].asInt());
    // The fragment has to belong to the very entity that is raised, or fragments of one member
    // could buy stars for another.
    if (entity["infoId"].asString() != fragment.infoId || stars >= kMaxStarLevel)
        throw Refusal{ReturnCodes::RET_DATA_ERROR};
    // The price hangs on the present stars: going from 2 to 3 reads upgrade_star_need_2, and a
    // missing parameter means one fragment.
    takeFragments(call, fragment,
                  ServerTables::getParameter("upgrade_star_need_" + std::to_string(stars), 1));
    entity["starLevel"] = stars + 1;
    call.reply["custom"]["on_fragment"] =
        ValueMap{{"id", fragment.id}, {"count", call.player()["fragmentMap"][fragment.id]}};
    tellAllProperties(call);
}

void advanceRarity(ServerCall& call) {
    Value& player = call.player();
    const std::string id = call.request["ch_id"].asString();
    Value& level = findCharacter(call, id)["advanceLv"];
    Value levels = getRarityLevels();
    // The present level's row holds the price, but the next one must exist as well. At the highest
    // level this refuses before any material is taken.
    if (levels[std::to_string(level.asInt() + 1)].isNone()) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    Value& step = levels[std::to_string(level.asInt())];
    for (const std::string& text : splitToStringList(step["itemList"].asString(), ",")) {
        const Ingredient ingredient = Ingredient::parseFromStr(text);
        pay(player["materialMap"][ingredient.id], ingredient.count, ReturnCodes::RET_NOT_ENOUGH_MATERIAL);
    }
    // Gold is the one special case; any other cost type is paid in copper.
    if (static_cast<CoinType>(step["costType"].asInt()) == CoinType::Gold)
        pay(player["gold"], step["cost"].asInt(), ReturnCodes::RET_NOT_ENOUGH_GOLD);
    else
        pay(player["copper"], step["cost"].asInt(), ReturnCodes::RET_NOT_ENOUGH_SILVER);
    add(level, 1);
    call.reply["cur_copper"] = player["copper"];
    call.reply["cur_gold"] = player["gold"];
    tellProperties(call, id);
}

const ServerFunctions kFunctions{
    {"config rarity", [](ServerCall& call) { call.reply["rarityAdvanceCfg"] = getRarityLevels(); }},
    {"role/fragment", recruit},
    {"makeItemByFragmentId", makeFromFragments},
    {"role/add", addRole},
    {"custom on_upgrade_star", [](ServerCall& call) { raiseStar(call, call.request["msg_val"]); }},
    {"upgradeEntStarLevelByFragmentId", [](ServerCall& call) { raiseStar(call, call.request); }},
    {"role/advance", advanceRarity},
};

}  // namespace

}  // namespace Orvanta
