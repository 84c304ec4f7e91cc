#pragma once

#include "battle/actors/entity/EntityObject.h"

namespace Orvanta {

// An AI sleeps for as long as it has a reason to.

inline void addAISleepReason(EntityObject& entity) {
    entity.setIsAISleep(true);
    entity.setAiSleepCount(entity.getAiSleepCount() + 1);
}

inline void dropAISleepReason(EntityObject& entity) {
    entity.setAiSleepCount(std::max(entity.getAiSleepCount() - 1, 0));
    if (entity.getAiSleepCount() == 0) entity.setIsAISleep(false);
}

// Neither a key nor its AI moves it any more.
inline void holdStill(EntityObject& entity) {
    entity.setCurOperKeyType(OperateKeyType::None);
    entity.setIsAISleep(true);
    if (entity.isInMoveState()) entity.tryStandByBehavior(EntityIdleType::Fight);
}

}  // namespace Orvanta
