#include "config/EquipTables.h"

namespace Orvanta {

void EquipTables::addEquipInfo(const std::string& id, const EquipBaseDataInfo& info) {
    m_equipInfoMap[id] = info;
}

EquipBaseDataInfo* EquipTables::getEquipDataInfoById(const std::string& id) {
    const auto info = m_equipInfoMap.find(id);
    return info == m_equipInfoMap.end() ? nullptr : &info->second;
}

void EquipTables::loadEquipInfo() {
    NOT_BUILT("EquipTables::loadEquipInfo");
}

void EquipTables::loadEquipSetXML() {
    NOT_BUILT("EquipTables::loadEquipSetXML");
}

}  // namespace Orvanta
