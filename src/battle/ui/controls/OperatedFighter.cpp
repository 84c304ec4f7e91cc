/*
 * Answers the controls' questions about the fighter they drive: its character, its skills, its
 * stun and its hit points. getListedSkill() builds on getOperatedCharacter(), so a stage's preset
 * character also decides the skills on the buttons.
 */
#include "battle/ui/controls/OperatedFighter.h"

#include "battle/actors/entity/EntityObject.h"
#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "player/rules/DemoStage.h"
#include "record/GameRecord.h"

namespace Orvanta {

const CharacterEntInfo* getOperatedCharacter(const EntityObject& fighter) {
    if (const CharacterEntInfo* preset = getStageSetPlayerInfo("")) return preset;
    // A fighter whose instance id is not in the player's record is looked up by its entity id
    // instead.
    const CharacterData* own =
        findRecord(GameRecord::getInstance()->m_characterDataMap, fighter.getCharInstanceId());
    return ConfigDataManager::getInstance()->getCharacterEntInfoById(own ? own->m_infoId
                                                                         : fighter.getEntId());
}

const std::string* getListedSkill(const EntityObject& fighter, int entry) {
    const CharacterEntInfo* character = getOperatedCharacter(fighter);
    return character ? findRecordAt(character->SkillList, entry) : nullptr;
}

bool isStunned(const EntityObject& fighter) {
    return fighter.getIsFrozen() || fighter.getIsDizzy();
}

// With 150 of 200 left the share is 0.75; a maximum of 0 gives 0 instead of a division by zero.
float getHpShare(const EntityObject& fighter) {
    const float most = fighter.getHpProperty().getProperty();
    return most > 0 ? std::clamp(fighter.getCurHp() / most, 0.0f, 1.0f) : 0;
}

}  // namespace Orvanta
