#pragma once

#include <map>
#include <string>
#include <unordered_map>
#include <vector>

#include "battle/world/files/AddEntityParam.h"

class TiXmlElement;

namespace Orvanta {

// The game's named numbers. Each reader has its own default for a missing one.
class CommonFormulaParam {
public:
    void addParamByKey(const std::string& key, float value) { m_params[key] = value; }
    float getParamByKey(const std::string& key, float missing) const;

private:
    std::unordered_map<std::string, float> m_params;
};

// The game's named texts.
class CommonStringParam {
public:
    void addParamByKey(const std::string& key, const std::string& text) { m_params[key] = text; }
    // Empty when missing.
    std::string getParamByKey(const std::string& key) const;

private:
    std::unordered_map<std::string, std::string> m_params;
};

// How an icon is placed in its cell.
struct CellConfigInfo {
    std::string Path;
    float AnchorX = 0.5f;
    float AnchorY = 0.5f;
    float Rotation = 0;
    float ScaleX = 1;
    float ScaleY = 1;
    float PosX = 0;
    float PosY = 0;

    void loadingFromXmlElement(const TiXmlElement* element);
};

// Entities that enter a battle together.
struct EntityParams {
    std::string name;
    std::vector<AddEntityParam> entities;
};

// What a skill's levels cost and add, from a start level on.
struct SkillAdvanceSingleData {
    std::string advanceMtIds;
    float perLevAddRatio = 0;
};

// By start level.
using SkillStages = std::map<int, SkillAdvanceSingleData>;
using SkillAdvanceDataMap = std::map<std::string, SkillStages>;

// Named parameters, icon places, groups of entities and what each level needs.
class ParameterTables {
public:
    void loadFormulaParam();
    void loadCommonStringParam();

    void loadCellConfig();
    void addCellInfo(const CellConfigInfo& info);
    // Never null: a picture without a place of its own gets the common one.
    CellConfigInfo* getCellConfigInfo(const std::string& path);

    void loadEntityParamGroup();

    // Characters' levels have no file.
    void loadCharGrowExp() {}
    void loadTeamGrowExp();
    void loadVipGrowExp();
    // -1 when the level is missing.
    int getCharGrowExpByLevel(int level) const;
    int getTeamGrowExpByLevel(int level) const;
    int getEquipGrowExpByLevel(int level) const;
    int getVipGrowExpByLevel(int level) const;
    void setNwCharExpInfo(int level, int exp);
    void setNwTeamExpInfo(int level, int exp);
    void setNwEquipReinforceExpInfo(int level, int exp);
    void setNwVipExpInfo(int level, int exp);

    // A skill without stages of its own takes the common ones.
    void setNwSkillAdvanceDataMap(const SkillAdvanceDataMap& stages);
    const SkillAdvanceSingleData* getSkillAdvanceSingleData(const std::string& skillId, int level) const;
    int getStageIdxWithCurSkillLevel(const std::string& skillId, int level) const;
    float getSkillAdvancePerAddRatio(const std::string& skillId, int level) const;

    CommonFormulaParam m_commonFormulaParam;
    CommonStringParam m_commonStringParam;
    std::unordered_map<std::string, EntityParams> m_entityParamsMap;

private:
    const SkillStages& stagesOf(const std::string& skillId) const;

    std::map<std::string, CellConfigInfo> m_cellConfigMap;
    std::map<int, int> m_charGrowExpMap;
    std::map<int, int> m_teamGrowExpMap;
    std::map<int, int> m_equipGrowExpMap;
    std::map<int, int> m_vipGrowExpMap;
    SkillAdvanceDataMap m_skillAdvanceDataMap;
};

// The named parameters of the one configuration.
float getFormulaParam(const std::string& key, float missing);
std::string getStringParam(const std::string& key);

}  // namespace Orvanta
