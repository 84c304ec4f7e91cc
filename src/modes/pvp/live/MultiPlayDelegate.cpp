#include "modes/pvp/live/MultiPlayDelegate.h"

#include "app/loading/LoadingUI.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/world/scene/GameFrame.h"
#include "core/audio/AudioManager.h"
#include "core/base/FindRecord.h"
#include "core/layout/NodeHelpers.h"
#include "modes/pvp/live/LiveMatchAlerts.h"
#include "modes/pvp/live/MultiPlayObject.h"
#include "modes/pvp/live/MultiPlayerMatchKit.h"
#include "modes/pvp/live/Protocols.h"
#include "modes/pvp/live/PvpPreUI.h"
#include "modes/pvp/live/PvpResultUI.h"
#include "record/GameRecord.h"
#include "record/PlayerScoped.h"
#include "record/StageRecordManager.h"
#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {

using namespace Protocols;

namespace {

constexpr float kSyncInterval = 0.1f;
// Hit points closer than this are a draw.
constexpr float kDrawMargin = 0.1f;
constexpr char kConnectionFailed[] = "LC_CONNECTED_FAILED";
constexpr char kTimedOut[] = "LC_PVP_START_TIME_OUT";

const PlayerScoped kForget([] {
    if (MultiPlayDelegate::getInstance()->isInMatch()) MultiPlayDelegate::getInstance()->resetLoginState();
});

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
    if (m_state == State::Idle && MultiPlayerMatchKit::s_self) MultiPlayerMatchKit::s_self->hostMatch();
}

void MultiPlayDelegate::resetLoginState() {
    disconnect();
    closePreFight();
    m_state = State::Idle;
}

void MultiPlayDelegate::disconnect() {
    m_inMatch = m_gameStarted = false;
    if (MultiPlayerMatchKit::s_self) MultiPlayerMatchKit::s_self->disconnect();
}

void MultiPlayDelegate::onSendError() {
    m_inMatch = m_gameStarted = false;
    const State state = std::exchange(m_state, State::Idle);
    if (state == State::Loading || state == State::Fighting) return leaveMatchForTown(kConnectionFailed);
    if (state != State::Matching && !m_preUI) return;
    closePreFight();
    showMatchFailure(kConnectionFailed);
}

void MultiPlayDelegate::_startPhase(bool isHost) {
    closePreFight();
    m_state = State::Matching;
    m_inMatch = m_firstTurn = true;
    m_isHost = isHost;
    m_gameStarted = m_invitePending = false;
    m_wins = m_losses = 0;
    m_syncTimer = 0;
    m_roster = {};
    if (isHost) m_roster.setOwnIndex(m_roster.add(makeOwnPlayerInfo()));
}

void MultiPlayDelegate::onPlayerConnectMatch(int connection) {
    if (m_isHost) TheFirstMasterMessage::send(connection);
}

void MultiPlayDelegate::receiveTheFirstMasterMessage() {
    if (!isJoinerIn(State::Matching)) return;
    m_roster = {};
    SyncPlayerInfo::send(makeOwnPlayerInfo());
}

void MultiPlayDelegate::receiveSyncPlayerInfo(const PlayerInfo& player, int connection) {
    if (!isHostIn(State::Matching)) return;
    if (!MatchRoster::canFight(player)) return disconnect();
    SettingIndex::send(connection, m_roster.add(player));
    FinishSyncInfo::send(m_roster.getPlayers());
    onFinishSyncInfo();
}

void MultiPlayDelegate::receiveSettingIndex(int index) {
    if (isJoinerIn(State::Matching) && index == MatchRoster::kJoiner) m_roster.setOwnIndex(index);
}

void MultiPlayDelegate::receiveFinishPlayerInfos(const std::vector<PlayerInfo>& players) {
    if (!isJoinerIn(State::Matching) || m_roster.getOwnIndex() != MatchRoster::kJoiner ||
        std::ssize(players) != MatchRoster::kPlayers)
        return;
    if (!std::ranges::all_of(players, MatchRoster::canFight)) return disconnect();
    m_roster.setPlayers(players);
    onFinishSyncInfo();
}

