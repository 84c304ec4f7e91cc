/*
 * Runs a player's gold mines on the "ore" part of the record, which it changes in place. A mine
 * goes from idle to working with `startWork`, counts as finished once its "end_time" has passed,
 * and returns to idle with `makeIdle`. No state is stored for this: it follows from "end_time" and
 * the clock. Access to a single mine goes through `mine`, so the checks for unknown and locked
 * mines also hold for the questions about its state.
 */
#include "testing/server/rules/ServerMines.h"

#include "testing/server/ServerTables.h"
#include "testing/server/rules/CharacterRules.h"
#include "testing/server/rules/KeptTime.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {

namespace {

constexpr int kMines = 3;
const KeptTime kWorkEnd("ore/info/*/end_time", KeptTime::kDay);
// The game keeps the slots that a reply doesn't name, so a reply names them all.
constexpr std::size_t kGuardSlots = 3;

}  // namespace

ServerMines::ServerMines(ServerCall& call, const std::string& account)
    : m_player(call.playerOf(account)), m_state(m_player["ore"]) {
    // Gives a new record its mines, and lifts a missing or zero level to 1, the lowest that the
    // constructor leaves.
    for (int id = 1; id <= kMines; ++id) {
        Value& level = m_state["info"][std::to_string(id)]["level"];
        level = std::max(1, level.asInt());
    }
    // The exchange stores the counted day and returns the one before. With 5 stored and 6 counted,
    // the mines are finished; a second object on day 6 gets 6 back and leaves them alone, so a
    // mine emptied meanwhile stays empty. For other players "day" isn't touched.
    if (m_player["isTownsperson"].asBool() &&
        std::exchange(m_state["day"], Value(m_player["countedDay"])) != m_player["countedDay"])
        finishTownsperson();
}

void ServerMines::finishTownsperson() {
    constexpr int kGuardedFromLevel = 40;
    constexpr int kSecondsAgo = 60;
    for (int id = 1; id <= kMines; ++id)
        m_state["info"][std::to_string(id)] = ValueMap{{"level", 1},
                                                       {"end_time", serverTime() - kSecondsAgo},
                                                       {"earn_copper", findRow(id, 1)["basalEarnings"]}};
    if (m_player["teamLevel"].asInt() >= kGuardedFromLevel)
        m_state["guard"] = m_player["curRoleIdMap"]["0"]["roleIdList"];
}

int ServerMines::getVariable(const std::string& id, int fallback) {
    Value row = ServerTables::findRow("data/goldMine/goldMineVariable.json", "id", id);
    return row.isNone() ? fallback : row["value"].asInt();
}

Value ServerMines::findRow(int mineId, int level) {
    for (Value& row : readRows("data/goldMine/goldMine.json"))
        if (row["id"].asInt() == mineId && row["level"].asInt() == level) return row;
    return {};
}

Value& ServerMines::mine(int mineId) {
    const std::string id = std::to_string(mineId);
    // Without a row in the table the needed level is 0, so the mine is open to everyone.
    if (mineId < 1 || mineId > kMines ||
        m_player["teamLevel"].asInt() < getVariable("unlockGoldMine" + id, 0))
        throw Refusal{ReturnCodes::RET_DATA_ERROR};
    return m_state["info"][id];
}

bool ServerMines::isFinished(int mineId) {
    // The end itself doesn't count yet: work that ends at 1000 is finished from 1001 on.
    return !isIdle(mineId) && mine(mineId)["end_time"].asInt() < serverTime();
}

void ServerMines::startWork(int mineId, double addition) {
    if (!isIdle(mineId)) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    Value row = getRow(mineId);
    Value& working = mine(mineId);
    // "goldMiningTime" is in minutes. The yield is fixed now, so later changes to the table don't
    // alter running work: basal earnings of 1000 and an addition of 0.25 store 1.25 and 1250.
    working["end_time"] = serverTime() + 60 * row["goldMiningTime"].asInt();
    working["addition"] = 1 + addition;
    working["earn_copper"] = static_cast<int>(std::lround(row["basalEarnings"].asInt() * (1 + addition)));
}

void ServerMines::makeIdle(int mineId) {
    // Only the level is kept. Without an "end_time" the mine reads as idle, and the old yield is
    // gone, so collect it before.
    mine(mineId) = ValueMap{{"level", mine(mineId)["level"]}};
}

std::vector<std::string> ServerMines::listGuards() {
    std::vector<std::string> ids;
    // Ids without a character in the record are left out, so `describeForOthers` can look up each
    // one that it gets.
    for (const Value& id : m_state["guard"].asList())
        if (m_player["characterEntMap"].asMap().contains(id.asString())) ids.push_back(id.asString());
    return ids;
}

void ServerMines::addLogLine(GoldMineLogData::Event event, ValueMap line) {
    constexpr std::size_t kKeptLines = 50;
    line["event"] = static_cast<int>(event);
    line["time"] = serverTime();
    ValueList log = m_state["log"].asList();
    log.emplace_back(line);
    // One line comes in, so dropping the oldest one is enough to stay at 50.
    if (log.size() > kKeptLines) log.erase(log.begin());
    m_state["log"] = log;
}

Value ServerMines::describe() {
    ValueList guard = m_state["guard"].asList();
    // Pads a copy, not the record: a single guard 7 is told as 7, -1, -1. A longer list is cut.
    guard.resize(kGuardSlots, -1);
    return ValueMap{{"info", m_state["info"]}, {"guard", guard}};
}

Value ServerMines::describeForOthers() {
    ValueList guard;
    for (const std::string& id : listGuards()) {
        Value character = m_player["characterEntMap"][id];
        guard.push_back(ValueMap{{"ch_id", character["id"]},
                                 {"info_id", character["infoId"]},
                                 {"advance_lv", character["advanceLv"].asInt()},
                                 {"star_lv", character["starLevel"].asInt()}});
    }
    // Empty slots are empty maps here, not -1. They come last, even if the guard who is gone stood
    // first.
    guard.resize(kGuardSlots, ValueMap());
    return ValueMap{{"info", m_state["info"]}, {"guard", guard}};
}

}  // namespace Orvanta
