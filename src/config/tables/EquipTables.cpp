#include "config/tables/EquipTables.h"

#include <rapidjson/document.h>

#include "config/ConfigDataManager.h"
#include "config/reading/JsonValues.h"
#include "config/reading/OnlineRecords.h"
#include "config/reading/TableFiles.h"
#include "core/base/Chances.h"
#include "core/base/Logging.h"
#include "core/text/TextHelpers.h"

namespace Orvanta {
namespace {

const Fields<EquipBaseDataInfo> kEquipFields{
    {"Id", &EquipBaseDataInfo::id},
    {"ApartName", &EquipBaseDataInfo::ApartName},
    {"SkinId", &EquipBaseDataInfo::SkinId},
    {"CharacterType", &EquipBaseDataInfo::CharacterType, "_"},
};

const Fields<EquipBaseDataInfo> kEquipValueFields{
    {"Color", &EquipBaseDataInfo::Color}, {"Atk", &EquipBaseDataInfo::Atk},
    {"Def", &EquipBaseDataInfo::Def},     {"Hp", &EquipBaseDataInfo::Hp},
    {"Skill", &EquipBaseDataInfo::Skill},
};

const Fields<EquipBaseDataInfo> kEquipBuffFields{
    {"BuffIds", &EquipBaseDataInfo::BuffIds, "_"},
    {"BuffProbs", &EquipBaseDataInfo::BuffProbs, "_"},
};

// The server never sends these.
const Fields<EquipBaseDataInfo> kEquipFileFields{
    {"visualEffectId", &EquipBaseDataInfo::visualEffectId},
    {"CriProb", &EquipBaseDataInfo::CriProb},
    {"CriVal", &EquipBaseDataInfo::CriVal},
    {"Accuracy", &EquipBaseDataInfo::Accuracy},
    {"ArmorBreak", &EquipBaseDataInfo::ArmorBreak},
    {"RequireLevel", &EquipBaseDataInfo::RequireLevel},
};

const Fields<EquipSetInfo> kEquipSetFields{
    {"Id", &EquipSetInfo::Id},           {"Title", &EquipSetInfo::Title},   {"Desc", &EquipSetInfo::Desc},
    {"SrcName", &EquipSetInfo::SrcName}, {"Rarity", &EquipSetInfo::Rarity}, {"equips", &EquipSetInfo::equips},
};

// In this order: a later file's piece replaces an earlier one of the same id.
constexpr const char* kEquipFiles[] = {
    "SwordInfo",  "SpearInfo",    "RodInfo",  "DaggerInfo", "GlovesInfo", "DoubleSwordsInfo", "ArmorInfo",
    "HelmetInfo", "NecklaceInfo", "RingInfo", "BowInfo",    "GunvInfo",   "DancerInfo",       "ScholarInfo",
};

bool isEquipComplete(const rapidjson::Value& object) {
    using Value = rapidjson::Value;
    return hasMembers(object, {"Id", "ApartName", "SkinId", "CharacterType"}, &Value::IsString) &&
           hasMembers(object, {"Hp", "Atk", "Def", "Skill", "Color", "RequireLevel"}, &Value::IsInt) &&
           hasMembers(object, {"CriProb", "CriVal", "Accuracy", "ArmorBreak"}, &Value::IsNumber);
}

void readEquip(const FieldSource& source, IfMissing rule, EquipBaseDataInfo& info) {
    kEquipFields.read(source, info, rule);
    kEquipValueFields.read(source, info);
    // Who says nothing of the effects leaves both lists.
    if (rule == IfMissing::keep && source.getString("BuffIds", {}).empty()) return;
    kEquipBuffFields.read(source, info, rule);
    if (info.BuffIds.empty()) info.BuffProbs.clear();
}

void readBonuses(const rapidjson::Value& object, EquipSetInfo& info) {
    constexpr std::pair<const char*, const char*> kBonuses[] = {
        {"addType1", "addParam1"}, {"addType2", "addParam2"}, {"addType3", "addParam3"}};
    for (const auto& [typeName, paramName] : kBonuses) {
        const int type = getIntByKey(object, typeName, -1);
        const int param = getIntByKey(object, paramName, -1);
        if (type == -1 || param == -1) continue;
        info.addTypes.push_back(type);
        info.addParams.push_back(param);
    }
}

ForgeEntInfo readSmith(const rapidjson::Value& object) {
    const std::string charId = getStringByKey(object, "charId", "");
    return {.name = "forge_" + charId,
            .charId = charId,
            .desc = getStringByKey(object, "desc", ""),
            .attach = {{ForgeAttachType::Quality, getFloatByKey(object, "quality", 0)},
                       {ForgeAttachType::ReduceCost, getFloatByKey(object, "reduceCost", 0)}}};
}

std::vector<ForgeItemTableInfo> readForgeSlots(const rapidjson::Value& object) {
    std::vector<ForgeItemTableInfo> slots;
    for (const std::string& kind : splitToStringList(getStringByKey(object, "slots", ""), ","))
        slots.push_back({kind, 1});
    return slots;
}

bool canWear(const EquipBaseDataInfo& equip, JobType job) {
    return isInVector(equip.CharacterType, static_cast<int>(job)) >= 0 ||
           isInVector(equip.CharacterType, -1) >= 0;
}

// What the forge makes: a weapon for a job, or a piece that every job wears.
struct ForgeProduct {
    const char* slot;
    std::optional<JobType> job;
};

const std::map<ForgeEquipType, ForgeProduct> kForgeProducts{
    {ForgeEquipType::Sword, {"Weapon", JobType::Sword}},
    {ForgeEquipType::Spear, {"Weapon", JobType::Hercule}},
    {ForgeEquipType::Rod, {"Weapon", JobType::Master}},
    {ForgeEquipType::Dagger, {"Weapon", JobType::Assa}},
    {ForgeEquipType::Gloves, {"Weapon", JobType::Fist}},
    {ForgeEquipType::DoubleSwords, {"Weapon", JobType::GSword}},
    {ForgeEquipType::Armor, {"Body", {}}},
    {ForgeEquipType::Helmet, {"Hat", {}}},
    {ForgeEquipType::Necklace, {"Acc", {}}},
    {ForgeEquipType::Ring, {"Acc", {}}},
};

int drawForgedRarity() {
    return ChooseProbability({0.7f, 0.3f}) == 0 ? Random::between(14, 15) : Random::between(31, 32);
}

}  // namespace

// What the server says of a known piece leaves its looks and its wearers, unless it names others.
template <>
RecordFields<EquipBaseDataInfo> describe() {
    return RecordFields<EquipBaseDataInfo>{}.then([](const JsonValue& object, EquipBaseDataInfo& info) {
        readEquip(OnlineFields(object), IfMissing::keep, info);
        info.itemData = ConfigDataManager::getInstance()->getItemDataByName(info.id);
    });
}
template <>
RecordFields<EquipSetInfo> describe() {
    return RecordFields<EquipSetInfo>{}.then([](const JsonValue& object, EquipSetInfo& info) {
        kEquipSetFields.read(object, info);
        readBonuses(object, info);
    });
}

void EquipTables::loadEquipInfo() {
    for (const char* name : kEquipFiles)
        forEachObject("data/equip/" + std::string(name) + ".json", [this](const rapidjson::Value& object) {
            if (!isEquipComplete(object)) return;
            EquipBaseDataInfo info;
            readEquip(JsonFields(object), IfMissing::setDefault, info);
            kEquipFileFields.read(object, info);
            addEquipInfo(info.id, info);
        });
    forEachObject("data/equip/ForgeEntInfo.json", [this](const rapidjson::Value& object) {
        const ForgeEntInfo smith = readSmith(object);
        addForgeEntInfo(smith.name, smith);
    });
    forEachObject("data/equip/ForgeItemTable.json", [this](const rapidjson::Value& object) {
        addForgeItemTableInfo(getStringByKey(object, "type", ""), readForgeSlots(object));
    });
}

void EquipTables::addEquipInfo(const std::string& id, const EquipBaseDataInfo& info) {
    EquipBaseDataInfo& stored = m_equipInfoMap[id];
    stored = info;
    if (!stored.itemData) stored.itemData = ConfigDataManager::getInstance()->getItemDataByName(id);
}

EquipBaseDataInfo* EquipTables::getEquipDataInfoById(const std::string& id) {
    return findRecord(m_equipInfoMap, id);
}

CharacterEquipType EquipTables::getCharEquipTypeByTypeStr(const std::string& slot) const {
    if (slot == "Body") return CharacterEquipType::Body;
    if (slot == "Weapon") return CharacterEquipType::Weapon;
    if (slot == "Acc") return CharacterEquipType::Acc;
    return CharacterEquipType::Hat;
}

std::vector<std::string> EquipTables::findEquipIds(const std::string& slot, std::optional<JobType> job,
                                                   int rarity) const {
    std::vector<std::string> ids;
    for (const auto& [id, equip] : m_equipInfoMap)
        if (equip.ApartName == slot && equip.itemData->Rarity == rarity && (!job || canWear(equip, *job)))
            ids.push_back(id);
    return ids;
}

std::string EquipTables::chooseEquipInfoIdByJobAndRarity(const std::string& slot, JobType job, int rarity) {
    const std::vector<std::string> ids = findEquipIds(slot, job, rarity);
    if (ids.empty()) return {};
    return ids[static_cast<std::size_t>(Random::between(0, static_cast<int>(ids.size()) - 1))];
}

std::string EquipTables::getEquipIdByQuality(int quality, ForgeEquipType type) {
    const ForgeProduct* product = findRecord(kForgeProducts, type);
    if (quality < 1 || !product) return {};
    const std::vector<std::string> ids = findEquipIds(product->slot, product->job, drawForgedRarity());
    if (!ids.empty()) return ids.front();
    LogError("getEquipIdByQuality", "The equip result ids is empty!please check equip config");
    return {};
}

void EquipTables::loadEquipSetXML() {
    forEachObject("data/equip/EquipSetInfo.json", [this](const rapidjson::Value& object) {
        constexpr std::size_t kMaxPieces = 4;
        EquipSetInfo info;
        kEquipSetFields.read(object, info);
        if (info.equips.size() > kMaxPieces) info.equips.resize(kMaxPieces);
        readBonuses(object, info);
        addEquipSetInfo(info.Id, info);
    });
}

void EquipTables::addEquipSetInfo(const std::string& id, const EquipSetInfo& info) {
    m_equipSetInfoMap.emplace(id, info);
}

void EquipTables::setNwEquipSetInfo(const EquipSetInfo& info) {
    m_equipSetInfoMap[info.Id] = info;
}

void EquipTables::rebuildEquipSetInfo() {
    m_equipSetIndex.clear();
    for (const auto& [setId, set] : m_equipSetInfoMap)
        for (const std::string& equipId : set.equips) m_equipSetIndex.emplace(equipId, setId);
    for (auto& [id, equip] : m_equipInfoMap) {
        const std::string* setId = findRecord(m_equipSetIndex, id);
        equip.equipSetId = setId ? *setId : "";
    }
}

void EquipTables::addForgeEntInfo(const std::string& id, const ForgeEntInfo& info) {
    m_forgeEntInfoMap.emplace(id, info);
}

ForgeEntInfo* EquipTables::getForgeEntInfoMapByName(const std::string& id) {
    return findRecord(m_forgeEntInfoMap, id);
}

void EquipTables::addForgeItemTableInfo(const std::string& id, const std::vector<ForgeItemTableInfo>& info) {
    m_forgeItemTableInfoMap.emplace(id, info);
}

std::vector<ForgeItemTableInfo> EquipTables::getForgeItemTableInfoMapByName(const std::string& id) const {
    const std::vector<ForgeItemTableInfo>* info = findRecord(m_forgeItemTableInfoMap, id);
    return info ? *info : std::vector<ForgeItemTableInfo>();
}

}  // namespace Orvanta
