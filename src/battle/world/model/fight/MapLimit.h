#pragma once

#include <functional>
#include <limits>
#include <string>

namespace Orvanta {

class BattleNotices;
class GameWorld;

// Shuts the player into a span of the map until the enemies that belong to it are beaten.
class MapLimit {
public:
    MapLimit(GameWorld& world, BattleNotices& notices) : m_world(world), m_notices(notices) {}

    void enterMapLimitState(float minPos, float maxPos, float enterDelay, float noticeTime);
    void exitMapLimitState();
    void showBlockNotice(const std::function<void()>& done, float noticeTime);
    // The script hears again when they are beaten.
    void expectEnemies() { m_isClearNotified = false; }
    void _updateMapLimit(float dt);

    float getInLimitEntMinDis() const { return m_inLimitEntMinDis; }
    void setInLimitEntMinDis(float distance) { m_inLimitEntMinDis = distance; }

private:
    static constexpr float kNoEnemy = std::numeric_limits<float>::max();

    // Whether any of the limit's enemies lives, inside it or not.
    bool findNearestEnemy();
    void countDownToExit(float dt);
    std::string getBlockName() const;

    GameWorld& m_world;
    BattleNotices& m_notices;
    float m_inLimitEntMinDis = kNoEnemy;
    bool m_isClearNotified = false;
};

}  // namespace Orvanta
