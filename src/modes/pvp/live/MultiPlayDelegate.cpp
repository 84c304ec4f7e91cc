/*
 * Runs a live match between two devices as a chain of states: pairing, the window before the
 * fight, loading, the fight, its result, and back to that window for another turn. Received
 * messages first pass `mayHear`, which drops what doesn't fit the sender and the current state.
 * The host gathers the reports of both sides, sends the message that opens the next phase and then
 * takes the same step itself; the joiner takes it when the message arrives. Roster and win counts
 * last through all turns, while ready flags, loaded stages and invitations start afresh.
 */
#include "modes/pvp/live/MultiPlayDelegate.h"

#include "app/loading/LoadingUI.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/scene/GameFrame.h"
#include "config/LocaleManager.h"
#include "core/audio/AudioManager.h"
#include "core/base/CallLater.h"
#include "core/base/FindRecord.h"
#include "core/layout/NodeHelpers.h"
#include "core/windows/CommonAlerts.h"
#include "features/activities/missions/StatisticsManager.h"
#include "modes/pvp/live/LiveMatchAlerts.h"
#include "modes/pvp/live/MessageRules.h"
#include "modes/pvp/live/MultiPlayObject.h"
#include "modes/pvp/live/MultiPlayerMatchKit.h"
#include "modes/pvp/live/Protocols.h"
#include "modes/pvp/live/PvpPreUI.h"
#include "modes/pvp/live/PvpResultUI.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {

using namespace Protocols;

namespace {

constexpr float kSyncInterval = 0.1f;
// Hit points closer than this are a draw.
constexpr float kDrawMargin = 0.1f;
constexpr int kDraw = -1;
// In seconds. Whose phone sleeps may never answer.
constexpr float kLongestWait = 30;
// A host that says no more when the fight is over leaves the result to the joiner.
constexpr float kLongestSilence = 5;
constexpr double kLongestOvertime = 60;
constexpr char kConnectionFailed[] = "LC_CONNECTED_FAILED";
constexpr char kTimedOut[] = "LC_PVP_START_TIME_OUT";

float hpOf(const MultiPlayObject* fighter) {
    return fighter ? fighter->getCurHp() : 0;
}

}  // namespace

MultiPlayDelegate::MultiPlayDelegate() = default;
MultiPlayDelegate::~MultiPlayDelegate() = default;

const PlayerInfo* MultiPlayDelegate::getOtherSidePlayerInfo() const {
    return m_roster.isComplete() ? &m_roster.getPlayers()[m_roster.getOtherIndex()] : nullptr;
}

MultiPlayObject* MultiPlayDelegate::findFighter(int index) const {
    MultiPlayObject* const* fighter = findRecordAt(m_objects, index);
    return fighter ? *fighter : nullptr;
}

void MultiPlayDelegate::ON_UI_PvpEntryClick() {
    if (m_state != State::Idle || !MultiPlayerMatchKit::s_self) return;
    m_isSearching = true;
    showNotice(localized("LC_PVP_SEARCHING"));
    MultiPlayerMatchKit::s_self->hostMatch();
}

void MultiPlayDelegate::onMatchFail() {
    // The flag is cleared as it is read, so a failure reported after the search has ended shows
    // nothing.
    if (std::exchange(m_isSearching, false)) showNotice(localized("LC_PVP_NOBODY"));
}

void MultiPlayDelegate::resetLoginState() {
    disconnect();
    closePreFight();
}

void MultiPlayDelegate::leaveForBattle() {
    // An existing pairing is ended as a whole; a mere search only has to be cancelled.
    if (isInMatch()) return resetLoginState();
    if (std::exchange(m_isSearching, false) && MultiPlayerMatchKit::s_self)
        MultiPlayerMatchKit::s_self->cancelMath();
}

bool MultiPlayDelegate::mayHear(int messageId, int subject) const {
    return mayBeSaid(messageId, m_roster.getOtherIndex(), subject, m_state);
}

// Each entry raises the count, even one into the same state, and so cancels the waits begun before
// it. The windows are only let go of here, not closed: a result can stay on the screen after the
// other side is gone.
void MultiPlayDelegate::enter(State state) {
    m_state = state;
    ++m_stateCount;
    m_resultUI = m_question = nullptr;
}

