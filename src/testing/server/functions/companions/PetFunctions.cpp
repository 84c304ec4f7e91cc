// Feeding pets and composing their gems.

#include "testing/server/PropertySource.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/memberOf.h"
#include "testing/server/rules/CharacterRules.h"
#include "testing/server/rules/PetRules.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {

namespace {

// Feeds pets, composes gems and reports what both add to the player's properties. feed pays from
// the player's pet experience and lets grow turn the meals into levels; a pet that reaches its top
// unlocks the next one in the list. compose works on the gem stock, either for one named gem or
// for the whole stock, with composeOnce doing a single step. getPetAdds sums up the unlocked pets
// and the gems set in them.
constexpr int kExpOfAMeal = 10;

// The list "expOfLevels" ends before the top level, which needs no more.
void grow(Value& pet, int experience) {
    Value rules = ServerTables::findRow("stand-in/tables/pets.json", "infoId", pet["infoId"].asString());
    const ValueList& needs = rules["expOfLevels"].asList();
    add(pet["curExp"], experience);
    // A maxExp of 0 marks the top level and ends the loop; otherwise one feeding can cross several
    // levels. With needs of 10, 20 and 30, a level 1 pet at 35 of 10 goes to level 2 with 25 of
    // 20, then to level 3 with 5 of 30.
    while (pet["maxExp"].asInt() > 0 && pet["curExp"].asInt() >= pet["maxExp"].asInt()) {
        add(pet["curExp"], -pet["maxExp"].asInt());
        const std::size_t left = pet["curLevel"].asUnsigned();
        pet["maxExp"] = left < needs.size() ? needs[left].asInt() : 0;
        add(pet["curLevel"], 1);
        for (const auto& [stat, gain] : rules["growth"].asMap()) add(pet[stat], gain.asInt());
    }
    // Experience left over at the top level is dropped.
    if (pet["maxExp"].asInt() == 0) pet["curExp"] = 0;
}

void feed(ServerCall& call) {
    Value& player = call.player();
    ValueList pets = player["petDataList"].asList();
    const auto pet = std::ranges::find(pets, call.request["petId"], [](Value& one) { return one["infoId"]; });
    const int times = call.request["times"].asInt();
    // A pet at its top is refused before paying, and only single meals or tens are accepted, as
    // there are prices for just these two.
    if (pet == pets.end() || !isPetUnlocked(*pet) || (*pet)["maxExp"].asInt() == 0 ||
        (times != 1 && times != 10))
        throw Refusal{ReturnCodes::RET_DATA_ERROR};

    call.reply["petExp"] = player["ownPetExp"].asInt();
    pay(player["ownPetExp"], ServerTables::getParameter(times == 1 ? "petCost_a" : "petCost_b", 1),
        ReturnCodes::RET_NOT_ENOUGH_PET_EXP);
    grow(*pet, times * kExpOfAMeal);
    // Only the feeding that reaches the top gets here with maxExp 0, and the last pet has no
    // successor to unlock.
    if ((*pet)["maxExp"].asInt() == 0 && pet + 1 != pets.end()) pet[1]["isUnlocked"] = true;
    call.reply["petDataList"] = player["petDataList"] = pets;
    call.reply["petExp"] = player["ownPetExp"];
    tellAllProperties(call);
}

// The id of what has come of it; empty when the gems are too few, or of the top level.
std::string composeOnce(Value& stock, Value gem, const ValueList& table) {
    const int cost = gem["lvUpCost"].asInt();
    Value& count = stock[gem["infoId"].asString()];
    // A cost below 1 must stop here: composing would use up nothing, and the loop in compose that
    // repeats until an empty result would not end.
    if (cost < 1 || count.asInt() < cost) return "";
    for (Value next : table) {
        if (next["gemType"] != gem["gemType"] || next["gemLevel"].asInt() != gem["gemLevel"].asInt() + 1)
            continue;
        add(count, -cost);
        add(stock[next["infoId"].asString()], 1);
        return next["infoId"].asString();
    }
    return "";
}

// Composing can leave counts of 0 behind, which are dropped here so that the game gets only gems
// the player owns.
Value countGems(const Value& player) {
    ValueMap gems = memberOf(player, "ownPetGemMap").asMap();
    std::erase_if(gems, [](const auto& gem) { return gem.second.asInt() < 1; });
    return gems;
}

void compose(ServerCall& call) {
    Value& stock = call.player()["ownPetGemMap"];
    ValueList table = readRows("data/pet/petGem.json");
    // Lower levels come first, so gems made in one step can be used in a later one of the same
    // pass. At a cost of 3 each, nine gems of level 1 become three of level 2, and these one of
    // level 3.
    std::ranges::stable_sort(table, {}, [](const Value& gem) { return memberOf(gem, "gemLevel").asInt(); });
    if (const std::string gemId = call.request["gemId"].asString(); gemId.empty()) {
        for (const Value& gem : table)
            while (!composeOnce(stock, gem, table).empty()) continue;
    } else {
        const std::string result = composeOnce(stock, findGem(gemId), table);
        if (result.empty()) throw Refusal{ReturnCodes::RET_NOT_ENOUGH_ITEM};
        call.reply["resultInfoId"] = result;
    }
    call.reply["ownGemMap"] = stock = countGems(call.player());
}

// Counts each unlocked pet's own properties and those of the gems in its gemMap; gems lying in the
// stock add nothing.
PropertySource::Adds getPetAdds(const Value& player, const Value&) {
    PropertySource::Adds sum{};
    for (const Value& pet : memberOf(player, "petDataList").asList()) {
        if (!isPetUnlocked(pet)) continue;
        PropertySource::accumulate(sum, PropertySource::read(pet));
        for (const auto& [slot, gemId] : memberOf(pet, "gemMap").asMap())
            PropertySource::accumulate(sum, PropertySource::read(findGem(gemId.asString())));
    }
    return sum;
}

const PropertySource kPets(getPetAdds);

const ServerFunctions kFunctions{
    {"addPetExp", feed},
    {"composeGem", compose},
    {"record pets", [](ServerCall& call) { call.reply["ownPetGemMap"] = countGems(call.player()); }},
};

}  // namespace

}  // namespace Orvanta
