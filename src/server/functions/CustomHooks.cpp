// By these the server changes the player's money, energy and goods along with any custom message.
#include "core/base/ClampedNumbers.h"
#include "player/money/DeedPrice.h"
#include "record/EnergyClock.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersCustom.h"
#include "server/transport/NetworkAlerts.h"

namespace Orvanta {
namespace {

void onTest(const std::string&, const Value& value, const std::string&) {
    showNetworkAlert("", "test custom func:" + value.asString(), nullptr, false);
}

// The member pointer chooses which of the record's stocks grows, so one loop serves items,
// materials and fragments. The map's keys are ids and its values are the counts to add.
void addAll(const Value& counts, void (GameRecord::*add)(const std::string&, int)) {
    for (const auto& [id, count] : counts.asMap()) (GameRecord::getInstance()->*add)(id, count.asInt());
}

// Money and energy come as one number, goods as a map from id to count. A kind that isn't listed
// here is passed over without an error.
void addGoods(const std::string& kind, const Value& value) {
    GameRecord& record = *GameRecord::getInstance();
    if (kind == "gold")
        record.addGoldCoin(value.asInt());
    else if (kind == "copper")
        record.addCopperCoin(value.asInt());
    else if (kind == "energy")
        record.addEnergy(value.asInt());
    else if (kind == "itemMap")
        addAll(value, &GameRecord::addItems);
    else if (kind == "materialMap")
        addAll(value, &GameRecord::addMaterials);
    else if (kind == "fragmentMap")
        addAll(value, &GameRecord::addFragments);
}

void onAddHole(const std::string&, const Value& value, const std::string&) {
    for (const auto& [kind, goods] : value.asMap()) addGoods(kind, goods);
    // Saved once, after all kinds have been added, and not for each of them.
    GameRecord::getInstance()->save();
}

void onGold(const std::string&, const Value& value, const std::string&) {
    // This value is the new total, while the "gold" of `onAddHole` is an amount to add.
    takeGoldTotal(value.asInt());
}

void onFragment(const std::string&, const Value& value, const std::string&) {
    const std::string id = value.asMap().at("id").asString();
    const int count = value.asMap().at("count").asInt();
    GameRecord& record = *GameRecord::getInstance();
    const auto owned = record.firstAttr_ownFragmentMap.find(id);
    noteTold(id);
    // The server sends the count to be owned, but the record can only be told a change. With 5
    // owned, a count of 8 adds 3 and a count of 2 takes 3 away; an id not owned yet counts as 0.
    record.addFragments(
        id, clampedDifference(count, owned == record.firstAttr_ownFragmentMap.end() ? 0 : owned->second));
}

// A countdown under way goes on.
void onEnergyTime(const std::string&, const Value& value, const std::string&) {
    GameRecord& record = *GameRecord::getInstance();
    // The energy is a total and is taken in any case; only the time left depends on the clock.
    takeEnergyTotal(value.asMap().at("energy").asInt());
    if (EnergyClock::getInstance()->getSecondsToNext() <= 0)
        record.setEnergyLeftTime(value.asMap().at("leftTime").asInt());
}

// The array exists for its initializers: they register the hooks while the program's static
// objects are being set up, so nobody has to call for it.
const int kHooks[]{WebServersCustom::addCustomHook("on_test", onTest),
                   WebServersCustom::addCustomHook("on_add_hole", onAddHole),
                   WebServersCustom::addCustomHook("on_gold", onGold),
                   WebServersCustom::addCustomHook("on_fragment", onFragment),
                   WebServersCustom::addCustomHook("on_energy_time", onEnergyTime)};

}  // namespace
}  // namespace Orvanta