// Nothing has to stop the timer. If the count is 4 at the call and another state has been entered
// by the end, the callback finds 5 and does nothing; returning to the same kind of state doesn't
// revive it.
void MultiPlayDelegate::waitForOther(float seconds, const std::function<void()>& giveUp) {
    callLater(seconds, [this, giveUp, count = m_stateCount] {
        if (m_stateCount == count) giveUp();
    });
}

void MultiPlayDelegate::disconnect() {
    // Idle comes before the connection is closed: no rule allows a message in that state, so
    // whatever still arrives is dropped.
    enter(State::Idle);
    m_isSearching = false;
    if (MultiPlayerMatchKit::s_self) MultiPlayerMatchKit::s_self->disconnect();
}

void MultiPlayDelegate::breakOff() {
    // This has to come first, since it chooses what to tell the player by the state, which
    // `disconnect` sets to Idle.
    onSendError();
    disconnect();
}

void MultiPlayDelegate::onSendError() {
    // Kept before `enter` overwrites it. While loading or fighting, the player is taken back to
    // town; while pairing or with the window before the fight open, a failure is shown. After a
    // finished fight nothing is shown, and the buttons of the result find out by `isInMatch`.
    const State state = m_state;
    enter(State::Idle);
    if (state == State::Loading || state == State::Fighting) return leaveMatchForTown(kConnectionFailed);
    if (state != State::Matching && !m_preUI) return;
    closePreFight();
    showMatchFailure(kConnectionFailed);
}

void MultiPlayDelegate::_startPhase(bool isHost) {
    // It may have been found while the player entered a battle, or a lesson began.
    if (GameFrame::s_pCurFrame || DramaManager::getGlobalDramaManager()->isDramaPlaying())
        return disconnect();
    closePreFight();
    enter(State::Matching);
    m_isSearching = false;
    m_firstTurn = true;
    m_isHost = isHost;
    m_wins = m_losses = 0;
    m_syncTimer = 0;
    m_roster = {};
    // As the first entry the host gets index 0. The joiner's own index stays -1 for now, for which
    // `getOtherIndex` already answers the host, so `mayHear` can judge the host's first messages.
    if (isHost) m_roster.setOwnIndex(m_roster.add(makeOwnPlayerInfo()));
    // Covers the pairing as a whole, because the next state is entered only when both descriptions
    // are there.
    waitForOther(kLongestWait, [this] { breakOff(); });
}

void MultiPlayDelegate::onPlayerConnectMatch(int connection) {
    if (isHostIn(State::Matching)) TheFirstMasterMessage::send(connection);
}

void MultiPlayDelegate::receiveTheFirstMasterMessage() {
    if (!mayHear(TheFirstMasterMessage::kId)) return;
    m_roster = {};
    SyncPlayerInfo::send(makeOwnPlayerInfo());
}

void MultiPlayDelegate::receiveSyncPlayerInfo(const PlayerInfo& player, int connection) {
    if (!mayHear(SyncPlayerInfo::kId)) return;
    if (!MatchRoster::canFight(player)) return breakOff();
    // The index must go out before the list, which the joiner ignores until it knows that it is
    // player 1. The step to PreFight below then shuts out a second joiner's description, so the
    // roster stays at two.
    SettingIndex::send(connection, m_roster.add(player));
    FinishSyncInfo::send(m_roster.getPlayers());
    onFinishSyncInfo();
}

void MultiPlayDelegate::receiveSettingIndex(int index) {
    if (mayHear(SettingIndex::kId) && index == MatchRoster::kJoiner) m_roster.setOwnIndex(index);
}

