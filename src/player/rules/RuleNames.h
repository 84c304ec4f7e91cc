#pragma once

#include <string>

#include "config/GameTypes.h"
#include "record/types/LogicColorType.h"

namespace Orvanta {

struct EquipBaseDataInfo;

// The word for a job in the data, and its name for the player. Empty for an unknown one.
std::string getJobTypeString(JobType job);
std::string getStringByJobType(JobType job);

// What a character wears there when it wears nothing.
std::string getOriWeaponId(CharacterEquipType slot);
std::string getItemColorBgSrcString(LogicColorType color);
// The equipment's skin; some exist in numbered variants only.
std::string fixedChangeSkinId(const EquipBaseDataInfo* equip);
// A question mark for an index that the list lacks.
std::string getHeadIconFileByIdx(int index);

// The squares that a formation piece fills for each of its values.
inline int getAtkGridNumByVal(float) {
    return 4;
}
inline int getDefGridNumByVal(float) {
    return 5;
}
inline int getHpGridNumByVal(float) {
    return 3;
}
inline int getSkillGridNumByVal(float) {
    return 2;
}

}  // namespace Orvanta