void MultiPlayDelegate::onFinishSyncInfo() {
    m_state = State::PreFight;
    m_roster.resetReadyFlags();
    m_loadedCount = 0;

    const auto giveUp = [this] {
        if (std::exchange(m_preUI, nullptr)) disconnect();
    };
    m_preUI = PvpPreUI::create({.onReady = [this] { changeReadyState(true); },
                                .onLeave = giveUp,
                                .onReadyTimeout = [this] { onReadyTimeout(); },
                                .onClosed = giveUp,
                                .onRoleChanged = [this] { refreshPlayerInfo(); }});
    if (!m_preUI) return disconnect();
    showWindow(m_preUI.get())->refreshPlayerInfo(PvpPreUI::kBoth);
}

void MultiPlayDelegate::closePreFight() {
    if (const RefPtr<PvpPreUI> window = std::exchange(m_preUI, nullptr)) window->dismiss();
}

void MultiPlayDelegate::refreshPlayerInfo() {
    if (isIn(State::PreFight)) RefreshPlayerInfo::send(m_roster.getOwnIndex(), m_roster.refreshOwn());
}

// It may cross the host's start, and then still counts for the fighters that are being loaded.
void MultiPlayDelegate::receiveRefreshPlayerInfo(int index, const PlayerInfo& player) {
    if (!m_inMatch || !m_roster.has(index)) return;
    if (!MatchRoster::canFight(player)) return disconnect();
    m_roster.replace(index, player);
    if (m_preUI) m_preUI->refreshPlayerInfo(index);
}

void MultiPlayDelegate::changeReadyState(bool isReady) {
    if (!isIn(State::PreFight)) return;
    m_roster.setReady(m_roster.getOwnIndex(), isReady);
    ReadyToStart::send(m_roster.getOwnIndex(), isReady);
    m_preUI->changeToReadyState();
    masterCheckAndStartGame();
}

void MultiPlayDelegate::receiveReadyToStart(int index, bool isReady) {
    if (!isIn(State::PreFight) || !m_roster.has(index)) return;
    m_roster.setReady(index, isReady);
    m_preUI->changePlayerReadyStatus(index);
    masterCheckAndStartGame();
}

void MultiPlayDelegate::onReadyTimeout() {
    disconnect();
    closePreFight();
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
    if (isJoinerIn(State::PreFight)) enterPvpStage();
}

void MultiPlayDelegate::enterPvpStage() {
    closePreFight();
    m_state = State::Loading;
    m_objects.clear();

    StageRecordManager::getInstance()->setCurSectionDif(SectionDifficulty::Normal);
    StageGlobalInfoManager& session = *StageGlobalInfoManager::renew();
    AudioManager::getInstance()->stopBgSound();
    loadArmature("UI/TowerFight/Kof.csb", "Kof");
    session.enterPvpStage();
}

void MultiPlayDelegate::ON_UI_SetMultiPlayers(const Fighters& fighters) {
    m_objects = fighters;
    for (int index = 0; MultiPlayObject * fighter : fighters) fighter->setNetworkIndex(index++);
}

void MultiPlayDelegate::forgetMultiPlayers(const Fighters& fighters) {
    if (m_objects == fighters) m_objects.clear();
}

void MultiPlayDelegate::ON_UI_PvpStageFinishLoading() {
    if (!isIn(State::Loading)) return;
    if (m_objects.empty()) return disconnect();
    m_isHost ? receiveFinishLoading() : FinishLoading::send();
}

void MultiPlayDelegate::receiveFinishLoading() {
    if (!isHostIn(State::Loading) || ++m_loadedCount < MatchRoster::kPlayers || m_objects.empty()) return;
    StartGame::send();
    startFight();
}

void MultiPlayDelegate::receiveStartGame() {
    if (isJoinerIn(State::Loading) && !m_objects.empty()) startFight();
}

