#pragma once

#include <map>
#include <string>

#include "engine/base/Color.h"

namespace Orvanta {

class BattleNotices;
class GameWorld;
class InOutHintUI;
class InOutTopHint;

// The doors of a map: shut while their keepers live, then a hint above the player and the way through.
class DoorPassage {
public:
    DoorPassage(GameWorld& world, BattleNotices& notices) : m_world(world), m_notices(notices) {}

    // Whether a door may be passed now, on foot or by a tap on the hint.
    static bool mayLeave(const GameWorld& world);

    void setHasKeepers(bool hasKeepers);
    // The script hears again when they are beaten.
    void expectEnemies() { m_isClearNotified = false; }
    bool getIsDoorLimitCleared() const { return m_isDoorLimitCleared; }
    void unlockDoor(const std::string& doorName);
    void onArrival();
    // The player has come out of it and goes on to its right, where others would pass it.
    bool isBehindPlayer(const InOutHintUI& door) const { return m_behind.contains(&door); }
    // True when the player has gone to another map.
    bool _updateTopHint(float dt);

private:
    void updateDoorsBehind();
    InOutHintUI* findDoorInReach() const;
    void offer(InOutTopHint& hint, InOutHintUI& door);

    void updateLimit(float dt);
    void open();
    void tintDoors(const Color3B& color);

    GameWorld& m_world;
    BattleNotices& m_notices;
    bool m_isDoorLimitActive = true;
    bool m_isDoorLimitCleared = false;
    bool m_isClearNotified = false;
    // And whether the player has walked on.
    std::map<const InOutHintUI*, bool> m_behind;
};

}  // namespace Orvanta
