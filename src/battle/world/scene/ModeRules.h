#pragma once

#include <functional>
#include <string>

namespace engine {
class Armature;
}

namespace Orvanta {

class GameFrame;

// How the modes with rules of their own begin and end: live match, arena, public boss and duel. The tower's
// floors are `TowerRules`.
class ModeRules {
public:
    explicit ModeRules(GameFrame& frame) : m_frame(frame) {}

    // The start of tower, arena and public boss.
    void _onTianTiStart();
    void startLiveMatch();
    // Takes the controls away and plays a movement of the banner; the callback gets it at its end.
    void _showTianTiAnimation(const std::string& movement, const std::function<void(Armature&)>& callback);
    void _setOperateEnable(bool isEnabled);

    // No rule holds behind the loading screen or while the world stands still.
    bool isSuspended() const;
    // The present mode's end is decided here, also when the player falls.
    static bool hasRules();
    void checkWinLose();
    void doDuelWinLogic();
    void reportDuelDefeat();

private:
    void playStartBanner(const std::function<void()>& started);
    void startArenaFight();
    void _checkPvpWinLose();
    void _checkArenaPvpWinLose();
    void _checkPubBossWinLose();
    void _checkDuelWinLose();
    // Who falls after the last enemy has won all the same.
    bool isLostByDeath() const;
    // Loses when the player falls first; true when the enemies are gone.
    bool checkLastOneStanding();

    GameFrame& m_frame;
};

}  // namespace Orvanta
