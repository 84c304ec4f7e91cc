/*
 * Holds the single shared EquipFuncMgr, a function-local static that is built on the first
 * getInstance call.
 */
#include "features/equipment/EquipFuncMgr.h"

namespace Orvanta {

// The pointer leads to a static object that lives until the program ends, so callers must not
// delete it.
EquipFuncMgr* EquipFuncMgr::getInstance() {
    static EquipFuncMgr instance;
    return &instance;
}

void EquipFuncMgr::refreshEquipProperty(EquipData*) {
    NOT_BUILT("EquipFuncMgr::refreshEquipProperty");
}

void EquipFuncMgr::clientFakeProperty(EquipData*) {
    NOT_BUILT("EquipFuncMgr::clientFakeProperty");
}

void EquipFuncMgr::onGameInited() {
    NOT_BUILT("EquipFuncMgr::onGameInited");
}

void EquipFuncMgr::loadConfig(const JsonValue&) {
    NOT_BUILT("EquipFuncMgr::loadConfig");
}

EquipForceCfg EquipFuncMgr::getForceCfg(int) const {
    return NOT_BUILT("EquipFuncMgr::getForceCfg");
}

}  // namespace Orvanta