void MultiPlayDelegate::receiveFinishPlayerInfos(const std::vector<PlayerInfo>& players) {
    if (!mayHear(FinishSyncInfo::kId) || m_roster.getOwnIndex() != MatchRoster::kJoiner ||
        std::ssize(players) != MatchRoster::kPlayers)
        return;
    if (!std::ranges::all_of(players, MatchRoster::canFight)) return breakOff();
    m_roster.setPlayers(players);
    // A copy, because `refreshOwn` overwrites this very entry: a reference would be compared with
    // itself and always look unchanged.
    const PlayerInfo told = m_roster.getPlayers()[MatchRoster::kJoiner];
    // Who fights for this device is its player's choice, which may have changed meanwhile.
    const bool isAsTold = m_roster.refreshOwn() == told;
    // Before the refresh, which sends only in PreFight.
    onFinishSyncInfo();
    if (!isAsTold) refreshPlayerInfo();
}

void MultiPlayDelegate::onFinishSyncInfo() {
    enter(State::PreFight);
    m_roster.resetReadyFlags();
    m_loadedCount = 0;

    // Both leaving and closing the window end up here. Whichever comes first takes `m_preUI`, so
    // the connection is ended once.
    const auto giveUp = [this] {
        if (std::exchange(m_preUI, nullptr)) disconnect();
    };
    m_preUI = PvpPreUI::create({.onReady = [this] { changeReadyState(true); },
                                .onLeave = giveUp,
                                .onReadyTimeout = [this] { onReadyTimeout(); },
                                .onClosed = giveUp,
                                .onRoleChanged = [this] { refreshPlayerInfo(); }});
    if (!m_preUI) return breakOff();
    showWindow(m_preUI.get())->refreshPlayerInfo(PvpPreUI::kBoth);
}

void MultiPlayDelegate::closePreFight() {
    // `m_preUI` is emptied before the window is dismissed, so that its closing isn't taken for the
    // player giving up and doesn't end the match.
    if (const RefPtr<PvpPreUI> window = std::exchange(m_preUI, nullptr)) window->dismiss();
}

void MultiPlayDelegate::refreshPlayerInfo() {
    if (m_state == State::PreFight) RefreshPlayerInfo::send(m_roster.getOwnIndex(), m_roster.refreshOwn());
}

void MultiPlayDelegate::receiveRefreshPlayerInfo(int index, const PlayerInfo& player) {
    // The rule lets a device speak only of itself here, so `index` is the other player's and can't
    // replace this device's own entry.
    if (!mayHear(RefreshPlayerInfo::kId, index)) return;
    if (!MatchRoster::canFight(player)) return breakOff();
    m_roster.replace(index, player);
    if (m_preUI) m_preUI->refreshPlayerInfo(index);
}

// Once the joiner is ready, the host's start may be on its way, with the hero that it was told.
bool MultiPlayDelegate::mayChangeHero() const {
    return m_state == State::PreFight && (m_isHost || !isReady());
}

void MultiPlayDelegate::changeReadyState(bool isReady) {
    if (m_state != State::PreFight) return;
    m_roster.setReady(m_roster.getOwnIndex(), isReady);
    ReadyToStart::send(m_roster.getOwnIndex(), isReady);
    m_preUI->changeToReadyState();
    // Whoever is ready last completes the pair: if it is the host, the fight starts from here,
    // otherwise from `receiveReadyToStart`. On the joiner this does nothing.
    masterCheckAndStartGame();
}

void MultiPlayDelegate::receiveReadyToStart(int index, bool isReady) {
    if (!mayHear(ReadyToStart::kId, index)) return;
    m_roster.setReady(index, isReady);
    m_preUI->changePlayerReadyStatus(index);
    masterCheckAndStartGame();
}

void MultiPlayDelegate::onReadyTimeout() {
    disconnect();
    closePreFight();
    // In a later turn a battle has already been played, so the player has to be brought back to
    // town as well.
    m_firstTurn ? showMatchFailure(kTimedOut) : leaveMatchForTown(kTimedOut);
}

void MultiPlayDelegate::masterCheckAndStartGame() {
    if (isHostIn(State::PreFight) && isAllReady()) gotoPlayGame();
}

void MultiPlayDelegate::gotoPlayGame() {
    GotoPlayGame::send();
    enterPvpStage();
}

void MultiPlayDelegate::receiveGotoPlayGame() {
    if (mayHear(GotoPlayGame::kId) && isReady()) enterPvpStage();
}

