#include "server/pending/BoughtLevel.h"

#include "core/base/FindRecord.h"
#include "features/characters/skills/SkillUpgradeUtils.h"
#include "record/GameRecord.h"
#include "record/json/parsers/Reply.h"

namespace Orvanta {

BoughtLevel::BoughtLevel(const std::string& change) {
    Reply(change).read("id", characterId).read("skillId", skillId);
}

int BoughtLevel::findLevel() const {
    const CharacterData* owner = findRecord(GameRecord::getInstance()->m_characterDataMap, characterId);
    return owner ? owner->getSkillLevelById(skillId) : -1;
}

bool BoughtLevel::buyAgain() const {
    return SkillUpgradeUtils::raiseAgain(characterId, skillId);
}

}  // namespace Orvanta
