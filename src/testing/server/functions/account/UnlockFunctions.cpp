// The functions that the game never opens by itself: it finds them open in a record.
#include "player/rules/askForDueFunctions.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/memberOf.h"

namespace Orvanta {
namespace {

bool meetsCondition(const Value& player, const std::string& type) {
    Value condition = ServerTables::findRow("data/unlock/unlockFunction.json", "functionType", type);
    const int level = condition["unlockLevel"].asInt();
    if (level > 0) return memberOf(player, "teamLevel").asInt() >= level;
    const Value& stage = memberOf(memberOf(player, "recordInfos"), condition["unlockStage"].asString());
    return !stage.isNone();
}

void unlockWhatIsDue(ServerCall& call) {
    Value& unlocked = call.player()["funcUnlockStatusMap"];
    for (const FuncUIType function : kOpenedByServer) {
        const std::string type = std::to_string(static_cast<int>(function));
        if (meetsCondition(call.player(), type)) unlocked[type] = true;
    }
    call.reply["funcUnlockStatusMap"] = unlocked.asMap();
}

const ServerFunctions kFunctions{{"record unlocks", unlockWhatIsDue}};

}  // namespace
}  // namespace Orvanta
