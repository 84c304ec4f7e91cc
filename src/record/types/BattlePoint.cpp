#include "record/types/BattlePoint.h"

namespace Orvanta {

int calcBattlePoint(int atk, int def, int hp, int skill) {
    const float attackAndDefence = static_cast<float>(def + 4LL * atk);
    return Value(static_cast<float>(skill) + (attackAndDefence + 0.5f * static_cast<float>(hp))).asInt();
}

}  // namespace Orvanta
