#pragma once

#include <functional>
#include <string>

namespace Orvanta {

class GameFrame;

// Shows how a battle has ended: the pose, the knock-out, and the result screen of its stage type.
class BattleEnding {
public:
    // For results that no screen shows. True when the play-test driver has taken it and nothing is to open.
    static bool offerToDriver(bool isWin, const std::string& failType = "");

    explicit BattleEnding(GameFrame& frame) : m_frame(frame) {}

    void _playWinAniAndPopResult();
    // Ends the battle with pose and knock-out; `next` follows.
    void playKnockOutFinish(const std::function<void()>& next);
    void _showSelfEntWinAct();
    void showNormalFailLayer(bool canReborn, const std::string& reason);
    // The failure screen alone.
    void showFailure(bool canReborn, const std::string& reason);

    // Its result shows a moment later.
    static void keepPvpVictory();
    static void _showPvpResultUI(bool win);
    static void _showPubBossResultUI();
    static void _showDuelWinResultUI();
    static void _showRaidResultUI(bool win, bool isTrial);
    static void _showWantedResultUI(bool win);
    static void _showHistoryWinUI();

private:
    static void _checkResultAchievement();

    void playKnockOut(const std::function<void()>& next);
    void showVictory();
    void showStageVictory();

    GameFrame& m_frame;
};

}  // namespace Orvanta
