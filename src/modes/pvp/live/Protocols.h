/*
 * Declares each message as a struct with its wire id, its fields, a static send and a process for
 * the receiving side. The fields method lists the members in their wire order, so both devices
 * must have the same order and types. The ids run from 93 to 109 without a repeat. A repeated id
 * would leave the later kind unregistered, and its body would be read as the earlier one's.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "modes/pvp/live/FightRecords.h"
#include "modes/pvp/live/PlayerInfo.h"
#include "modes/pvp/live/WireFields.h"

// The messages of a live match, in the order of a pairing. `process` hands each to the session.
namespace Orvanta::Protocols {

// Registers one of each.
void initProtocols();

// The host greets, the joiner introduces itself, the host answers with its index and both players.

struct TheFirstMasterMessage : Message<TheFirstMasterMessage, 93> {
    // There are no fields to fill: the arrival of the message is all it tells.
    static void send(int connection);
    void process(int connection) override;
};

struct SyncPlayerInfo : Message<SyncPlayerInfo, 94> {
    PlayerInfo info;

    static void fields(auto& self, auto visit) { visit(self.info); }
    static void send(const PlayerInfo& info);
    void process(int connection) override;
};

struct SettingIndex : Message<SettingIndex, 95> {
    int index = 0;

    static void fields(auto& self, auto visit) { visit(self.index); }
    static void send(int connection, int index);
    void process(int connection) override;
};

struct FinishSyncInfo : Message<FinishSyncInfo, 96> {
    std::vector<PlayerInfo> players;

    static void fields(auto& self, auto visit) { visit(self.players); }
    static void send(const std::vector<PlayerInfo>& players);
    void process(int connection) override;
};

// Before the fight.

struct RefreshPlayerInfo : Message<RefreshPlayerInfo, 97> {
    int index = 0;
    PlayerInfo info;

    static void fields(auto& self, auto visit) { visit(self.index, self.info); }
    static void send(int index, const PlayerInfo& info);
    void process(int connection) override;
};

struct ReadyToStart : Message<ReadyToStart, 98> {
    int index = 0;
    bool isReady = false;

    static void fields(auto& self, auto visit) { visit(self.index, self.isReady); }
    static void send(int index, bool isReady);
    void process(int connection) override;
};

struct GotoPlayGame : Message<GotoPlayGame, 99> {
    static void send();
    void process(int connection) override;
};

struct FinishLoading : Message<FinishLoading, 100> {
    static void send();
    void process(int connection) override;
};

struct StartGame : Message<StartGame, 101> {
    static void send();
    void process(int connection) override;
};

// The fight.

// The host's decision; -1 is a draw.
struct FinishGame : Message<FinishGame, 102> {
    // Comes before winner in the values that send gives, so the two must keep this order.
    bool isDecided = false;
    int winner = 0;

    static void fields(auto& self, auto visit) { visit(self.isDecided, self.winner); }
    static void send(int winner);
    void process(int connection) override;
};

// What a player's controls ask of the fighter.
struct Operation : Message<Operation, 103> {
    // Both devices must agree on these numbers. For a value outside them, fields reads just the
    // common part and MultiPlayObject::perform does nothing.
    enum class Type : int { move = 0, dash = 1, stop = 2, jump = 3, skill = 4 };

    int playerIndex = 0;
    Type type = Type::move;
    // The face and place of the sender's fighter when the message is made. A joiner's copy is put
    // there before most actions; the host keeps its own.
    LogicDir faceDir = LogicDir::Right;
    float x = 0;
    float y = 0;
    // MultiPlayObject::networkMoveWithOperate keeps only the sign of each: 0.7 becomes 1, and -3
    // becomes -1.
    float directionX = 0;
    float directionY = 0;
    EntityMoveType moveType = EntityMoveType::Walk;
    // Goes with each move, as 0 from newMove. If one device alone dropped it from fields, the
    // other would find the body too short.
    float spare = 0;
    // MultiPlayObject::networkJump limits it to the range from 0 to the fighter's own jump height.
    float height = 0;
    std::string skillId;

    // The type must be visited before the conditions: on reading, they test the value that has
    // just arrived. A dash or a stop ends after the five common fields, a jump adds its height, a
    // skill its id, and a move four more.
    static void fields(auto& self, auto visit) {
        visit(self.playerIndex, self.type, self.faceDir, self.x, self.y);
        if (self.type == Type::move) visit(self.directionX, self.directionY, self.moveType, self.spare);
        if (self.type == Type::jump) visit(self.height);
        if (self.type == Type::skill) visit(self.skillId);
    }

    // Without the fighter, which `send` adds.
    static Operation newMove(float directionX, float directionY, EntityMoveType moveType);
    static Operation newDash();
    static Operation newStop();
    static Operation newJump(float height);
    static Operation newCastSkill(const std::string& skillId);

    static void send(int playerIndex, LogicDir faceDir, float x, float y, Operation operation);
    static void sendDash(int playerIndex, LogicDir faceDir, float x, float y);
    void process(int connection) override;
};

// Starts no action, unlike an Operation, but corrects the copy that takes it. In
// MultiPlayObject::networkSyncState a fighter that isn't attacking glides if it is 10 away from
// its place, and is put there at once if it is 1 or 40 away.
struct SyncState : Message<SyncState, 104> {
    std::vector<StateInfo> states;

    static void fields(auto& self, auto visit) { visit(self.states); }
    static void send(const std::vector<StateInfo>& states);
    void process(int connection) override;
};

struct FightEvent : Message<FightEvent, 105> {
    FightEventInfo event;

    static void fields(auto& self, auto visit) { visit(self.event); }
    // The new health comes before the previous one here. MultiPlayObject::networkFightEvent
    // follows newHp and doesn't read previousHp.
    static void sendHPChanged(int playerIndex, float newHp, float previousHp);
    void process(int connection) override;
};

// From who has ended the fight without the host's word.
struct LeaveGame : Message<LeaveGame, 106> {
    // It travels with the message, but process doesn't hand it on: the session learns only that a
    // leave has come.
    int index = 0;

    static void fields(auto& self, auto visit) { visit(self.index); }
    static void send(int index);
    void process(int connection) override;
};

// Another turn.

struct InviteNextTurn : Message<InviteNextTurn, 107> {
    bool isWanted = false;

    static void fields(auto& self, auto visit) { visit(self.isWanted); }
    static void send(bool isWanted);
    void process(int connection) override;
};

// The session gets this flag, so it can tell a refusal from a consent. An invitation reaches it
// without its flag.
struct ResponseInviteNextTurn : Message<ResponseInviteNextTurn, 108> {
    bool isAccepted = false;

    static void fields(auto& self, auto visit) { visit(self.isAccepted); }
    static void send(bool isAccepted);
    void process(int connection) override;
};

struct GotoNextTurn : Message<GotoNextTurn, 109> {
    static void send();
    void process(int connection) override;
};

}  // namespace Orvanta::Protocols
