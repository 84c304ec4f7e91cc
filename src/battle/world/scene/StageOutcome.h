#pragma once

#include <functional>
#include <set>
#include <string>
#include <vector>

#include "engine/base/RefPtr.h"
#include "engine/base/RefVector.h"

namespace Orvanta {

class EntityObject;
class GameFrame;
class GameWorld;
class WinFailedChecker;
struct WinFailedParam;
enum class WinOrFailed : int;

// Owns the end of a battle: whether it is decided and for whom, what the result still waits for, and what may
// begin meanwhile. What is decided first counts.
class StageOutcome {
public:
    enum class Phase {
        fighting,
        // Nobody thinks, and no blow counts: what leads to the result, or to the next round, is being shown.
        closing,
        // The world stands still.
        over,
    };
    enum class Verdict { open, won, lost };

    explicit StageOutcome(GameFrame& frame);
    ~StageOutcome();

    // False from the moment that decides the battle, and between two rounds.
    bool isFightOn() const { return m_phase == Phase::fighting && m_verdict == Verdict::open; }
    bool isLost() const { return m_verdict == Verdict::lost; }
    void close(Verdict verdict);
    void end(Verdict verdict);
    // To the start of the next round, which then reopens the fight.
    void awaitNextRound();
    // The fight goes on: after a revival, with a substitute, in the next round.
    void reopen();

    // Whether a drama, a notice, an entrance or a limit may begin. Once a battle is decided only what belongs
    // to the result does: what the stage's script and a drama that plays bring about.
    bool mayBegin() const;
    // Begins it now, or when the fight goes on after all.
    void begin(std::function<void()> step);
    // The story of a map, a trigger or an entity. The deciding death may have one, which the result waits
    // for.
    void playDrama(const std::string& fileName);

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

    // A won stage waits for the drops of its last enemies.
    void onDropThrown();
    void onDropPickedUp(bool isLast);

    void win(const std::string& script);
    void lose(const std::string& script, bool canReborn, const std::string& reason);
    void realWinLogic();
    void doStageDoneScriptCallback();
    // The same, but a drama that plays comes first, and its end then calls that.
    void finishStageScript();
    // Nobody wins or loses while a drama plays, and a body may be gone when it ends. A death counts once: the
    // player may go on after a defeat.
    void noteDeath(const std::string& name) { m_fallen.insert(name); }
    bool takeDeath(const std::string& name) { return m_fallen.erase(name) > 0; }

private:
    // `GameFrame`'s accessors read and write these.
    friend class GameFrame;

    struct HeldBack {
        const GameWorld* world;
        std::function<void()> step;
    };

    void setPhase(Phase phase, bool isReached);
    void _setOperateObjInWinState();
    void onTimeUp(WinOrFailed setting);
    void showLastBlow(const EntityObject* npc);
    bool updateDropProtection(float dt);
    void stopTheFight();
    void playSuccessScript();
    void finishVictory(bool unlocksStages);
    void showLossOfMode(const std::string& reason);

    GameFrame& m_frame;
    Phase m_phase = Phase::fighting;
    Verdict m_verdict = Verdict::open;
    std::vector<HeldBack> m_heldBack;

    RefPtr<WinFailedChecker> m_playerDiedChecker;
    RefVector<WinFailedChecker> m_winFailedCheckers;
    std::set<std::string> m_fallen;
    bool m_isDieChecked = false;
    bool m_isLossShown = false;

    // The goal was reached in the air.
    bool m_isWinOnStandBy = false;
    // A victory waits for the player to stand.
    bool m_isUpdateWinListener = false;
    bool m_isWaitDropDoneWin = false;
    bool m_isDoingDropDoneWin = false;
    // The first of the last drops has been picked up: the victory waits no longer than two seconds more.
    bool m_isProtectDeadDropWin = false;
    float m_protectWinTimer = 0;
    std::function<void()> m_dropEndCallBack;

    std::string m_stageSuccessScript;
    bool m_isPlayStageSuccScript = false;
    // The result. It comes when the stage's script has had its say.
    std::function<void()> m_stageDoneScriptCallback;
    bool m_isRealWinDone = false;
};

}  // namespace Orvanta
