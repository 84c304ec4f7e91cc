#include "battle/actors/VisualEffectManager.h"

namespace Orvanta {

void VisualEffectManager::update(float) {
    NOT_BUILT("VisualEffectManager::update");
}

}  // namespace Orvanta
