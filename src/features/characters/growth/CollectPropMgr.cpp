/*
 * Keeps a table of the bonuses that owned entities give, and scales a bonus by star level. Every
 * way of loading ends in loadConfigListValue, which stores entries by Id, so a later load
 * overrides equal ids and leaves the others. calcProps looks the entry up and lets it weight its
 * own values.
 */
#include "features/characters/growth/CollectPropMgr.h"

#include "config/reading/TableFiles.h"
#include "engine/io/FileUtils.h"
#include "record/json/JsonReader.h"
#include "record/types/BattlePoint.h"

namespace Orvanta {

namespace {

using Entry = CollectPropCfg;

const Fields<Entry> kEntryFields{
    {"Id", &Entry::Id},
    {"atk", &Entry::atk},
    {"def", &Entry::def},
    {"hp", &Entry::hp},
    {"skill", &Entry::skill},
    {"char_star1", &Entry::char_star1, 1.0f},
    {"char_star2", &Entry::char_star2, 1.5f},
    {"char_star3", &Entry::char_star3, 2.0f},
    {"char_star4", &Entry::char_star4, 2.5f},
    {"char_star5", &Entry::char_star5, 3.0f},
};

}  // namespace

float CollectPropCfg::getWeight(int starLevel) const {
    const float weights[] = {char_star1, char_star2, char_star3, char_star4, char_star5};
    // Star level 3 reads index 2, thus char_star3; 0 or 6 would fall outside the array and gets
    // the neutral weight 1.
    return starLevel >= 1 && starLevel <= 5 ? weights[starLevel - 1] : 1;
}

CharPropsData CollectPropCfg::calcProps(int starLevel) const {
    // The cast drops the fraction: with weight 1.5, a value of 15 becomes 22.
    const auto weighted = [weight = getWeight(starLevel)](int value) {
        return static_cast<int>(weight * static_cast<float>(value));
    };
    CharPropsData props{weighted(atk), weighted(def), weighted(hp), weighted(skill)};
    // Computed from the weighted, cut values, so that power agrees with the four numbers beside
    // it.
    props.power = calcBattlePoint(props.atk, props.def, props.hp, props.skill);
    return props;
}

CollectPropMgr* CollectPropMgr::getInstance() {
    static CollectPropMgr instance;
    return &instance;
}

void CollectPropMgr::loadConfigFromFile(const std::string& path) {
    JsonDocument entries;
    if (parseJson(FileUtils::instance().readFile(path), entries)) loadConfigListValue(entries);
}

void CollectPropMgr::loadConfig(const JsonValue& config, const char* key) {
    if (const JsonValue* entries = JsonReader::find(config, key)) loadConfigListValue(*entries);
}

void CollectPropMgr::loadConfigListValue(const JsonValue& entries) {
    forEachObject(entries, [this](const JsonValue& object) {
        Entry entry;
        kEntryFields.read(object, entry);
        // The field table has no power, so it is derived here once the four values are read.
        entry.power = calcBattlePoint(entry.atk, entry.def, entry.hp, entry.skill);
        m_entries[entry.Id] = entry;
    });
}

const CollectPropCfg& CollectPropMgr::getCfg(const std::string& infoId) const {
    // Static, because the method returns a reference, which must outlive the call.
    static const Entry none;
    const Entry* entry = findRecord(m_entries, infoId);
    return entry ? *entry : none;
}

CharPropsData CollectPropMgr::calcProps(const std::string& infoId, int starLevel) const {
    return getCfg(infoId).calcProps(starLevel);
}

}  // namespace Orvanta
