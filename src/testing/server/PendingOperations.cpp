#include "testing/server/PendingOperations.h"

#include "testing/server/JsonText.h"
#include "testing/server/rules/DailyCounter.h"
#include "testing/server/rules/PetRules.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/SkillRules.h"

namespace Orvanta {
namespace {

constexpr char kPlayTime[] = "curTotalPlayTime";
const DailyCounter kPlayTimeOfDay(kPlayTime);

void setWearer(Value& player, const Value& slots, int wearer) {
    for (const auto& [slot, piece] : slots.asMap())
        if (player["equipMap"].asMap().contains(piece.asString()))
            player["equipMap"][piece.asString()]["chId"] = wearer;
}

void changeEquip(Value& player, Value change) {
    const std::string id = change["id"].asString();
    if (!player["characterEntMap"].asMap().contains(id)) return;
    Value& slots = player["characterEntMap"][id]["equipMap"];
    setWearer(player, slots, -1);
    slots = change["equipMap"];
    setWearer(player, slots, change["id"].asInt());
}

}  // namespace

void applyOperations(ServerCall& call) {
    Value& player = call.player();
    for (Value operation : call.request["cacheOperList"].asList()) {
        const std::string type = operation["type"].asString();
        Value change = valueOfJson(operation["param"].asString());
        if (type == "equipChange")
            changeEquip(player, change);
        else if (type == "skillLevUp")
            SkillRules::raise(player, change["id"].asString(), change["skillId"].asString());
        else if (type == "petGemSet")
            setPetGems(player, change);
        else if (type == "antiAddictionTime")
            player[kPlayTime] = change;
        else
            takeProgress(player, change);
    }
}

}  // namespace Orvanta
