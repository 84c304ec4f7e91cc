/*
 * Turns a battle that has just been won into the report for the server, and later applies the
 * reply. `describeStageWin` reads what waits in `RecordHelper` together with the current session
 * and mode, so it must run while these still belong to that battle. A result better than before is
 * described by its stage, stars and opened stages, any other by the numbers that the record should
 * show afterwards. When the answer comes, `takeStageSuccess` reads the pending experience and
 * items again, applies the reply and then tells the activities, which thus see the player as the
 * win has left him.
 */
#include "server/functions/StageWin.h"

#include "config/ConfigDataManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "features/activities/activities/ActivityRecord.h"
#include "record/GameRecord.h"
#include "record/RecordHelper.h"
#include "record/StageRecordManager.h"
#include "record/getVipExtra.h"
#include "record/json/JsonCreator.h"
#include "record/json/JsonParser.h"
#include "record/json/bodies/RequestBody.h"
#include "record/json/parsers/Reply.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

void report(ActivityType type, const std::string& key, int value) {
    ActivityRecord::getInstance()->finishActivity(type, key, value);
}

// The body takes the money, which the player gets only with the answer.
std::string getBody(int stars) {
    RecordHelper& pending = *RecordHelper::getInstance();
    // Writing the body clears both fields, so they are kept and put back. `foretellMoney` reads
    // them later in the same report and would otherwise foretell no gain from the battle.
    const int gold = pending.m_tmpGold, copper = pending.m_tmpCopper;
    const std::string body = JsonCreator::getStageWinReportJson(stars);
    pending.m_tmpGold = gold;
    pending.m_tmpCopper = copper;
    return body;
}

// Than any before, and one that the record remembers.
bool isBetter(int stars) {
    const StageGlobalInfoManager* session = findStageSession();
    // With an earlier best of 2, three stars are better and two are not. On a first pass one star
    // is enough. Without a session nothing counts as better.
    return session && currentMode().remembersVictory(!currentStageInfo().stageScriptFile.empty()) &&
           (stars > session->getPrePassLevel() || (session->getIsFirstPass() && stars > 0));
}

std::string describeOpenedStages() {
    const StageRecordManager& stages = *StageRecordManager::getInstance();
    RequestBody part;
    part.add("recordInfos", RecordHelper::getInstance()->m_tmpStageRecordInfos);
    part.add("maxStageIdx", stages.getMaxUnlockStageIdx(), "maxSectionIdx", stages.getMaxUnlockSectionIdx(),
             "maxHardSectionIdx", stages.getMaxHardUnlockSectionIdx());
    return part.text();
}

int countTreasures() {
    int found = 0;
    for (const auto& [id, attempt] : RecordHelper::getInstance()->m_tmpStageRecordInfos) {
        const StageRecordInfo* known = findRecord(StageRecordManager::getInstance()->m_stageRecordInfos, id);
        // Counts only what is new: 3 treasures in the attempt and 1 in the record make 2. This
        // relies on the attempt's list holding the known ones too. A stage without a record counts
        // in full.
        found += static_cast<int>(attempt.getTreasureIds.size() - (known ? known->getTreasureIds.size() : 0));
    }
    return found;
}

int getTeamExp() {
    const SimpleInfo& stage = currentStageInfo().simpleInfo;
    // Modes whose prize is experience pay the stage's usual amount plus the VIP share, first pass
    // or not.
    if (currentMode().prize == StageMode::Prize::experience)
        return stage.teamExp + getVipExtra(stage.teamExp, &VipInfo::SpExpExtraRatio);
    const StageGlobalInfoManager* session = findStageSession();
    // Elsewhere the first pass has its own amount, which also applies when there is no session.
    return !session || session->getIsFirstPass() ? stage.firstTeamExp : stage.teamExp;
}

