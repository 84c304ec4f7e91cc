/*
 * Reads the mines' levels and variables from data files and lets an online config write over them
 * entry by entry. Both sources end in the same two stores, so the getters don't care where a value
 * came from. The files have to be loaded first, or their rows would replace the online ones.
 */
#include "features/guild/goldmine/GoldMineTables.h"

#include "config/reading/TableFiles.h"
#include "record/json/JsonReader.h"

namespace Orvanta {

void GoldMineTables::loadCfgFromFile() {
    loadMineCfgFromFile();
    loadVariableFromFile();
}

void GoldMineTables::loadMineCfgFromFile() {
    forEachObject("data/goldMine/goldMine.json", [this](const JsonValue& row) { addRow(row); });
}

void GoldMineTables::loadVariableFromFile() {
    m_variables.loadVariableCfgFromFile("data/goldMine/goldMineVariable.json");
}

void GoldMineTables::loadMineLevelCfgList(const JsonValue& rows) {
    if (rows.IsArray()) forEachObject(rows, [this](const JsonValue& row) { addRow(row); });
}

void GoldMineTables::loadOnlineConfig(const JsonValue& config) {
    // Either list may be absent, and what was loaded before then stays.
    if (const JsonValue* rows = JsonReader::find(config, "goldMineList")) loadMineLevelCfgList(*rows);
    if (const JsonValue* rows = JsonReader::find(config, "goldMineVariableList"))
        m_variables.loadVariableCfg(*rows);
}

const GoldMineLevelCfg& GoldMineTables::getMineLevelCfg(int mineId, int level) const {
    static const GoldMineLevelCfg none;
    const auto* levels = findRecord(m_levels, mineId);
    const GoldMineLevelCfg* row = levels ? findRecord(*levels, level) : nullptr;
    return row ? *row : none;
}

int GoldMineTables::getMineUnlockLevel(int mineId) const {
    // Mine 3 is looked up as unlockGoldMine3, with 0 as the fallback.
    return Value(m_variables.getVariable("unlockGoldMine" + std::to_string(mineId), 0)).asInt();
}

int GoldMineTables::getMaxStealCount() const {
    return Value(m_variables.getVariable("stealNumber", 1)).asInt();
}

void GoldMineTables::addRow(const JsonValue& object) {
    GoldMineLevelCfg row;
    JsonReader::autoConvert(object, row);
    // The row has to be converted first, since its own id and level are the keys.
    m_levels[row.id][row.level] = row;
}

}  // namespace Orvanta
