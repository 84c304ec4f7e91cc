#pragma once

namespace Orvanta {

class EquipData;

// Strengthens, refines and transfers equipment.
class EquipFuncMgr {
public:
    static EquipFuncMgr* getInstance();

    // Sets the refining level and computes the properties from it.
    void refreshEquipProperty(EquipData* equip);
    void clientFakeProperty(EquipData* equip);
    void onGameInited();
};

}  // namespace Orvanta
