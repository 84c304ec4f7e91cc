#include "player/rules/AppointConfigId.h"

#include "config/tables/ParameterTables.h"

namespace Orvanta {
namespace {

// The first answer stays.
const std::string& itemIdOf(const std::string& key) {
    static std::map<std::string, std::string> ids;
    std::string& id = ids[key];
    if (id.empty()) id = getStringParam(key);
    if (id.empty()) id = key;
    return id;
}

}  // namespace

const std::string& AppointConfigId::getSpeakerItemId() {
    return itemIdOf("Consumables_speaker");
}
const std::string& AppointConfigId::getSweepItemId() {
    return itemIdOf("Consumables_sweep");
}
const std::string& AppointConfigId::delete_getWorldBossInspireItemId() {
    return itemIdOf("Consumables_worldInspire");
}
const std::string& AppointConfigId::delete_getGuildBossInspireItemId() {
    return itemIdOf("Consumables_guildInspire");
}
const std::string& AppointConfigId::getExpScrollItemId() {
    return itemIdOf("Consumables_exp");
}

}  // namespace Orvanta