void MultiPlayDelegate::enterPvpStage() {
    closePreFight();
    enter(State::Loading);
    // Fighters of the previous turn must not pass for the new ones: an empty list tells the later
    // steps that this stage has none yet.
    m_objects.clear();

    StageRecordManager::getInstance()->setCurSectionDif(SectionDifficulty::Normal);
    StageGlobalInfoManager& session = *StageGlobalInfoManager::renew();
    AudioManager::getInstance()->stopBgSound();
    loadArmature("UI/TowerFight/Kof.csb", "Kof");
    session.enterPvpStage();
}

// The fighters must come in roster order, the host's first: the position becomes the index by
// which messages find them.
void MultiPlayDelegate::ON_UI_SetMultiPlayers(const Fighters& fighters) {
    m_objects = fighters;
    for (int index = 0; MultiPlayObject * fighter : fighters) fighter->setNetworkIndex(index++);
}

void MultiPlayDelegate::forgetMultiPlayers(const Fighters& fighters) {
    // Only the set that is still registered is dropped, so a world that goes late doesn't take
    // away the fighters of the next one.
    if (m_objects == fighters) m_objects.clear();
}

void MultiPlayDelegate::ON_UI_PvpStageFinishLoading() {
    if (m_state != State::Loading) return;
    if (m_objects.empty()) return breakOff();
    // The wait starts when this device has loaded, so its own loading time doesn't count against
    // the other one.
    waitForOther(kLongestWait, [this] { breakOff(); });
    m_isHost ? countLoadedStage() : FinishLoading::send();
}

void MultiPlayDelegate::receiveFinishLoading() {
    if (mayHear(FinishLoading::kId)) countLoadedStage();
}

void MultiPlayDelegate::countLoadedStage() {
    // The two reports may come in either order. If the joiner loads first, the count is 1 and
    // nothing happens; the host's own stage makes it 2 and starts the fight.
    if (++m_loadedCount < MatchRoster::kPlayers || m_objects.empty()) return;
    StartGame::send();
    startFight();
}

void MultiPlayDelegate::receiveStartGame() {
    if (mayHear(StartGame::kId) && !m_objects.empty()) startFight();
}

void MultiPlayDelegate::startFight() {
    enter(State::Fighting);
    // Cleared at the start rather than at the end of a fight, since an invitation may arrive while
    // the fight still runs here and must be kept for the result.
    m_hasInvited = m_isInvited = m_isNextTurnAgreed = false;
    m_hostSilence = 0;
    m_overtimeEnd = 0;
    LoadingUI::getInstance()->setIsComplete(true, 100, 0);
}

void MultiPlayDelegate::update(float dt) {
    m_hostSilence += dt;
    m_syncTimer -= dt;
    if (m_syncTimer > 0) return;
    // Set anew, not added up: with 0.02 left and a frame of 0.35 seconds, one message goes out
    // instead of several in a row.
    m_syncTimer = kSyncInterval;
    if (!m_isHost || !isGameStarted() || m_objects.empty()) return;

    std::vector<StateInfo> states;
    for (const MultiPlayObject* fighter : m_objects) states.push_back(fighter->sampleState());
    SyncState::send(states);
}

void MultiPlayDelegate::receiveOperation(const Operation& operation) {
    MultiPlayObject* fighter = findFighter(operation.playerIndex);
    // The joiner can move only its own fighter on the host, whereas the host may speak of either
    // one.
    if (!fighter || !mayHear(Operation::kId, operation.playerIndex)) return;

    const LogicDir faceDir = operation.faceDir;
    const Vec2 position(operation.x, operation.y);
    // A type that isn't listed here falls through and does nothing.
    switch (operation.type) {
        case Operation::Type::move:
            return fighter->networkMoveWithOperate(
                faceDir, position, {operation.directionX, operation.directionY}, operation.moveType);
        case Operation::Type::dash:
            return fighter->networkDash(faceDir, position);
        case Operation::Type::stop:
            return fighter->networkStandBy(faceDir, position);
        case Operation::Type::jump:
            return fighter->networkJump(faceDir, position, operation.height);
        case Operation::Type::skill:
            return fighter->networkCastSkill(faceDir, position, operation.skillId);
    }
}

