#pragma once

#include <functional>
#include <vector>

#include "core/base/Singleton.h"
#include "modes/pvp/live/IMultiPlayerMatchDelegate.h"
#include "modes/pvp/live/MatchRoster.h"

namespace Orvanta {

class ModuleUI;
class MultiPlayObject;
class PvpPreUI;

namespace Protocols {
struct FightEventInfo;
struct Operation;
struct StateInfo;
}  // namespace Protocols

// The session of a live match, from the pairing of two devices through any number of turns. The host decides;
// what the other device may not say (`mayBeSaid`) does nothing. Main thread.
class MultiPlayDelegate : public Singleton<MultiPlayDelegate>, public IMultiPlayerMatchDelegate {
public:
    enum class State : int { Idle = 0, Matching = 1, PreFight = 2, Loading = 3, Fighting = 4, Finished = 5 };
    enum class Result : int { Won = 0, Lost = 1, TimeUp = 3 };
    using Fighters = std::vector<MultiPlayObject*>;

    MultiPlayDelegate();
    ~MultiPlayDelegate() override;

    // The town.
    void ON_UI_PvpEntryClick();
    bool isSearching() const { return m_isSearching; }
    // Ends a pairing, or the search for one, without a word to the player.
    void resetLoginState();
    // The player enters some other battle, and can't be met now.
    void leaveForBattle();

    // The battle. Its world takes the fighters back before they go.
    void ON_UI_SetMultiPlayers(const Fighters& fighters);
    void forgetMultiPlayers(const Fighters& fighters);
    void ON_UI_PvpStageFinishLoading();
    void update(float dt);
    void ON_UI_FinishGame(Result result);
    // The host's clock counts, since either may have stood still in the background; but not for ever.
    bool mayEndTime();

    // Idle as soon as the other side is gone, whatever is still on the screen.
    State getState() const { return m_state; }
    bool isInMatch() const { return m_state != State::Idle; }
    bool isHost() const { return m_isHost; }
    bool isGameStarted() const { return m_state == State::Fighting; }
    const MatchRoster& getRoster() const { return m_roster; }
    bool isReady() const { return isReady(m_roster.getOwnIndex()); }
    bool mayChangeHero() const;
    bool isReady(int index) const { return m_roster.isReady(index); }
    bool isAllReady() const { return m_roster.isAllReady(); }

    // Both null until the other player has joined.
    MultiPlayObject* getOtherSidePlayer() const { return findFighter(m_roster.getOtherIndex()); }
    const Protocols::PlayerInfo* getOtherSidePlayerInfo() const;

    // Against this opponent.
    int getWinCount() const { return m_wins; }
    int getLoseCount() const { return m_losses; }

    // The connection.
    void onHostMatch() override { _startPhase(true); }
    void onStartMatch() override { _startPhase(false); }
    void onMatchFail() override;
    void onPlayerConnectMatch(int connection) override;
    void onSendError() override;

    // The other device.
    void receiveTheFirstMasterMessage();
    void receiveSyncPlayerInfo(const Protocols::PlayerInfo& player, int connection);
    void receiveSettingIndex(int index);
    void receiveFinishPlayerInfos(const std::vector<Protocols::PlayerInfo>& players);
    void receiveRefreshPlayerInfo(int index, const Protocols::PlayerInfo& player);
    void receiveReadyToStart(int index, bool isReady);
    void receiveGotoPlayGame();
    void receiveFinishLoading();
    void receiveStartGame();
    void receiveOperation(const Protocols::Operation& operation);
    void receiveSyncState(const std::vector<Protocols::StateInfo>& states);
    void receiveFightEvent(const Protocols::FightEventInfo& event);
    void receiveFinishGame(int winner);
    void receiveLeaveGame();
    void receiveInviteNextTurn();
    void receiveResponseInviteNextTurn(bool isAccepted);
    void receiveGotoNextTurn();

private:
    // Whether the other device may say this now, of that player; without one, of itself.
    bool mayHear(int messageId) const { return mayHear(messageId, m_roster.getOtherIndex()); }
    bool mayHear(int messageId, int subject) const;
    bool isHostIn(State state) const { return m_isHost && m_state == state; }
    void enter(State state);
    // Gives up in this way unless the other device has brought the match on by then: it may be asleep.
    void waitForOther(float seconds, const std::function<void()>& giveUp);
    MultiPlayObject* findFighter(int index) const;

    void _startPhase(bool isHost);
    // From now on no message counts.
    void disconnect();
    // The same, and the player is told, as of a connection that was lost.
    void breakOff();

    void onFinishSyncInfo();
    void closePreFight();
    void refreshPlayerInfo();
    void changeReadyState(bool isReady);
    void masterCheckAndStartGame();
    void onReadyTimeout();

    void gotoPlayGame();
    void enterPvpStage();
    void countLoadedStage();
    void startFight();

    void decideAlone(Result result);
    // An index, or -1 for a draw.
    int findWinner(Result result) const;
    // In hit points.
    float getLead() const;
    void finishFight(int winner);
    void correctResult(int winner);
    void showResult(int winner);
    void countWinner(int change);
    void leaveResult();
    void tellThatOtherFled();
    void askForNextTurn();
    void answerInvitation();
    void settleInvitation(bool isAccepted);
    void gotoNextTurn();

    State m_state = State::Idle;
    // How many states there have been.
    int m_stateCount = 0;
    bool m_isSearching = false;
    bool m_isHost = false;
    bool m_firstTurn = false;
    // Who has asked for another turn.
    bool m_hasInvited = false;
    bool m_isInvited = false;
    bool m_isNextTurnAgreed = false;
    // Since the host has last told where the fighters stand.
    float m_hostSilence = 0;
    // When its clock counts no longer, by `uptime()`; 0 until the time is over here.
    double m_overtimeEnd = 0;
    MatchRoster m_roster;
    Fighters m_objects;
    // On the host: of how many stages it has heard that they are loaded.
    int m_loadedCount = 0;
    float m_syncTimer = 0;
    int m_wins = 0;
    int m_losses = 0;
    // Null as soon as it begins to close.
    RefPtr<PvpPreUI> m_preUI;
    // While the fight is finished: its result, and the question for another turn.
    RefPtr<ModuleUI> m_resultUI;
    RefPtr<ModuleUI> m_question;
    // As the result shows it.
    int m_winner = 0;
    bool m_hasDecidedAlone = false;
};

}  // namespace Orvanta
