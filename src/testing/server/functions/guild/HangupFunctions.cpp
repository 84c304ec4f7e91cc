// The guild's tasks, on which a player sends characters for a while. The three are for one, two and three of
// them.
#include "core/text/TextHelpers.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/memberOf.h"
#include "testing/server/rules/CharacterRules.h"
#include "testing/server/rules/DailyCounter.h"
#include "testing/server/rules/KeptTime.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/ServerGuild.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {

namespace {

// Keeps three tasks per player under the player's "hangup" record, where slot 0, 1 or 2 asks for
// one, two or three characters. A slot goes from offered to taken and, when claimed, straight to
// the next offer of its size. Requests reach that record through getState, which refuses players
// without a guild and makes the first offers. Handlers change the record in place and end by
// telling the slots anew.
constexpr int kTasks = 3;
// Paths of the two times stored under "hangup", with * in the place of the task's index.
const KeptTime kLastOffer("hangup/refreshTime"), kTakenAt("hangup/tasks/*/time");
constexpr auto refusal = ServerGuild::refusal;

// Its limit is a parameter.
const DailyCounter kTakes("curHangupTakeTimes", "maxHangupTakeTimes", 0);

// Those of each size come in turn.
void offerNext(Value& state, int index) {
    // With four rows of the wanted size, turn 5 gives row 5 % 4 = 1. The table needs at least one
    // row for each size, since the turn is taken modulo their number.
    ValueList rows = readOwnRows("hangupTasks");
    std::erase_if(rows, [&](const Value& row) { return memberOf(row, "need_count").asInt() != index + 1; });
    Value& turn = state["turns"][std::to_string(index)];
    Value config = rows.at(static_cast<std::size_t>(turn.asInt()) % rows.size());
    add(turn, 1);
    state["tasks"][std::to_string(index)] =
        ValueMap{{"id", config["id"]}, {"status", 0}, {"time", 0}, {"ent", ValueList()}, {"config", config}};
}

bool isTaken(const Value& task) {
    return memberOf(task, "status").asInt() != 0;
}

// Taken tasks keep their characters and their start, and merely the untaken slots are filled
// again. On a new record the slots have no status yet, which has to read as untaken.
void offerAnew(Value& state) {
    state["refreshTime"] = serverTime();
    for (int index = 0; index < kTasks; ++index)
        if (!isTaken(state["tasks"][std::to_string(index)])) offerNext(state, index);
}

Value& getState(ServerCall& call) {
    if (!ServerGuild::isInGuild(call, call.account())) throw refusal("id_not_join_guild");
    Value& state = call.player()["hangup"];
    if (state.isNone()) offerAnew(state);
    return state;
}

Value& getNamedTask(ServerCall& call) {
    const int index = call.request["index"].asInt();
    if (index < 0 || index >= kTasks) throw refusal("id_hangup_unknown");
    return getState(call)["tasks"][std::to_string(index)];
}

void tellTasks(ServerCall& call) {
    Value& state = getState(call);
    ValueList tasks;
    for (int index = 0; index < kTasks; ++index) tasks.push_back(state["tasks"][std::to_string(index)]);
    merge(call.reply, ValueMap{{"tasks", tasks},
                               {"refresh_time", state["refreshTime"]},
                               {"take_count", kTakes.getCount(call)}});
}

void refresh(ServerCall& call) {
    Value& state = getState(call);
    // The amount in the request just says that the player wants to pay; the price comes from the
    // parameters.
    if (call.request["gold"].asInt() > 0) {
        const int price = ServerTables::getParameter("hangup_quest_cost", 1);
        if (call.player()["gold"].asInt() < price) throw refusal("not enough gold");
        add(call.player()["gold"], -price);
    } else if (serverTime() <
               state["refreshTime"].asInt() + ServerTables::getParameter("hangup_quest_time", 1)) {
        throw refusal("id_hangup_too_early");
    }
    // This also sets refreshTime after a paid refresh, so paying starts the wait for the next free
    // one again.
    offerAnew(state);
    tellTasks(call);
}

void checkParty(ServerCall& call, Value config, const ValueList& party) {
    // What remains in the set are the allowed characters who are on none of the three tasks, this
    // one included.
    std::set<std::string> free = splitToStringSet(config["need_set"].asString(), ",");
    for (const auto& [index, task] : getState(call)["tasks"].asMap())
        for (const Value& id : memberOf(task, "ent").asList()) free.erase(id.asString());
    // Erasing while testing makes each id count once: for a party of 3 and 3, the second erase
    // finds nothing and the party is refused.
    const auto canGo = [&](const Value& id) {
        return free.erase(id.asString()) > 0 && ownsEntity(call.player(), id.asString());
    };
    if (std::ssize(party) != config["need_count"].asInt() || !std::ranges::all_of(party, canGo))
        throw refusal("id_hangup_wrong_party");
}

void take(ServerCall& call) {
    Value& task = getNamedTask(call);
    if (isTaken(task)) throw refusal("id_hangup_taken");
    if (kTakes.getCount(call) >= ServerTables::getParameter("hangup_quest_num", 1))
        throw refusal("max count");
    // The party is checked before the take is counted, so a wrong party costs none of the day's
    // takes.
    checkParty(call, task["config"], call.request["ent"].asList());
    kTakes.count(call);
    merge(task, ValueMap{{"status", 1}, {"time", serverTime()}, {"ent", call.request["ent"]}});
    tellTasks(call);
}

void claim(ServerCall& call) {
    Value& task = getNamedTask(call);
    // An untaken task has time 0 and would pass the time test alone, hence the status test first.
    // With time_cost 30, a task taken at 1000 can be claimed from 1000 + 60 * 30 = 2800 on.
    if (!isTaken(task) || serverTime() < task["time"].asInt() + 60 * task["config"]["time_cost"].asInt())
        throw refusal("id_hangup_too_early");
    // The rewards must be read before offerNext, which replaces the slot that task refers to. The
    // new offer frees the characters and leaves refreshTime as it is.
    const Value gains = grantAside(call, task["config"]["rewards"].asString());
    call.reply["rewards_ret"] = gains;
    offerNext(getState(call), call.request["index"].asInt());
    tellTasks(call);
}

const ServerFunctions kFunctions{{"getHangupTasks", tellTasks},
                                 {"refreshHangupTasks", refresh},
                                 {"takeHangupTask", take},
                                 {"claimHangupTask", claim}};

}  // namespace

}  // namespace Orvanta
