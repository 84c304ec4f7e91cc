/*
 * Builds and sends the messages of a live match and hands the received ones to the session. A
 * static send fills a message and gives it to the shared kit, for one connection or for all. On
 * the receiving side Protocol::decode clones the registered prototype and fills it, and its
 * process calls the session's matching receive method. The messages hold no match logic of their
 * own.
 */
#include "modes/pvp/live/Protocols.h"

#include "modes/pvp/live/MultiPlayDelegate.h"
#include "modes/pvp/live/MultiPlayerMatchKit.h"

namespace Orvanta::Protocols {

namespace {

// Whichever side a device is, this connection leads to the other one.
constexpr int kPeer = 0;

template <class... Messages>
void registerAll() {
    (Protocol::registerPrototype(std::make_unique<Messages>()), ...);
}

// The values are the message's fields in their order.
template <class Kind, class... Values>
std::unique_ptr<Protocol> make(const Values&... values) {
    auto message = std::make_unique<Kind>();
    // Ties all fields to all values in one assignment, so a wrong number of values doesn't
    // compile. For make<FinishGame>(true, 1) isDecided becomes true and winner 1. It needs a
    // fields method that visits once: Operation visits in several groups and is therefore built by
    // operationOf.
    Kind::fields(*message, [&](auto&... field) { std::tie(field...) = std::tie(values...); });
    return message;
}

// Before the kit's init, or after its destroy, the message is freed on return and nothing is sent.
void sendTo(int connection, std::unique_ptr<Protocol> message) {
    if (const auto& kit = MultiPlayerMatchKit::s_self)
        kit->sendProtocolToPlayer(std::move(message), connection);
}

void sendToAll(std::unique_ptr<Protocol> message) {
    if (const auto& kit = MultiPlayerMatchKit::s_self) kit->sendProtocolToAllPlayer(std::move(message));
}

MultiPlayDelegate& session() {
    return *MultiPlayDelegate::getInstance();
}

// Fields that the type doesn't use keep their defaults, and Operation::fields leaves them off the
// wire.
Operation operationOf(Operation::Type type) {
    Operation operation;
    operation.type = type;
    return operation;
}

}  // namespace

void initProtocols() {
    // Each kind that is to be received must be in this list. One that is left out can still be
    // sent, but decode gives null for it on the other device.
    registerAll<TheFirstMasterMessage, SyncPlayerInfo, SettingIndex, FinishSyncInfo, RefreshPlayerInfo,
                ReadyToStart, GotoPlayGame, FinishLoading, StartGame, FinishGame, Operation, SyncState,
                FightEvent, LeaveGame, InviteNextTurn, ResponseInviteNextTurn, GotoNextTurn>();
}

Operation Operation::newMove(float directionX, float directionY, EntityMoveType moveType) {
    Operation move = operationOf(Type::move);
    move.directionX = directionX;
    move.directionY = directionY;
    move.moveType = moveType;
    return move;
}

Operation Operation::newDash() {
    return operationOf(Type::dash);
}

Operation Operation::newStop() {
    return operationOf(Type::stop);
}

Operation Operation::newJump(float height) {
    Operation jump = operationOf(Type::jump);
    jump.height = height;
    return jump;
}

Operation Operation::newCastSkill(const std::string& skillId) {
    Operation skill = operationOf(Type::skill);
    skill.skillId = skillId;
    return skill;
}

// The operation is taken by value, so the fighter's index, face and place are written into a copy.
// MultiPlayObject::request relies on this: on the host it performs the same operation that it
// sends.
void Operation::send(int playerIndex, LogicDir faceDir, float x, float y, Operation operation) {
    operation.playerIndex = playerIndex;
    operation.faceDir = faceDir;
    operation.x = x;
    operation.y = y;
    sendToAll(std::make_unique<Operation>(std::move(operation)));
}

void Operation::sendDash(int playerIndex, LogicDir faceDir, float x, float y) {
    send(playerIndex, faceDir, x, y, newDash());
}

void FightEvent::sendHPChanged(int playerIndex, float newHp, float previousHp) {
    // Just the index and the two health values are set; the rest of the event keeps its defaults.
    // When MultiPlayObject::tellHp finds a drop from 80.5 to 62.25, previousHp is 80, as it cuts
    // the fraction there, and newHp stays 62.25.
    sendToAll(make<FightEvent>(
        FightEventInfo{.playerIndex = playerIndex, .previousHp = previousHp, .newHp = newHp}));
}

// To whom each message goes, and who takes it: a line each.
// clang-format off
void TheFirstMasterMessage::send(int connection) { sendTo(connection, make<TheFirstMasterMessage>()); }
void SyncPlayerInfo::send(const PlayerInfo& info) { sendTo(kPeer, make<SyncPlayerInfo>(info)); }
void SettingIndex::send(int connection, int index) { sendTo(connection, make<SettingIndex>(index)); }
void FinishSyncInfo::send(const std::vector<PlayerInfo>& players) { sendToAll(make<FinishSyncInfo>(players)); }
void RefreshPlayerInfo::send(int index, const PlayerInfo& info) { sendToAll(make<RefreshPlayerInfo>(index, info)); }
void ReadyToStart::send(int index, bool isReady) { sendToAll(make<ReadyToStart>(index, isReady)); }
void GotoPlayGame::send() { sendToAll(make<GotoPlayGame>()); }
void FinishLoading::send() { sendTo(kPeer, make<FinishLoading>()); }
void StartGame::send() { sendToAll(make<StartGame>()); }
// The flag goes out as true with every result, and process passes on the winner alone.
void FinishGame::send(int winner) { sendToAll(make<FinishGame>(true, winner)); }
void SyncState::send(const std::vector<StateInfo>& states) { sendTo(kPeer, make<SyncState>(states)); }
void LeaveGame::send(int index) { sendToAll(make<LeaveGame>(index)); }
void InviteNextTurn::send(bool isWanted) { sendToAll(make<InviteNextTurn>(isWanted)); }
void ResponseInviteNextTurn::send(bool isAccepted) { sendToAll(make<ResponseInviteNextTurn>(isAccepted)); }
void GotoNextTurn::send() { sendToAll(make<GotoNextTurn>()); }

void TheFirstMasterMessage::process(int) { session().receiveTheFirstMasterMessage(); }
// The connection goes along because an answer such as SettingIndex is sent to a given connection.
void SyncPlayerInfo::process(int connection) { session().receiveSyncPlayerInfo(info, connection); }
void SettingIndex::process(int) { session().receiveSettingIndex(index); }
void FinishSyncInfo::process(int) { session().receiveFinishPlayerInfos(players); }
void RefreshPlayerInfo::process(int) { session().receiveRefreshPlayerInfo(index, info); }
void ReadyToStart::process(int) { session().receiveReadyToStart(index, isReady); }
void GotoPlayGame::process(int) { session().receiveGotoPlayGame(); }
void FinishLoading::process(int) { session().receiveFinishLoading(); }
void StartGame::process(int) { session().receiveStartGame(); }
void FinishGame::process(int) { session().receiveFinishGame(winner); }
// The whole message is handed over, since its type decides which of its fields mean anything.
void Operation::process(int) { session().receiveOperation(*this); }
void SyncState::process(int) { session().receiveSyncState(states); }
void FightEvent::process(int) { session().receiveFightEvent(event); }
void LeaveGame::process(int) { session().receiveLeaveGame(); }
void InviteNextTurn::process(int) { session().receiveInviteNextTurn(); }
void ResponseInviteNextTurn::process(int) { session().receiveResponseInviteNextTurn(isAccepted); }
void GotoNextTurn::process(int) { session().receiveGotoNextTurn(); }
// clang-format on

}  // namespace Orvanta::Protocols