void MultiPlayDelegate::receiveSyncState(const std::vector<StateInfo>& states) {
    if (!mayHear(SyncState::kId)) return;
    m_hostSilence = 0;
    for (const StateInfo& state : states)
        if (MultiPlayObject* fighter = findFighter(state.playerIndex)) fighter->networkSyncState(state);
}

void MultiPlayDelegate::receiveFightEvent(const FightEventInfo& event) {
    MultiPlayObject* fighter = findFighter(event.playerIndex);
    if (fighter && mayHear(FightEvent::kId, event.playerIndex)) fighter->networkFightEvent(event);
}

// The host decides at once. The joiner waits for the rest of the five seconds since the last sync:
// after 2 seconds of silence another 3, after 7 none. The host's result enters Finished and
// thereby cancels this wait.
void MultiPlayDelegate::ON_UI_FinishGame(Result result) {
    if (!isGameStarted()) return;
    // Each device has its own copy of the fight: two that fall together would both win, or both lose.
    if (!m_isHost)
        return waitForOther(std::max(kLongestSilence - m_hostSilence, 0.0f),
                            [this, result] { decideAlone(result); });
    const int winner = findWinner(result);
    FinishGame::send(winner);
    finishFight(winner);
}

void MultiPlayDelegate::decideAlone(Result result) {
    // A host that has only slept must not go on to another result.
    LeaveGame::send(m_roster.getOwnIndex());
    finishFight(findWinner(result));
    // Only now, because `finishFight` clears the flag. It lets a late result from the host still
    // correct this one.
    m_hasDecidedAlone = true;
}

// The host may end at once. On the joiner the first call sets the deadline, so a time that runs
// out at 100 is held until 160 at the latest, or until the host has been silent for more than five
// seconds.
bool MultiPlayDelegate::mayEndTime() {
    if (m_isHost || !isGameStarted()) return true;
    if (m_overtimeEnd == 0) m_overtimeEnd = uptime() + kLongestOvertime;
    return m_hostSilence > kLongestSilence || uptime() > m_overtimeEnd;
}

void MultiPlayDelegate::receiveFinishGame(int winner) {
    if (!mayHear(FinishGame::kId) || (winner != kDraw && !m_roster.has(winner))) return;
    if (m_state == State::Finished) return correctResult(winner);
    if (GameFrame::s_pCurFrame) GameFrame::s_pCurFrame->setIsPreEnd(true);
    finishFight(winner);
}

// The host's word was only late: both players must read the same.
void MultiPlayDelegate::correctResult(int winner) {
    if (!std::exchange(m_hasDecidedAlone, false) || winner == m_winner) return;
    // Has to run while `m_winner` is still the old one. If the joiner had counted a win and the
    // host names itself, the win is taken back here and `showResult` then counts a loss.
    countWinner(-1);
    m_resultUI->closeWindowAtOnce();
    showResult(winner);
}

void MultiPlayDelegate::receiveLeaveGame() {
    if (mayHear(LeaveGame::kId)) breakOff();
}

int MultiPlayDelegate::findWinner(Result result) const {
    const int own = m_roster.getOwnIndex(), other = m_roster.getOtherIndex();
    if (result != Result::TimeUp) return result == Result::Won ? own : other;
    // With 40 hit points against 39.95 the lead is 0.05 and the fight is a draw; with 40 against
    // 37 this device wins. A fighter that is missing counts as 0.
    const float lead = getLead();
    return std::abs(lead) < kDrawMargin ? kDraw : lead > 0 ? own : other;
}

float MultiPlayDelegate::getLead() const {
    return hpOf(findFighter(m_roster.getOwnIndex())) - hpOf(getOtherSidePlayer());
}

