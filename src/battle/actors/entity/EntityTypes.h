#pragma once

namespace Orvanta {

// The numbers of these enumerations stand in tables and scripts.

// None asks for the present side, or for a random one.
enum class LogicDir : int { None = -1, Right = 0, Left = 1 };

enum class EntityIdleType : int { Normal = 0, Fight = 1 };

enum class EntityMoveType : int { Walk = 0, Run = 1 };

// The direction key that the player holds.
enum class OperateKeyType : int { None = 0, Left = 1, Right = 2 };

enum class EntityDisappearType : int { Configured = 0, Fade = 1, DeathEffect = 2 };

// How a reward leaves what drops it.
enum class DropItemEffect : int { Plain = 0, Alert = 1, StoryBox = 2, Chest = 3, Treasure = 4 };

enum class HitVisualType : int { Strike = 0, Thump = 1 };

// What a hit does to the body. None is also a break that was resisted.
enum class HitEffectType : int { None = 0, Break = 1, KnockFly = 2, KnockBack = 3 };

// The banners over a fighter's head. Frozen shows the picture of Critical.
enum class SpecialDamageType : int { Critical = 0, Frozen = 1, Stun = 2, Poison = 3, Burn = 4 };

// Along x: -1 to the left, else 1.
constexpr float signOf(LogicDir dir) {
    return dir == LogicDir::Left ? -1.0f : 1.0f;
}

constexpr LogicDir oppositeOf(LogicDir dir) {
    return dir == LogicDir::Left ? LogicDir::Right : LogicDir::Left;
}

// The side to which a way along x leads.
constexpr LogicDir dirOf(float dx) {
    return dx < 0 ? LogicDir::Left : LogicDir::Right;
}

}  // namespace Orvanta
