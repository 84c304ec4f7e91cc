#pragma once

#include <functional>

namespace Orvanta {

class GameFrame;
class GameWorld;

// Leads through the tower: wave after wave, floor after floor, until the player falls.
class TowerRules {
public:
    explicit TowerRules(GameFrame& frame) : m_frame(frame) {}

    void onFloorStart();
    // In every frame: waits for a cleared floor to come to rest.
    void _checkInTiantiDie(float dt);
    void _checkTianTiWinLose();
    void doTiantiWinLogic();
    void goToNextTower();

    void _doTiantiPreWinEffect();
    bool isDoingWinEffect() const { return m_isDoingWinEffect; }
    void setIsDoingWinEffect(bool value) { m_isDoingWinEffect = value; }
    // Both go through a black flash and the loading screen to a fresh start.
    void _onPlayerDie();
    void _onEnemyDie();

private:
    static void declareRestDead(const GameWorld& world);
    void startNextWave();
    void reportFloor(float hpRatio);
    void _darkAndshowLoadingSp(Node& banner, const std::function<void()>& callback);
    void restartOnSameMap();

    GameFrame& m_frame;
    float m_clearWaitTime = 0;
    bool m_isFloorClearSeen = false;
    bool m_isFloorWinPending = false;
    bool m_isDoingWinEffect = false;
};

}  // namespace Orvanta
