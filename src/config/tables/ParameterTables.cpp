/*
 * Keeps number and text parameters, icon placements, entity groups, experience per level and skill
 * stages, and answers lookups on them. The load methods fill the maps from JSON and XML files; the
 * setNw methods overwrite single experience levels or replace the skill stages as a whole.
 * Experience and cells from files are added with emplace, which skips a key already present, so
 * loading belongs before the setters and before the cell lookups.
 */
#include "config/tables/ParameterTables.h"

#include <rapidjson/document.h>
#include <tinyxml.h>

#include "battle/world/files/WorldIO.h"
#include "config/ConfigDataManager.h"
#include "config/reading/JsonValues.h"
#include "config/reading/TableFiles.h"
#include "core/files/AttributeValues.h"

namespace Orvanta {
namespace {

const Fields<CellConfigInfo> kCellFields{
    {"Path", &CellConfigInfo::Path},           {"Rotation", &CellConfigInfo::Rotation},
    {"AnchorX", &CellConfigInfo::AnchorX, .5}, {"AnchorY", &CellConfigInfo::AnchorY, .5},
    {"ScaleX", &CellConfigInfo::ScaleX, 1},    {"ScaleY", &CellConfigInfo::ScaleY, 1},
    {"PosX", &CellConfigInfo::PosX},           {"PosY", &CellConfigInfo::PosY},
};

int expOfLevel(const std::map<int, int>& table, int level) {
    const int* exp = findRecord(table, level);
    return exp ? *exp : -1;
}

void loadGrowExp(const std::string& path, const char* levelName, const char* expName,
                 std::map<int, int>& table) {
    forEachObject(path, [&](const rapidjson::Value& object) {
        // A missing member reads as 0, so an object without a level lands on level 0. The first
        // value of a level stays, also one that a setter stored before loading.
        table.emplace(getIntByKey(object, levelName, 0), getIntByKey(object, expName, 0));
    });
}

}  // namespace

float CommonFormulaParam::getParamByKey(const std::string& key, float missing) const {
    const auto found = m_params.find(key);
    return found == m_params.end() ? missing : found->second;
}

std::string CommonStringParam::getParamByKey(const std::string& key) const {
    const auto found = m_params.find(key);
    return found == m_params.end() ? "" : found->second;
}

float getFormulaParam(const std::string& key, float missing) {
    return ConfigDataManager::getInstance()->m_commonFormulaParam.getParamByKey(key, missing);
}

std::string getStringParam(const std::string& key) {
    return ConfigDataManager::getInstance()->m_commonStringParam.getParamByKey(key);
}

int ParameterTables::getCharGrowExpByLevel(int level) const {
    return expOfLevel(m_charGrowExpMap, level);
}

int ParameterTables::getTeamGrowExpByLevel(int level) const {
    return expOfLevel(m_teamGrowExpMap, level);
}

int ParameterTables::getEquipGrowExpByLevel(int level) const {
    return expOfLevel(m_equipGrowExpMap, level);
}

int ParameterTables::getVipGrowExpByLevel(int level) const {
    return expOfLevel(m_vipGrowExpMap, level);
}

void ParameterTables::setNwCharExpInfo(int level, int exp) {
    m_charGrowExpMap[level] = exp;
}

void ParameterTables::setNwTeamExpInfo(int level, int exp) {
    m_teamGrowExpMap[level] = exp;
}

void ParameterTables::setNwEquipReinforceExpInfo(int level, int exp) {
    m_equipGrowExpMap[level] = exp;
}

void ParameterTables::setNwVipExpInfo(int level, int exp) {
    m_vipGrowExpMap[level] = exp;
}

void CellConfigInfo::loadingFromXmlElement(const TiXmlElement* element) {
    kCellFields.read(element, *this);
}

void ParameterTables::loadFormulaParam() {
    forEachObject("data/common/commonFloatFactor.json", [this](const rapidjson::Value& object) {
        // A repeated id overwrites the earlier value. A record without a value stores 0, which
        // then hides the default that the reader passes.
        m_commonFormulaParam.addParamByKey(getStringByKey(object, "id", ""),
                                           getFloatByKey(object, "value", 0));
    });
}

void ParameterTables::loadCommonStringParam() {
    forEachObject("data/common/commonStringFactor.json", [this](const rapidjson::Value& object) {
        m_commonStringParam.addParamByKey(getStringByKey(object, "id", ""),
                                          getStringByKey(object, "value", ""));
    });
}

void ParameterTables::loadCellConfig() {
    forEachElement("data/common/CellConfig.xml", "CellConfig", [this](const TiXmlElement& element) {
        CellConfigInfo info;
        info.loadingFromXmlElement(&element);
        addCellInfo(info);
    });
}

void ParameterTables::addCellInfo(const CellConfigInfo& info) {
    m_cellConfigMap.emplace(info.Path, info);
}

CellConfigInfo* ParameterTables::getCellConfigInfo(const std::string& path) {
    // An unknown path gets a default record that stays in the map, so changes made through the
    // pointer show in later lookups. It also makes a later addCellInfo for that path do nothing.
    // The pointer survives the adding of other paths, since std::map does not move its nodes.
    const auto [entry, isNew] = m_cellConfigMap.try_emplace(path);
    if (isNew) entry->second.Path = path;
    return &entry->second;
}

void ParameterTables::loadEntityParamGroup() {
    forEachElement("data/entityGroup/entityGroup.xml", nullptr, [this](const TiXmlElement& element) {
        const std::string name = getStringValue(&element, "name", "");
        // Elements with the same name share one group, and those without a name share the group
        // under the empty string.
        EntityParams& group = m_entityParamsMap[name];
        group.name = name;
        WorldIO::parseEntity(&element, group.entities);
        for (AddEntityParam& entity : group.entities) entity.groupId = name;
    });
}

void ParameterTables::loadTeamGrowExp() {
    loadGrowExp("data/teamGrow/teamExp.json", "level", "exp", m_teamGrowExpMap);
}

void ParameterTables::loadVipGrowExp() {
    loadGrowExp("data/vip/vipExp.json", "Level", "needExp", m_vipGrowExpMap);
}

void ParameterTables::setNwSkillAdvanceDataMap(const SkillAdvanceDataMap& stages) {
    m_skillAdvanceDataMap = stages;
}

const SkillStages& ParameterTables::stagesOf(const std::string& skillId) const {
    static const SkillStages kNone;
    const SkillStages* stages = findRecord(m_skillAdvanceDataMap, skillId);
    // The common stages step in only when the skill has no entry at all. An entry with an empty
    // map is returned as it is and gives no stages.
    if (!stages) stages = findRecord(m_skillAdvanceDataMap, "ads_common");
    return stages ? *stages : kNone;
}

const SkillAdvanceSingleData* ParameterTables::getSkillAdvanceSingleData(const std::string& skillId,
                                                                         int level) const {
    // Matches a start level exactly: with stages at 1 and 11, level 11 finds a record and level 5
    // gives null.
    return findRecord(stagesOf(skillId), level);
}

int ParameterTables::getStageIdxWithCurSkillLevel(const std::string& skillId, int level) const {
    const SkillStages& stages = stagesOf(skillId);
    if (stages.empty()) return 0;
    // upper_bound passes the stages that start at or below the level. With starts 1, 11 and 21,
    // level 15 passes two, so the index is 1; level 0 passes none and gives -1.
    return static_cast<int>(std::distance(stages.begin(), stages.upper_bound(level))) - 1;
}

float ParameterTables::getSkillAdvancePerAddRatio(const std::string& skillId, int level) const {
    const SkillStages& stages = stagesOf(skillId);
    const auto next = stages.upper_bound(level);
    // Takes the last stage already reached: with starts 1 and 11, level 15 uses the ratio of 11. A
    // level before the first start, or a skill without stages, gives 1.
    return next == stages.begin() ? 1 : std::prev(next)->second.perLevAddRatio;
}

}  // namespace Orvanta
