#include "testing/server/PendingOperations.h"

#include "engine/base/Missing.h"
#include "testing/server/JsonText.h"
#include "testing/server/rules/DailyCounter.h"
#include "testing/server/rules/PetRules.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/SkillRules.h"

namespace Orvanta {
namespace {

constexpr char kLevel[] = "skillLevUp";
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
        else if (type == "petGemSet")
            setPetGems(player, change);
        else if (type == "antiAddictionTime")
            player[kPlayTime] = change;
        else if (type == "unlockMap" || type == "guideMap" || type == "uploadAch")
            takeProgress(player, change);
        else if (type != kLevel)
            reportMissing("The server has no rules for the waiting change \"" + type + '"');
    }
}

void raiseSkills(ServerCall& call) {
    const Value before = call.player();
    for (Value operation : call.request["cacheOperList"].asList()) {
        if (operation["type"].asString() != kLevel) continue;
        Value level = valueOfJson(operation["param"].asString());
        const char* refusal =
            SkillRules::raise(call.player(), level["id"].asString(), level["skillId"].asString(),
                              level["lastGetSkillPointTime"].asInt());
        if (!refusal) continue;
        call.player() = before;
        throw Refusal{.code = refusal, .keepsChanges = true};
    }
}

}  // namespace Orvanta
