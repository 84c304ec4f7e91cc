#include "battle/actors/EquipVisualEffectUpdator.h"

namespace Orvanta {

void EquipVisualEffectUpdator::update(float) {
    NOT_BUILT("EquipVisualEffectUpdator::update");
}

}  // namespace Orvanta
