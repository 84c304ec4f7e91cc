// The characters' stories: stages that open with the team's level, each a few times a day.

#include "server/transport/ReturnCodes.h"
#include "testing/server/ServerCall.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/StandInCodes.h"
#include "testing/server/rules/StageRules.h"

namespace Orvanta {

namespace {

constexpr char kKind[] = "history";

// By character, each with its "storyList".
Value describeStories(Value& player) {
    std::map<std::string, ValueList> lists;
    const Value& table = ServerTables::readJson("stand-in/tables/stories.json");
    for (Value stage : table.asList()) {
        stage["curEnterTimes"] = entersToday(player, kKind, stage["stageId"].asString()).asInt();
        stage["maxEnterTimes"] = entersPerDay(player, kKind);
        lists[stage["charInfoId"].asString()].push_back(stage);
    }
    Value stories = ValueMap();
    for (const auto& [characterId, stages] : lists) stories[characterId]["storyList"] = stages;
    return stories;
}

void tellStories(ServerCall& call) {
    call.reply["roleHistoryDataMap"] = describeStories(call.player());
}

// Refuses a stage that is not in the named character's story, or not open yet.
void tellEnters(ServerCall& call) {
    Value stories = describeStories(call.player());
    int index = 0;
    for (Value stage : stories[call.request["historyRoleId"].asString()]["storyList"].asList()) {
        stage["index"] = index++;
        if (stage["stageId"].asString() != call.request["stageName"].asString()) continue;
        if (call.player()["teamLevel"].asInt() < stage["unlockLevel"].asInt())
            throw Refusal{StandInCodes::kTooEarly};
        call.reply["roleStoryData"] = stage;
        return;
    }
    throw Refusal{ReturnCodes::RET_DATA_ERROR};
}

const ServerFunctions kFunctions{
    {"record stories", tellStories},  {"getHistoryStageEnterTimes", tellStories},
    {"entering history", tellEnters}, {"won history", tellEnters},
    {"swept history", tellEnters},
};

}  // namespace

}  // namespace Orvanta
