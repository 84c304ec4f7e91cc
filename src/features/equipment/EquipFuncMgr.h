#pragma once

#include "record/json/Json.h"

namespace Orvanta {

struct EquipForceCfg {
    float add = 0;
    float cost = 0;
};

class EquipData;

// Strengthens, refines and transfers equipment.
class EquipFuncMgr {
public:
    static EquipFuncMgr* getInstance();

    // Replaces what each level of strengthening costs.
    void loadConfig(const JsonValue& config);
    // Sets the refining level and computes the properties from it.
    void refreshEquipProperty(EquipData* equip);
    void clientFakeProperty(EquipData* equip);
    void onGameInited();
    // What strengthening from this level adds and costs.
    EquipForceCfg getForceCfg(int level) const;
};

}  // namespace Orvanta
