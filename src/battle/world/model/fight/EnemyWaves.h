#pragma once

#include <deque>
#include <vector>

#include "battle/world/files/AddEntityParam.h"

namespace Orvanta {

class BaseWorld;

// Enemies of a map that are held back until the wave before them is gone.
class EnemyWaves {
public:
    explicit EnemyWaves(BaseWorld& world) : m_world(world) {}

    void add(AddEntityParam& param);
    void sendAtOnce();
    void sendOneByOne();
    // Nobody waits for a wave that brings nobody.
    void dropEmpty();
    bool hasMore() const { return !m_waves.empty(); }
    // Sending doesn't lower it.
    int getOpenedCount() const { return m_openedCount; }
    void setOpenedCount(int count) { m_openedCount = count; }

private:
    std::vector<AddEntityParam> takeNext();

    BaseWorld& m_world;
    std::deque<std::vector<AddEntityParam>> m_waves;
    int m_openedCount = 0;
};

}  // namespace Orvanta
