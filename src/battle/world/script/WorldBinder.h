#pragma once

#include "battle/world/script/ScriptBinder.h"

namespace Orvanta {

class GameWorld;

// A world as scripts see it.
class WorldBinder final : public ScriptBinder {
public:
    static constexpr const char* kClassName = "WorldBinder";

    explicit WorldBinder(GameWorld* world) : m_world(world) {}
    GameWorld* getObject() const { return m_world; }

    void addTimer(int timerId, float interval, int count, float delay, const std::string& scriptId);
    void removeTimer(int timerId);

private:
    GameWorld* m_world;
};

}  // namespace Orvanta
