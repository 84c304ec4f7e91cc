#pragma once

#include <map>

#include "features/companions/souls/ModuleVariable.h"
#include "record/json/Json.h"
#include "record/types/GoldMineRecords.h"

namespace Orvanta {

// The mines' levels and the feature's numbers as the designers set them.
class GoldMineTables {
public:
    void loadCfgFromFile();
    void loadMineCfgFromFile();
    void loadVariableFromFile();
    // Rows and variables are added or replaced, never removed.
    void loadMineLevelCfgList(const JsonValue& rows);
    void loadOnlineConfig(const JsonValue& config);

    // A row of level 0 when there is none.
    const GoldMineLevelCfg& getMineLevelCfg(int mineId, int level) const;
    // The team's level.
    int getMineUnlockLevel(int mineId) const;
    int getMaxStealCount() const;

private:
    void addRow(const JsonValue& object);

    // By mine and level.
    std::map<int, std::map<int, GoldMineLevelCfg>> m_levels;
    ModuleVariable m_variables;
};

}  // namespace Orvanta
