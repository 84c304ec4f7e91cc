/*
 * Applies one skill level to the record: due points are taken in first, then the common upgrade
 * check decides, and a pass takes the copper, stores the level and spends one point.
 */
#include "features/characters/skills/SkillLevelRules.h"

#include <algorithm>

#include "core/base/FindRecord.h"
#include "features/characters/skills/SkillPoints.h"
#include "features/characters/skills/SkillUpgradeUtils.h"
#include "record/GameRecord.h"

namespace Orvanta {

bool buySkillLevelAgain(int charInstanceId, const std::string& skillId) {
    GameRecord& record = *GameRecord::getInstance();
    CharacterData* owned = findRecord(record.m_characterDataMap, charInstanceId);
    if (!owned || owned->getSkillLevelById(skillId) < 0) return false;
    SkillPoints::takeDue();
    const auto skill = std::ranges::find(owned->m_saveSkillMap, skillId, &std::pair<std::string, int>::first);
    const int row = static_cast<int>(skill - owned->m_saveSkillMap.begin());
    if (SkillUpgradeUtils::canAutoUpgradeSkillImp(owned, skillId, row) != SkillUpgradeVerdict::Possible)
        return false;
    const int level = skill->second;
    // Priced by the level before the raise: a skill at 4 pays the cost of 4 and is stored as 5.
    record.m_saveCopper -= SkillUpgradeUtils::getSkillLevelUpCost(level);
    owned->setSaveSkillData(skillId, level + 1);
    SkillPoints::spendOne();
    return true;
}

}  // namespace Orvanta
