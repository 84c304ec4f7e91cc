/*
 * Reads aids, formation entities, charts and sets, and answers lookups by id for the first three.
 * Files add records to the maps, while the describe functions tell how an online record fills a
 * new entry or updates a known one, the two being told apart by an empty Id. Looks, titles and
 * scales are copied from characters and NPCs during reading, so those have to be loaded first.
 * Fragments use the same lookups to find the entity they belong to.
 */
#include "config/tables/PolicyTables.h"

#include <rapidjson/document.h>

#include "config/ConfigDataManager.h"
#include "config/reading/OnlineRecords.h"
#include "config/reading/TableFiles.h"

namespace Orvanta {
namespace {

const Fields<AidEntInfo> kAidFields{
    {"power", &AidEntInfo::power},
    {"cdTime", &AidEntInfo::cdTime},
    {"isCanBeAttack", &AidEntInfo::isCanBeAttack},
    {"aidSingleDesc", &AidEntInfo::aidSingleDesc},
    {"Rarity", &AidEntInfo::Rarity},
    {"BaseStarLevel", &AidEntInfo::BaseStarLevel},
    {"appearSound", &AidEntInfo::appearSound},
    {"appearSoundDelay", &AidEntInfo::appearSoundDelay},
    {"SkillId", &AidEntInfo::SkillId},
};

// Read for a new entity only; an online record for a known one leaves these as they are.
const Fields<PolicyEntInfo> kPolicyEntFields{
    {"Id", &PolicyEntInfo::Id},
    {"HeadIcon", &PolicyEntInfo::HeadIcon},
    {"MMstart1", &PolicyEntInfo::MMstart1, 1},
    {"MMstart2", &PolicyEntInfo::MMstart2, 1},
    {"MMstart3", &PolicyEntInfo::MMstart3, 1},
    {"MMstart4", &PolicyEntInfo::MMstart4, 1},
    {"MMstart5", &PolicyEntInfo::MMstart5, 1},
};

// The server may change these.
const Fields<PolicyEntInfo> kPolicyValueFields{
    {"Title", &PolicyEntInfo::Title},
    {"Intro", &PolicyEntInfo::Intro},
    {"Desc", &PolicyEntInfo::Desc},
    {"Rarity", &PolicyEntInfo::Rarity},
    {"BaseStarLevel", &PolicyEntInfo::BaseStarLevel, 1},
};

// A missing name still adds a 0, so size and positions hold: with only atk 10 and hp 50 given,
// readStats returns 10, 0, 50, 0.
std::vector<int> readInts(const FieldSource& source, std::initializer_list<const char*> names) {
    std::vector<int> values;
    for (const char* name : names) values.push_back(source.getInt(name, 0));
    return values;
}

std::vector<int> readStats(const FieldSource& source) {
    return readInts(source, {"atk", "def", "hp", "skill"});
}

// What the character or else the NPC of this id looks like; null when there is neither.
const EntityBaseVisualInfo* findVisual(const std::string& id) {
    if (id.empty()) return nullptr;
    ConfigDataManager& config = *ConfigDataManager::getInstance();
    // The character comes first when an NPC has the same id.
    if (const CharacterEntInfo* character = config.getCharacterEntInfoById(id)) return &character->visual;
    if (const NPCEntInfo* npc = config.getNPCEntInfoById(id)) return &npc->visual;
    return nullptr;
}

// A known aid keeps its looks, and so does one without looks to take.
void readAid(const rapidjson::Value& object, const FieldSource& ids, AidEntInfo& info) {
    // Has to be asked before the next line fills the Id. File loading passes a fresh record, so
    // there it is true.
    const bool isNew = info.Id.empty();
    // Only the two ids come through the caller's source; the other members are read from the
    // object by JsonFields in both cases.
    info.Id = ids.getString("Id", "");
    info.RelateId = ids.getString("RelateId", "");
    const JsonFields source(object);
    kAidFields.read(source, info);
    info.stats = readStats(source);
    if (const EntityBaseVisualInfo* visual = findVisual(info.RelateId)) {
        // The full looks are copied once, so an online record does not undo what a known aid
        // already has. The scale is taken again each time, as the base for the object's own scale
        // below.
        if (isNew) info.visual = *visual;
        info.visual.ScaleX = visual->ScaleX;
        info.visual.ScaleY = visual->ScaleY;
    }
    // Comes after the copy, which would otherwise leave the related entity's rarity in the looks.
    info.visual.Rarity = info.Rarity;
    // Marks a scale that is not given, so a given -1 counts as missing too. With 1.2 from the
    // related entity, a ScaleX of 0.8 gives 0.8, and none leaves 1.2.
    constexpr float kKeepsScale = -1;
    if (const float scale = source.getFloat("ScaleX", kKeepsScale); scale != kKeepsScale)
        info.visual.ScaleX = scale;
    if (const float scale = source.getFloat("ScaleY", kKeepsScale); scale != kKeepsScale)
        info.visual.ScaleY = scale;
}

void readPolicyValues(const FieldSource& source, PolicyEntInfo& info) {
    kPolicyValueFields.read(source, info);
    info.colors = readInts(source, {"Color1", "Color2", "Color3", "Color4"});
    info.stats = readStats(source);
}

PolicyEntInfo readPolicyEnt(const rapidjson::Value& object) {
    const JsonFields source(object);
    PolicyEntInfo info;
    kPolicyEntFields.read(source, info);
    readPolicyValues(source, info);
    info.RelateId = source.getString("RelateId", "");
    if (info.RelateId.empty()) return info;
    if (const CharacterEntInfo* character =
            ConfigDataManager::getInstance()->getCharacterEntInfoById(info.RelateId)) {
        // Runs after the object was read, so the character wins for these four members, while Desc
        // stays the entity's own. When the character is unknown, the object's values remain.
        info.Title = character->visual.Title;
        info.Intro = character->visual.Intro;
        info.HeadIcon = character->visual.HeadIcon;
        info.Rarity = character->visual.Rarity;
    }
    return info;
}

const Fields<PolicySetInfo> kSetFields{
    {"Id", &PolicySetInfo::Id},
    {"Title", &PolicySetInfo::Title},
    {"Desc", &PolicySetInfo::Desc},
    {"BuffDesc", &PolicySetInfo::BuffDesc},
    {"iconFile", &PolicySetInfo::iconFile},
    {"policyEntIds", &PolicySetInfo::policyEntIds},
    {"effectTypes", &PolicySetInfo::effectTypes},
    {"effectParams", &PolicySetInfo::effectParams},
    {"specialIds", &PolicySetInfo::specialIds},
    {"power", &PolicySetInfo::power},
};

}  // namespace

PolicySetInfo PolicySetInfo::read(const rapidjson::Value& object) {
    PolicySetInfo set;
    kSetFields.read(object, set);
    set.policyEntIdSet = {set.policyEntIds.begin(), set.policyEntIds.end()};
    return set;
}

template <>
RecordFields<AidEntInfo> describe() {
    return RecordFields<AidEntInfo>{}.then(
        [](const JsonValue& object, AidEntInfo& info) { readAid(object, OnlineFields(object), info); });
}
// A known entity gets only the values, colors and stats; its icon and star factors stay. Unlike in
// readPolicyEnt, nothing is taken from a character here, so the title, intro and rarity of the
// online record stand.
template <>
RecordFields<PolicyEntInfo> describe() {
    return RecordFields<PolicyEntInfo>{}.then([](const JsonValue& object, PolicyEntInfo& info) {
        const OnlineFields source(object);
        const bool isNew = info.Id.empty();
        if (isNew) kPolicyEntFields.read(source, info);
        readPolicyValues(source, info);
    });
}

void PolicyTables::loadAidEntXML() {
    forEachObject("data/object/aidEntInfo.json", [this](const rapidjson::Value& object) {
        AidEntInfo info;
        readAid(object, JsonFields(object), info);
        addAidEntInfo(info.Id, info);
    });
}

void PolicyTables::addAidEntInfo(const std::string& id, const AidEntInfo& info) {
    m_aidEntInfoMap.emplace(id, info);
}

AidEntInfo* PolicyTables::getAidEntInfoById(const std::string& id) {
    return findRecord(m_aidEntInfoMap, id);
}

void PolicyTables::loadPolicyXML() {
    // No file is read: the single chart is put together here.
    PolicyDataInfo info;
    info.id = "Policy7";
    info.itemData = ConfigDataManager::getInstance()->getItemDataByName(info.id);
    info.visualBattlePoint = 1680;
    info.layoutFile = "UI/FuncMenuLayerRes/PolicyUI/PolicyMapNode7.csb";
    // Without this, emplace would keep the chart of an earlier load along with its old itemData.
    // Pointers from getPolicyInfoByName end here.
    m_policyInfoMap.clear();
    addPolicyInfo(info.id, info);
}

void PolicyTables::addPolicyInfo(const std::string& name, const PolicyDataInfo& info) {
    m_policyInfoMap.emplace(name, info);
}

PolicyDataInfo* PolicyTables::getPolicyInfoByName(const std::string& name) {
    return findRecord(m_policyInfoMap, name);
}

void PolicyTables::loadPolicyEntXML() {
    forEachObject("data/object/policyEntInfo.json", [this](const rapidjson::Value& object) {
        const PolicyEntInfo info = readPolicyEnt(object);
        addPolicyEntInfo(info.Id, info);
    });
}

void PolicyTables::addPolicyEntInfo(const std::string& id, const PolicyEntInfo& info) {
    m_policyEntInfoMap.emplace(id, info);
}

PolicyEntInfo* PolicyTables::getPolicyEntInfoById(const std::string& id) {
    return findRecord(m_policyEntInfoMap, id);
}

CharacterEntInfo* FragmentDataInfo::getRelateCharacterEntInfo() const {
    // The relateId alone does not tell which table it belongs to, so the type decides. Of the
    // three getters, at most one finds something for a given fragment.
    if (type != ItemType::PlayRole) return nullptr;
    return ConfigDataManager::getInstance()->getCharacterEntInfoById(relateId);
}

AidEntInfo* FragmentDataInfo::getRelateAidEntInfo() const {
    if (type != ItemType::AidRole) return nullptr;
    return ConfigDataManager::getInstance()->getAidEntInfoById(relateId);
}

PolicyEntInfo* FragmentDataInfo::getRelatePolicyEntInfo() const {
    if (type != ItemType::PolicyRole) return nullptr;
    return ConfigDataManager::getInstance()->getPolicyEntInfoById(relateId);
}

}  // namespace Orvanta