void MultiPlayDelegate::startFight() {
    m_gameStarted = true;
    m_state = State::Fighting;
    LoadingUI::getInstance()->setIsComplete(true, 100, 0);
}

void MultiPlayDelegate::update(float dt) {
    m_syncTimer -= dt;
    if (m_syncTimer > 0) return;
    m_syncTimer = kSyncInterval;
    if (!m_isHost || !isGameStarted() || m_objects.empty()) return;

    std::vector<StateInfo> states;
    for (const MultiPlayObject* fighter : m_objects) states.push_back(fighter->sampleState());
    SyncState::send(states);
}

void MultiPlayDelegate::receiveOperation(const Operation& operation) {
    MultiPlayObject* fighter = findFighter(operation.playerIndex);
    if (!fighter || !isGameStarted()) return;

    const LogicDir faceDir = operation.faceDir;
    const Vec2 position(operation.x, operation.y);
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
    if (m_isHost || !isGameStarted()) return;
    for (const StateInfo& state : states)
        if (MultiPlayObject* fighter = findFighter(state.playerIndex)) fighter->networkSyncState(state);
}

void MultiPlayDelegate::receiveFightEvent(const FightEventInfo& event) {
    MultiPlayObject* fighter = findFighter(event.playerIndex);
    if (fighter && isGameStarted()) fighter->networkFightEvent(event);
}

void MultiPlayDelegate::ON_UI_FinishGame(Result result) {
    if (m_state != State::Fighting) return;
    m_state = State::Finished;
    m_gameStarted = m_invitePending = false;
    for (MultiPlayObject* fighter : m_objects) fighter->standByWithOperate();
    GameFrame* battle = GameFrame::s_pCurFrame;
    if (OperateLayer* controls = battle ? battle->getOperateLayer() : nullptr) controls->setVisible(false);

    const float lead = hpOf(findFighter(m_roster.getOwnIndex())) - hpOf(getOtherSidePlayer());
    const bool isWin = result == Result::TimeUp ? lead > 0 : result == Result::Won;
    if (result != Result::TimeUp || std::abs(lead) >= kDrawMargin) countResult(isWin);

    ModuleUI::addWithoutMask(PvpResultUI::create({.isWin = isWin,
                                                  .winCount = m_wins,
                                                  .loseCount = m_losses,
                                                  .onExit = [this] { leaveResult(); },
                                                  .onAgain = [this] { askForNextTurn(); }}));
}

void MultiPlayDelegate::countResult(bool isWin) {
    GameRecord& record = *GameRecord::getInstance();
    ++(isWin ? m_wins : m_losses);
    ++(isWin ? record.m_SavePvpWinCount : record.m_SavePvpLoseCount);
}

void MultiPlayDelegate::leaveResult() {
    if (m_inMatch) disconnect();
    ModuleUI::popWindow();
    leaveMatchForTown();
}

void MultiPlayDelegate::askForNextTurn() {
    if (!m_inMatch) return showFleeAlert([this] { leaveResult(); });
    if (!std::exchange(m_invitePending, true)) InviteNextTurn::send(true);
}

void MultiPlayDelegate::receiveInviteNextTurn() {
    if (!isIn(State::Finished) || std::exchange(m_invitePending, true)) return;
    showInvitedAgainAlert([this](bool isAccepted) {
        ResponseInviteNextTurn::send(isAccepted);
        settleInvitation(isAccepted);
    });
}

void MultiPlayDelegate::receiveResponseInviteNextTurn(bool isAccepted) {
    if (m_invitePending) settleInvitation(isAccepted);
}

void MultiPlayDelegate::settleInvitation(bool isAccepted) {
    m_invitePending = false;
    if (!isAccepted || !isHostIn(State::Finished)) return;
    GotoNextTurn::send();
    gotoNextTurn();
}

void MultiPlayDelegate::receiveGotoNextTurn() {
    if (isJoinerIn(State::Finished)) gotoNextTurn();
}

void MultiPlayDelegate::gotoNextTurn() {
    m_firstTurn = false;
    onFinishSyncInfo();
}

}  // namespace Orvanta
