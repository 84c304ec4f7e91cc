#include "testing/server/rules/SkillRules.h"

#include "engine/base/Clock.h"
#include "engine/io/FileUtils.h"
#include "testing/server/JsonText.h"
#include "testing/server/ServerTables.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta::SkillRules {
namespace {

int getCost(int level) {
    return level * 500 * ServerTables::getParameter("skillCopperCost_a", 1) +
           ServerTables::getParameter("skillCopperCost_b", 1);
}

int countPoints(Value& player) {
    const int last = player["skillPoints"]["lastGetSkillPointTime"].asInt();
    const int period = std::max(ServerTables::getParameter("skillPointCDTime", 30), 1);
    const int gained = last >= 1 ? std::max(static_cast<int>(now()) - last, 0) / period : 0;
    return std::min(player["curSkillPoint"].asInt() + gained, getMostPoints(player));
}

}  // namespace

Value readAdvanceSteps() {
    return valueOfJson(FileUtils::instance().readFile("stand-in/skillAdvance.json"));
}

std::string findAdvanceMaterials(const std::string& skillId, int level) {
    Value steps = readAdvanceSteps();
    return steps[steps.asMap().contains(skillId) ? skillId : "ads_common"]["levelDataMap"]
                [std::to_string(level)]["advanceMtIds"]
                    .asString();
}

int getMostPoints(Value& player) {
    return ServerTables::findVip(player["vipLev"].asInt())["maxSkillPoint"].asInt();
}

void setPoints(Value& player, int count) {
    player["curSkillPoint"] = count;
    player["skillPoints"]["lastGetSkillPointTime"] = static_cast<int>(now());
}

Value* findLevel(Value& player, const std::string& characterId, const std::string& skillId) {
    if (!player["characterEntMap"].asMap().contains(characterId)) return nullptr;
    Value& levels = player["characterEntMap"][characterId]["skillMap"];
    return levels.asMap().contains(skillId) ? &levels[skillId] : nullptr;
}

const char* raise(Value& player, const std::string& characterId, const std::string& skillId) {
    Value* level = findLevel(player, characterId, skillId);
    if (!level || level->asInt() >= player["teamLevel"].asInt()) return ReturnCodes::RET_NOT_OK;
    const int points = countPoints(player);
    if (points < 1 || !findAdvanceMaterials(skillId, level->asInt()).empty()) return ReturnCodes::RET_NOT_OK;
    const int cost = getCost(level->asInt());
    if (player["copper"].asInt() < cost) return ReturnCodes::RET_NOT_ENOUGH_SILVER;
    add(player["copper"], -cost);
    setPoints(player, points - 1);
    add(*level, 1);
    return nullptr;
}

}  // namespace Orvanta::SkillRules
