#pragma once

#include <map>
#include <string>
#include <vector>

#include "features/companions/souls/ModuleVariable.h"
#include "record/json/Json.h"
#include "record/types/SoulCfg.h"

namespace Orvanta {

// A forecast; nothing is rolled.
struct SoulDecomposeDopeOutResult {
    // What is used up.
    std::string itemId;
    std::vector<Ingredient> certain;
    std::vector<Ingredient> possible;
};

// The tables of souls: packaged, then merged with the server's. What they lack is answered by a default row.
class SoulTables {
public:
    void loadSoulCfgFromFile();
    void loadSoulVariableCfgFromFile();
    void loadSoulLevelCfgFromFile();
    void loadSoulAdvanceLevelCfgFromFile();
    void loadSoulDecomposeCfgFromFile();
    void loadSoulLightFromFile();
    void loadSoulUICfgFromFile();
    void loadOnlineConfig(const JsonValue& config);

    // A row whose level isn't below the length of the whole list is dropped.
    void loadSoulLevelCfgList(const JsonValue& rows);
    void loadSoulLevelCfgList(const std::vector<SoulLevelCfg>& rows);
    void loadSoulAdvanceLevelCfgList(const JsonValue& rows);
    void loadSoulAdvanceLevelCfgList(const std::vector<SoulAdvanceLevelCfg>& rows);
    // Unless they are none, these rows replace those of all souls.
    void loadSoulDecomposeCfgList(const JsonValue& rows);
    void loadSoulDecomposeCfgList(const std::vector<SoulDecomposeCfg>& rows);
    void loadSoulUICfg(const JsonValue& rows);
    void appendSoulLevelCfg(const SoulLevelCfg& row);
    void appendSoulAdvanceLevelCfg(const SoulAdvanceLevelCfg& row);
    void appendSoulDecomposeCfg(const SoulDecomposeCfg& row);

    const std::map<int, SoulCfg>& getCfgs() const { return m_cfgs; }
    const SoulCfg& getSoulCfg(int soulId) const;
    const SoulLevelCfg& getSoulLevelCfg(int soulId, int level) const;
    const SoulAdvanceLevelCfg& getSoulAdvanceLevelCfg(int soulId, int advanceLevel) const;
    // A missing row has the prices of the last one.
    SoulLightCfg getLightCfg(int lights) const;

    std::string getDecomposeId(int soulId) const { return getSoulCfg(soulId).getDecompose(); }
    bool canGetFromDecompose(const std::string& itemId) const;
    SoulDecomposeDopeOutResult calcDecomposeDopeOutResult(int soulId, int count) const;
    // The buffs of all advance levels up to this one.
    std::vector<SoulBuffCfg> getEffectData(int soulId, int advanceLevel) const;

    // Seconds until one fight of pillage comes back.
    int getFightCountPerRestoreTime() const;
    int getMaxFightCount() const;

private:
    SoulCfg& takeCfg(int soulId);
    void loadLights(const JsonValue& rows);

    std::map<int, SoulCfg> m_cfgs;
    std::vector<SoulLightCfg> m_lights;
    ModuleVariable m_variables;
};

}  // namespace Orvanta
