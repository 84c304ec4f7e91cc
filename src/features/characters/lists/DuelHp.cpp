#include "features/characters/lists/DuelHp.h"

#include "battle/actors/entity/EntityProperty.h"
#include "core/base/FindRecord.h"
#include "record/GameRecord.h"
#include "record/types/PveDuelCharData.h"

namespace Orvanta {

std::optional<int> getDuelHpPercent(int charInstanceId) {
    constexpr int kUnhurt = -1;
    GameRecord& record = *GameRecord::getInstance();
    const PveDuelCharData* duel = record.getPveDuelCharDataByInstanceId(charInstanceId);
    if (!duel) return std::nullopt;
    if (duel->leftHp == 0) return 0;
    const CharacterData* character = findRecord(record.m_characterDataMap, charInstanceId);
    const float fullHp = character ? character->calcBasicBattleProperty(-1)[2].getProperty() : 0;
    if (duel->leftHp == kUnhurt || fullHp <= 0) return 100;
    return static_cast<int>(std::clamp(static_cast<float>(duel->leftHp) / fullHp * 100, 1.0f, 100.0f));
}

}  // namespace Orvanta
