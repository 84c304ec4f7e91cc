#include "core/base/FindRecord.h"
#include "record/types/ActivityInfo.h"
#include "server/transport/ReturnCodes.h"
#include "testing/server/ServerCall.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/StandInCodes.h"
#include "testing/server/memberOf.h"
#include "testing/server/rules/KeptTime.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/Settlement.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {

// The carnival of a player's first week. A group opens on its "day"; a task is done when the record's
// "counter" has reached its number. The game credits the rewards by itself.

namespace {

using Step = ActivityExtraInfo;

constexpr int kDays = 7;
const KeptTime kBeganAt("carnival/beganAt");

Value makeCarnival() {
    Value carnival =
        ValueMap{{"beganAt", serverTime()},
                 {"endTime", serverTime() + kDays * kSecondsOfDay},
                 {"finalRewardData", ValueMap{{"status", 0},
                                              {"rewards", findFinalChest("carnival")},
                                              {"desc",
                                               "Finish every task before the carnival leaves the town, and "
                                               "its masters will thank you with this."}}}};
    for (Value& group : readOwnRows("carnival")) carnival["data"][group["type"].asString()] = group;
    return carnival;
}

// Answers whether something can be claimed.
bool refresh(Value& player) {
    Value& carnival = player["carnival"];
    const int day = 1 + (serverTime() - carnival["beganAt"].asInt()) / kSecondsOfDay;
    int total = 0;
    int done = 0;
    bool hasReward = false;
    for (const auto& entry : carnival["data"].asMap()) {
        Value& group = carnival["data"][entry.first];
        group["isOpen"] = group["day"].asInt() <= day;
        ValueList tasks = group["task"].asList();
        for (Value& task : tasks) {
            Value& status = task["status"];
            if (status.asInt() == Step::kInProgress)
                status = player[task["counter"].asString()].asInt() >= task["num"].asInt() ? 1 : 0;
            ++total;
            done += status.asInt() != Step::kInProgress;
            hasReward |= group["isOpen"].asBool() && status.asInt() == Step::kClaimable;
        }
        group["task"] = tasks;
    }
    Value& last = carnival["finalRewardData"];
    merge(last, ValueMap{{"curProcess", done}, {"totalProcess", total}});
    if (total > 0 && done == total && last["status"].asInt() == Step::kInProgress)
        last["status"] = int{Step::kClaimable};
    return hasReward || last["status"].asInt() == Step::kClaimable;
}

// The masters pay also who comes too late for it.
const Settlement kEnd([](ServerCall& call, const std::string& account) {
    Value& player = call.playerOf(account);
    if (memberOf(player, "carnival").isNone() || player["carnival"]["endTime"].asInt() >= serverTime() ||
        std::exchange(player["carnival"]["isSettled"], true).asBool())
        return;
    Leftovers leftovers;
    const auto settle = [&leftovers](Value& reward) {
        if (reward["status"].asInt() != Step::kClaimable) return;
        reward["status"] = int{Step::kClaimed};
        leftovers.add(reward["rewards"].asString());
    };
    refresh(player);
    Value& groups = player["carnival"]["data"];
    for (const auto& entry : groups.asMap()) {
        ValueList tasks = groups[entry.first]["task"].asList();
        for (Value& task : tasks) settle(task);
        groups[entry.first]["task"] = tasks;
    }
    settle(player["carnival"]["finalRewardData"]);
    leftovers.mailTo(player);
});

void tellDot(ServerCall& call) {
    call.reply["notifyInfoMap"]["canGetCarnivalReward"] = refresh(call.player()) ? "1" : "0";
}

void tellCarnival(ServerCall& call) {
    Value& carnival = call.player()["carnival"];
    if (carnival.isNone()) carnival = makeCarnival();
    tellDot(call);
    call.reply["carnival"] = carnival;
}

void take(ServerCall& call, Value& reward) {
    if (call.player()["carnival"]["endTime"].asInt() < serverTime())
        throw Refusal{ReturnCodes::RET_DATA_ERROR};
    const int status = std::exchange(reward["status"], int{Step::kClaimed}).asInt();
    if (status != Step::kClaimable)
        throw Refusal{status == Step::kClaimed ? StandInCodes::kClaimedAlready : StandInCodes::kTooEarly};
    grantAside(call, reward["rewards"].asString());
}

void claimTask(ServerCall& call) {
    refresh(call.player());
    Value& group = call.player()["carnival"]["data"][call.request["type"].asString()];
    ValueList tasks = group["task"].asList();
    Value* task = findRecordAt(tasks, call.request["index"].asInt());
    if (!task || !group["isOpen"].asBool()) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    take(call, *task);
    group["task"] = tasks;
    call.reply["taskData"] = *task;
    tellDot(call);
}

void claimFinalReward(ServerCall& call) {
    refresh(call.player());
    Value& reward = call.player()["carnival"]["finalRewardData"];
    take(call, reward);
    call.reply["finalRewardData"] = reward;
    tellDot(call);
}

const ServerFunctions kFunctions{
    {"record carnival", tellCarnival},
    {"carnival/info", tellCarnival},
    {"carnival/getTaskReward", claimTask},
    {"carnival/getFinalReward", claimFinalReward},
};

}  // namespace

}  // namespace Orvanta