std::map<std::string, int> foretellNumbers() {
    const GameRecord& record = *GameRecord::getInstance();
    // Experience goes first: if the win brings any, level and experience are foretold and money is
    // left out. Money is looked at only for a win without experience.
    if (const int experience = getTeamExp(); experience > 0) {
        const TeamProgress team = TeamProgress{record.m_teamLevel, record.m_teamExp}.after(experience);
        return {{"teamLevel", team.level}, {"teamExp", team.experience}};
    }
    // The rewards of a battle that isn't remembered are in its report.
    const bool addsRewards = currentMode().remembers != StageMode::Remembers::never;
    return foretellMoney(addsRewards ? currentStageInfo().completeRewardInfo : std::vector<std::string>());
}

}  // namespace

std::map<std::string, int> foretellMoney(const std::vector<std::string>& rewards) {
    std::map<std::string, int> gains{{"Gold_Coin", RecordHelper::getInstance()->m_tmpGold},
                                     {"Copper_Coin", RecordHelper::getInstance()->m_tmpCopper}};
    for (const std::string& reference : rewards) {
        const RewardDataInfo& reward = ConfigDataManager::getInstance()->getRewardInfoMapByName(reference);
        // `find` keeps the map at its two currencies: a reward of another item matches no key and
        // is passed over.
        if (const auto gain = gains.find(reward.ItemId); gain != gains.end())
            gain->second = clampedSum(gain->second, reward.RewardNum);
    }
    const GameRecord& record = *GameRecord::getInstance();
    const int gold = gains["Gold_Coin"], copper = gains["Copper_Coin"];
    if (gold == 0 && copper == 0) return {};
    // Totals, not gains: 100 gold saved, 50 pending and a reward of 20 give 170. If just one
    // currency grows, the other is still listed with its present total.
    return {{"gold", clampedSum(record.m_saveGold, gold)},
            {"copper", clampedSum(record.m_saveCopper, copper)}};
}

BattleReport describeStageWin(int stars) {
    BattleReport report{.function = "stage/success", .body = getBody(stars), .treasures = countTreasures()};
    // A report has either a stage with its stars or numbers, never both from here.
    if (isBetter(stars)) {
        report.stage = StageRecordManager::getInstance()->getRecordId(stageSession().getStageName());
        report.stars = stars;
        report.opened = describeOpenedStages();
    } else {
        report.numbers = foretellNumbers();
    }
    return report;
}

void reportWinToActivities() {
    const StageGlobalInfoManager* session = findStageSession();
    if (!session) return;
    report(ActivityType::StagePassed, session->getStageName(), 1);
    const int highest = StageRecordManager::getInstance()->getMaxUnlockStageIdx();
    // Both types are given the highest unlocked stage, not the one just won, and have no key.
    for (const ActivityType type : {ActivityType::ServerCard, ActivityType::GodEquip})
        report(type, "", highest);
    for (const auto& [enemyType, kills] : session->m_killEnemyTypeCounts)
        report(ActivityType::EnemyKilled, enemyType, kills);
}

void takeStageSuccess(const std::string& body) {
    // Where the result shows no experience, only the server knows whether there was any.
    if (RecordHelper::getInstance()->m_tmpTeamExp == 0) Reply(body).expect("teamExp");
    // The pending experience goes in before the reply is parsed. Level and power are read only
    // after both steps, so the activities get the new values.
    RecordHelper::getInstance()->applyTeamExp();
    JsonParser::parseStageSuccess(body);
    reportWinToActivities();
    const GameRecord& record = *GameRecord::getInstance();
    report(ActivityType::TeamLevel, "", record.m_teamLevel);
    report(ActivityType::CharacterPower, "", record.statistics_maxCharPower);
    // The map holds changes, so a used item is negative: -3 is reported as 3 used. Gains are
    // skipped.
    for (const auto& [itemId, change] : RecordHelper::getInstance()->m_tmpItemMap)
        if (change < 0) report(ActivityType::ItemUsed, itemId, -change);
}

}  // namespace Orvanta
