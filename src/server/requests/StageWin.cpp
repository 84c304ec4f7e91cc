#include "server/requests/StageWin.h"

#include "features/activities/activities/ActivityRecord.h"
#include "record/GameRecord.h"
#include "record/RecordHelper.h"
#include "record/json/JsonCreator.h"
#include "record/json/JsonParser.h"
#include "server/pending/CacheWebserversData.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

void report(ActivityType type, const std::string& key, int value) {
    ActivityRecord::getInstance()->finishActivity(type, key, value);
}

// What a win of this stage changes in any case.
std::map<std::string, int> numbersBeforeWin() {
    const GameRecord& record = *GameRecord::getInstance();
    if (currentStageInfo().simpleInfo.teamExp > 0)
        return {{"teamLevel", record.m_teamLevel}, {"teamExp", record.m_teamExp}};
    return {{"gold", record.m_saveGold}, {"copper", record.m_saveCopper}};
}

}  // namespace

void keepStageWin(int stars) {
    RecordHelper& pending = *RecordHelper::getInstance();
    const int gold = pending.m_tmpGold, copper = pending.m_tmpCopper;
    const std::string report = JsonCreator::getStageWinReportJson(stars);
    pending.restoreReportedMoney(gold, copper);
    CacheWebserversData::getInstance()->keepWonBattle({"stage/success", report, numbersBeforeWin()});
}

void reportWinToActivities() {
    const StageGlobalInfoManager* session = findStageSession();
    if (!session) return;
    report(ActivityType::StagePassed, session->getStageName(), 1);
    for (const auto& [enemyType, kills] : session->m_killEnemyTypeCounts)
        report(ActivityType::EnemyKilled, enemyType, kills);
}

void takeStageSuccess(const std::string& body) {
    RecordHelper::getInstance()->applyTeamExp();
    JsonParser::parseStageSuccess(body);
    reportWinToActivities();
    const GameRecord& record = *GameRecord::getInstance();
    report(ActivityType::TeamLevel, "", record.m_teamLevel);
    report(ActivityType::CharacterPower, "", record.statistics_maxCharPower);
    for (const auto& [itemId, change] : RecordHelper::getInstance()->m_tmpItemMap)
        if (change < 0) report(ActivityType::ItemUsed, itemId, -change);
}

}  // namespace Orvanta
