// The ends of battles: stages and the boss duel.
#include "server/features/WebServersReports.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "record/GameRecord.h"
#include "record/RecordHelper.h"
#include "record/types/PveDuelCharData.h"
#include "record/types/PveDuelStageData.h"
#include "server/features/FeatureRequests.h"
#include "server/pending/BattleReportUpload.h"
#include "server/requests/StageWin.h"

namespace Orvanta {
namespace {

// Writes the path to one fighter's remaining health, as the keys of a report's numbers: id 7 gives
// "duelData/pveDuelCharDataMap/7/leftHp".
std::string nameDuelist(int id) {
    return "duelData/pveDuelCharDataMap/" + std::to_string(id) + "/leftHp";
}

}  // namespace

void WebServersReports::reportStageWin(int stars, const Done<>& done) {
    const RecordHelper& pending = *RecordHelper::getInstance();
    // Both amounts are copied now, so the answer takes back exactly what this battle brought,
    // whatever the pending fields hold by then.
    const auto take = [gold = pending.m_tmpGold, copper = pending.m_tmpCopper](const std::string& body) {
        // They are in the reply's totals.
        RecordHelper::getInstance()->changeGold(-gold);
        RecordHelper::getInstance()->changeSilver(-copper);
        takeStageSuccess(body);
    };
    BattleReportUpload::send(describeStageWin(stars), take, done);
}

void WebServersReports::reportStageLose(const Done<>& done) {
    // Sending again runs the whole method, which writes the body anew instead of repeating the old
    // text.
    ServerRequest("stage/fail", JsonCreator::getStageLoseReportJson(), {Failure::retryAlways, harmless},
                  ignoreBody, done)
        .sendAgainBy([done] { reportStageLose(done); })
        .send();
}

void WebServersReports::resetPveDuelData(const Done<>& done) {
    // A lambda and not a number: the count of resets is read when it is called, not when the
    // request is made.
    const auto resets = [] { return OfTheDay<int>{GameRecord::getInstance()->m_CurPveDuelResetTimes}; };
    ServerRequest("resetDuel", "", {unlessUnattended(Failure::retry), resets}, JsonParser::parseResetPveDuel,
                  done)
        .send();
}

void WebServersReports::reportPveDuelLose(const Done<>& done) {
    const GameRecord& record = *GameRecord::getInstance();
    BattleReport report{.function = "failDuel", .body = JsonCreator::getPveDuelLoseJson()};
    // Only fighters of the current line-up that have an entry in the map are reported. One without
    // an entry is left out rather than given as 0.
    for (const int id : record.getCurRoleIds(StageType::PveDuel))
        if (const auto* duelist = findRecord(record.m_pveDuelCharDataMap, id))
            report.numbers[nameDuelist(id)] = duelist->leftHp;
    BattleReportUpload::send(report, JsonParser::parsePveDuelLose, done);
}

void WebServersReports::reportPveDuelWin(const Done<>& done) {
    GameRecord& record = *GameRecord::getInstance();
    BattleReport report{.function = "successDuel", .body = JsonCreator::getPveDuelWinJson()};
    const PveDuelStageData* stage = record.getCurLevPveDuelStageData();
    // The number is the total after the win, not the gain: 120 coins and a prize of 30 give 150.
    // Without a stage, or with no coins to win, the numbers stay empty.
    if (stage && stage->getDuelCoin > 0)
        report.numbers["duelData/pveDuelCoin"] = clampedSum(record.getPveDuelCoin(), stage->getDuelCoin);
    BattleReportUpload::send(report, JsonParser::parsePveDuelWin, done);
}

}  // namespace Orvanta
