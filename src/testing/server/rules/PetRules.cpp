#include "testing/server/rules/PetRules.h"

#include "testing/server/ServerTables.h"
#include "testing/server/memberOf.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {

Value findGem(const std::string& gemId) {
    return gemId.empty() ? Value() : ServerTables::findRow("data/pet/petGem.json", "infoId", gemId);
}

bool isPetUnlocked(const Value& pet) {
    return memberOf(pet, "isUnlocked").asBool() || memberOf(pet, "unlock_level").asInt() == -1;
}

void setPetGems(Value& player, Value change) {
    ValueList pets = player["petDataList"].asList();
    const auto pet = std::ranges::find(pets, change["petInfoId"], [](Value& one) { return one["infoId"]; });
    if (pet == pets.end()) return;
    Value stock = player["ownPetGemMap"];
    for (const auto& [slot, fitted] : ValueMap((*pet)["gemMap"].asMap())) {
        const std::string wanted = change["gemSetmap"][slot].asString();
        if (!fitted.asString().empty()) add(stock[fitted.asString()], 1);
        if (!wanted.empty()) add(stock[wanted], -1);
        (*pet)["gemMap"][slot] = wanted;
    }
    if (std::ranges::any_of(stock.asMap(), [](const auto& gem) { return gem.second.asInt() < 0; })) return;
    player["ownPetGemMap"] = stock;
    player["petDataList"] = pets;
}

}  // namespace Orvanta
