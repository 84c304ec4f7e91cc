#pragma once

#include <set>
#include <string>

namespace Orvanta {

class DoorPassage;
class GameWorld;
class MapLimit;

// Named groups of enemies: scripts bring them in and hear of their deaths.
class EnemyGroups {
public:
    EnemyGroups(GameWorld& world, MapLimit& limit, DoorPassage& doors)
        : m_world(world), m_limit(limit), m_doors(doors) {}

    // An unknown group does nothing.
    void addEntityByGroupId(const std::string& groupId);
    // The limit and the doors wait for it.
    void addEntityByGroupIdDelay(const std::string& groupId, float delay);
    bool areAwaited() const { return !m_awaited.empty(); }
    bool isAwaited(const std::string& groupId) const { return m_awaited.contains(groupId); }
    // The script hears of every group with a dead member, in every frame.
    void _checkEnemyGroupMap();

private:
    void killAll(const std::set<std::string>& names);

    GameWorld& m_world;
    MapLimit& m_limit;
    DoorPassage& m_doors;
    std::multiset<std::string> m_awaited;
};

}  // namespace Orvanta
