// The stages of the chapters in the online configuration. The game takes these records in the place of its
// files' values, so each says all that its file does, defaults included.
#include "core/text/TextHelpers.h"
#include "testing/server/JsonText.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {

namespace {

constexpr char kFileDefaults[] =
    R"({"spExpend": 4, "suggestFightScore": 100, "isCanUseFriend": "yes", "enterPos": 200,
    "unlockLevel": -1, "bgMusicId": "fight1", "coinGet": "50,100"})";

// A file writes a weight behind the last colon, the configuration behind "#".
std::string withOnlineWeights(const std::string& rewards) {
    std::string text;
    for (std::string reward : splitToStringList(rewards, ",")) {
        // Only the last colon of an entry changes: "Ore_1@2:3" becomes "Ore_1@2#3". An entry
        // without a weight stays as it is.
        if (const std::size_t colon = reward.rfind(':'); colon != std::string::npos) reward[colon] = '#';
        text += (text.empty() ? "" : ",") + reward;
    }
    return text;
}

// Turns "Ore_1@2:3,Wood_1@1:1" into "Ore_1@2,Wood_1@1". Entries without a colon are kept whole.
std::string withoutWeights(const std::string& rewards) {
    std::string text;
    for (const std::string& reward : splitToStringList(rewards, ","))
        text += (text.empty() ? "" : ",") + reward.substr(0, reward.rfind(':'));
    return text;
}

Value describeStage(const std::string& name, const Value& file) {
    // The defaults go in first and the file is merged over them, so they remain only where the
    // file says nothing.
    Value stage = valueOfJson(kFileDefaults);
    merge(stage, file);
    stage["name"] = name;
    // A first-win value that is missing, empty or "0" is taken from the one for ordinary wins.
    const auto inherit = [&stage](const std::string& first, const std::string& common) {
        const std::string own = stage[first].asString();
        if (own.empty() || own == "0") stage[first] = stage[common].asString();
    };
    inherit("firstCharExp", "charExp");
    inherit("firstTeamExp", "teamExp");
    inherit("firstCoinGet", "coinGet");
    // The configuration writes a range as "50_100" where a file has "50,100".
    for (const char* range : {"coinGet", "firstCoinGet"})
        stage[range] = replaceAllStr(stage[range].asString(), ",", "_");
    for (const std::string list : {"1", "2", "3"}) {
        Value& first = stage["firstWinRewards" + list];
        Value& common = stage["winRewards" + list];
        // Must come before the weights are rewritten: withoutWeights looks for the colon, and
        // would leave "Ore_1@2#3" as it is.
        if (first.asString().empty()) first = withoutWeights(common.asString());
        common = withOnlineWeights(common.asString());
    }
    return stage;
}

void tellStages(ServerCall& call) {
    ValueList stages;
    // Counts up until a chapter has no stages, so the chapters must be numbered from 0 without a
    // gap; those behind a gap wouldn't be told. Each stage is looked up in its normal and its
    // "_Hard" form, and a form without a file is left out.
    for (int index = 0;; ++index) {
        const ServerTables::Chapter chapter = ServerTables::findChapter(index);
        if (chapter.stages.empty()) break;
        for (const std::string& normal : chapter.stages)
            for (const std::string& name : {normal, normal + "_Hard"})
                if (const Value file = ServerTables::findStage(name); !file.isNone())
                    stages.push_back(describeStage(name, file));
    }
    call.reply["stageInfo"] = stages;
}

const ServerFunctions kFunctions{{"config stages", tellStages}};

}  // namespace

}  // namespace Orvanta
