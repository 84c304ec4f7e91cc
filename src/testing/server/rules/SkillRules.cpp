/*
 * Raises characters' skills for copper and skill points, and lets the points come back with time.
 * The points are "curSkillPoint", and "lastGetSkillPointTime" marks the moment up to which time
 * has been turned into points. The two belong together: `raise` refreshes them before it spends a
 * point, and `setPoints` writes both.
 */
#include "testing/server/rules/SkillRules.h"

#include "engine/base/Clock.h"
#include "engine/io/FileUtils.h"
#include "testing/server/JsonText.h"
#include "testing/server/ServerTables.h"
#include "testing/server/rules/KeptTime.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta::SkillRules {
namespace {

const KeptTime kLastPoint("skillPoints/lastGetSkillPointTime");

int getCost(int level) {
    // With both parameters at 1, going on from level 4 costs 2001.
    return level * 500 * ServerTables::getParameter("skillCopperCost_a", 1) +
           ServerTables::getParameter("skillCopperCost_b", 1);
}

// Adds those that had come back by then.
int refreshPoints(Value& player, int time) {
    // At least 1, as the time is divided by it.
    const int period = std::max(ServerTables::getParameter("skillPointCDTime", 30), 1);
    Value& last = player["skillPoints"]["lastGetSkillPointTime"];
    Value& points = player["curSkillPoint"];
    const int most = getMostPoints(player);
    const int gained = last.asInt() < 1 ? 0 : std::max(time - last.asInt(), 0) / period;
    points = std::min(points.asInt() + gained, most);
    // The rest of a period is kept: with a period of 30, a last time of 1000 and 3 of 10 points,
    // time 1075 gives 2 points and moves the mark to 1060. When the points are full the mark moves
    // to the given time, so a full player saves up nothing. A missing mark starts there too.
    last = points.asInt() == most || last.asInt() < 1 ? time : last.asInt() + gained * period;
    return points.asInt();
}

}  // namespace

Value readAdvanceSteps() {
    return valueOfJson(FileUtils::instance().readFile("stand-in/skillAdvance.json"));
}

std::string findAdvanceMaterials(const std::string& skillId, int level) {
    Value steps = readAdvanceSteps();
    // A skill with an entry of its own never falls back to "ads_common", even for a level that its
    // entry lacks.
    return steps[steps.asMap().contains(skillId) ? skillId : "ads_common"]["levelDataMap"]
                [std::to_string(level)]["advanceMtIds"]
                    .asString();
}

int getMostPoints(Value& player) {
    return ServerTables::findVip(player["vipLev"].asInt())["maxSkillPoint"].asInt();
}

void refreshPoints(Value& player) {
    refreshPoints(player, static_cast<int>(now()));
}

void setPoints(Value& player, int count) {
    // The count isn't limited here; the next refresh cuts it to the VIP level's maximum.
    player["curSkillPoint"] = count;
    player["skillPoints"]["lastGetSkillPointTime"] = static_cast<int>(now());
}

Value* findLevel(Value& player, const std::string& characterId, const std::string& skillId) {
    // [] would add missing entries to the record, hence the checks.
    if (!player["characterEntMap"].asMap().contains(characterId)) return nullptr;
    Value& levels = player["characterEntMap"][characterId]["skillMap"];
    return levels.asMap().contains(skillId) ? &levels[skillId] : nullptr;
}

const char* raise(Value& player, const std::string& characterId, const std::string& skillId,
                  int countedSince) {
    Value* level = findLevel(player, characterId, skillId);
    if (!level || level->asInt() >= player["teamLevel"].asInt()) return ReturnCodes::RET_NOT_OK;
    // A level that asks for materials can't be passed by this way.
    if (!findAdvanceMaterials(skillId, level->asInt()).empty()) return ReturnCodes::RET_NOT_OK;
    const int time = static_cast<int>(now());
    const int told = countedSince < 1 ? time : std::min(countedSince, time);
    // The earlier time goes first, so that the wait for the next point starts there. With full
    // points, a period of 30, `countedSince` 1000 and the present 1030, the mark stays at 1000 and
    // the point spent is back at 1030 instead of 1060. The present only counts when that leaves no
    // point.
    if (refreshPoints(player, told) < 1 && refreshPoints(player, time) < 1) return ReturnCodes::RET_NOT_OK;
    const int cost = getCost(level->asInt());
    if (player["copper"].asInt() < cost) return ReturnCodes::RET_NOT_ENOUGH_SILVER;
    // Nothing is taken before this line, so a refusal costs neither copper nor a point.
    add(player["copper"], -cost);
    add(player["curSkillPoint"], -1);
    add(*level, 1);
    return nullptr;
}

}  // namespace Orvanta::SkillRules
