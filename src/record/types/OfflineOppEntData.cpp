#include "record/types/OfflineOppEntData.h"

#include "battle/actors/entity/EntityProperty.h"

namespace Orvanta {

BattleProperties OfflineOppEntData::calcOffEntDataBattleProperty() const {
    return charData.calcBasicBattleProperty(charData.m_saveLevel);
}

}  // namespace Orvanta
