#pragma once

#include <functional>
#include <set>
#include <string>

namespace Orvanta {

class EntityObject;
class GameFrame;
class WinFailedChecker;
struct WinFailedParam;
enum class WinOrFailed : int;

// Decides how a battle ends: asks the stage's checkers, lets a victory wait for the player and the drops, and
// gives the stage's script its say before the result shows.
class StageOutcome {
public:
    explicit StageOutcome(GameFrame& frame);
    ~StageOutcome();

    void addWinFailedChecker(const WinFailedParam& param);
    void clearWinFailedChecker();
    void checkWinCondition();
    void _updateWinListener(float dt);

    // What the checkers report.
    void onPlayerDie();
    void onPlayerArrivedPos();
    void onKillEnoughEnemy();
    void onKillGroupDone() { onKillEnoughEnemy(); }
    void onTimerArrived(WinOrFailed setting);
    void onNpcArrivedPos(WinOrFailed setting);
    void onNpcDie(EntityObject* npc, WinOrFailed setting);

    void win(const std::string& script);
    void lose(const std::string& script, bool canReborn, const std::string& reason);
    void realWinLogic();
    void doStageDoneScriptCallback();
    bool isDefeatPending() const;
    // Nobody wins or loses while a drama plays, and a body may be gone when it ends. A death counts once: the
    // player may go on after a defeat.
    void noteDeath(const std::string& name) { m_fallen.insert(name); }
    bool takeDeath(const std::string& name) { return m_fallen.erase(name) > 0; }

private:
    void _setOperateObjInWinState();
    void onTimeUp(WinOrFailed setting);
    void showLastBlow(const EntityObject* npc);
    bool updateDropProtection(float dt);
    void stopTheFight();
    void playSuccessScript();
    void finishVictory(bool unlocksStages);
    // True when the mode shows the defeat itself.
    bool loseInMode(const std::string& reason);

    GameFrame& m_frame;
    RefPtr<WinFailedChecker> m_playerDiedChecker;
    RefVector<WinFailedChecker> m_winFailedCheckers;
    std::set<std::string> m_fallen;
    std::string m_stageSuccessScript;
    // What follows when the stage's script has had its say.
    std::function<void()> m_stageDoneScriptCallback;
    float m_protectWinTimer = 0;
    bool m_isRealWinDone = false;
    bool m_isLosing = false;
};

}  // namespace Orvanta
