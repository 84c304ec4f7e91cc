#pragma once

#include <map>
#include <optional>
#include <vector>

#include "battle/world/files/AddEntityParam.h"

namespace Orvanta {

class GameWorld;
struct SpawnGroupMapping;

// Places of a map at which the screen closes around the player and enemies appear, once each.
class SpawnPoints {
public:
    using Groups = std::map<int, std::vector<AddEntityParam>>;

    explicit SpawnPoints(GameWorld& world) : m_world(world) {}
    void setGroups(Groups groups) { m_groups = std::move(groups); }
    void _checkSpawnGroup();

private:
    // On a ring nothing lies behind the player but what it has passed in its last step.
    bool isReached(float spawnPoint, float step) const;
    const SpawnGroupMapping* findMapping(int spawnPoint) const;
    void closeScreen(int spawnPoint);
    void spawn(AddEntityParam param, const SpawnGroupMapping& mapping);

    GameWorld& m_world;
    Groups m_groups;
    std::optional<float> m_playerX;
};

}  // namespace Orvanta