void MultiPlayDelegate::finishFight(int winner) {
    // Before `showResult`, since entering a state lets go of the result window, and before the
    // invitation, whose answer the other device accepts only in Finished.
    enter(State::Finished);
    m_hasDecidedAlone = false;
    for (MultiPlayObject* fighter : m_objects) fighter->standByWithOperate();
    GameFrame* battle = GameFrame::s_pCurFrame;
    if (OperateLayer* controls = battle ? battle->getOperateLayer() : nullptr) controls->setVisible(false);
    StatisticsManager::getInstance()->addJoinPvpLvlTimes(1);
    showResult(winner);
    // An invitation that came during the fight was only noted; it is answered now that the result
    // is shown.
    if (m_isInvited) answerInvitation();
}

void MultiPlayDelegate::showResult(int winner) {
    m_winner = winner;
    // Counted before the window is created, which is given the new totals.
    countWinner(1);
    m_resultUI =
        PvpResultUI::create({.isWin = winner == kDraw ? getLead() > 0 : winner == m_roster.getOwnIndex(),
                             .winCount = m_wins,
                             .loseCount = m_losses,
                             .onExit = [this] { leaveResult(); },
                             .onAgain = [this] { askForNextTurn(); }});
    ModuleUI::addWithoutMask(m_resultUI.get());
}

// Adds the result with 1 and takes it back with -1, in the totals of this match and in the saved
// record alike. A draw changes neither.
void MultiPlayDelegate::countWinner(int change) {
    if (m_winner == kDraw) return;
    GameRecord& record = *GameRecord::getInstance();
    const bool isWin = m_winner == m_roster.getOwnIndex();
    (isWin ? m_wins : m_losses) += change;
    (isWin ? record.m_SavePvpWinCount : record.m_SavePvpLoseCount) += change;
}

void MultiPlayDelegate::leaveResult() {
    if (isInMatch()) disconnect();
    ModuleUI::popWindow();
    leaveMatchForTown();
}

void MultiPlayDelegate::tellThatOtherFled() {
    showFleeAlert([this] { leaveResult(); });
}

void MultiPlayDelegate::askForNextTurn() {
    if (!isInMatch()) return tellThatOtherFled();
    // However often the button is pressed, one invitation goes out until it is settled.
    if (!std::exchange(m_hasInvited, true)) InviteNextTurn::send(true);
}

void MultiPlayDelegate::receiveInviteNextTurn() {
    if (!mayHear(InviteNextTurn::kId) || std::exchange(m_isInvited, true)) return;
    if (m_state == State::Finished) answerInvitation();
}

void MultiPlayDelegate::answerInvitation() {
    const auto answer = [this](bool isAccepted) {
        // The question may be answered after the other side has gone: a yes is then told so, a no
        // needs nothing more.
        if (!isInMatch()) return isAccepted ? tellThatOtherFled() : void();
        ResponseInviteNextTurn::send(isAccepted);
        settleInvitation(isAccepted);
    };
    // Both have asked, so the player's own invitation is the yes and no question appears. The
    // other side's response then finds `m_hasInvited` cleared and is ignored.
    if (m_hasInvited) return answer(true);
    m_question = showInvitedAgainAlert(answer);
}

void MultiPlayDelegate::receiveResponseInviteNextTurn(bool isAccepted) {
    if (mayHear(ResponseInviteNextTurn::kId) && m_hasInvited) settleInvitation(isAccepted);
}

void MultiPlayDelegate::settleInvitation(bool isAccepted) {
    m_hasInvited = m_isInvited = false;
    m_isNextTurnAgreed = isAccepted;
    // An invitation of this player's own may have been the answer.
    if (const RefPtr<ModuleUI> question = std::exchange(m_question, nullptr)) question->closeWindow();
    // Only the host moves on by itself. The joiner keeps `m_isNextTurnAgreed` and waits for the
    // host's message, which it would otherwise refuse.
    if (!isAccepted || !isHostIn(State::Finished)) return;
    GotoNextTurn::send();
    gotoNextTurn();
}

void MultiPlayDelegate::receiveGotoNextTurn() {
    if (mayHear(GotoNextTurn::kId) && m_isNextTurnAgreed) gotoNextTurn();
}

// Goes back to the window before the fight with the same roster and connection, without another
// pairing.
void MultiPlayDelegate::gotoNextTurn() {
    m_firstTurn = false;
    onFinishSyncInfo();
}

}  // namespace Orvanta
