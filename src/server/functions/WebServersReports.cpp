// The ends of battles: stages and the boss duel.
#include "server/functions/WebServersReports.h"
#include "record/GameRecord.h"
#include "record/RecordHelper.h"
#include "server/functions/FeatureRequests.h"
#include "server/functions/StageWin.h"

namespace Orvanta {

void WebServersReports::reportStageWin(int stars, const Done<>& done) {
    const RecordHelper& pending = *RecordHelper::getInstance();
    const auto take = [gold = pending.m_tmpGold, copper = pending.m_tmpCopper](const std::string& body) {
        // They are in the reply's totals.
        RecordHelper::getInstance()->changeGold(-gold);
        RecordHelper::getInstance()->changeSilver(-copper);
        takeStageSuccess(body);
    };
    const BattleReport report = describeStageWin(stars);
    ServerRequest(report.function, report.body, {Failure::retryAlways, report}, take, done).send();
}

void WebServersReports::reportStageLose(const Done<>& done) {
    ServerRequest("stage/fail", JsonCreator::getStageLoseReportJson(), {Failure::retryAlways, harmless},
                  ignoreBody, done)
        .sendAgainBy([done] { reportStageLose(done); })
        .send();
}

void WebServersReports::resetPveDuelData(const Done<>& done) {
    const auto resets = [] { return OfTheDay<int>{GameRecord::getInstance()->m_CurPveDuelResetTimes}; };
    ServerRequest("resetDuel", "", {unlessUnattended(Failure::retry), resets}, JsonParser::parseResetPveDuel,
                  done)
        .send();
}

void WebServersReports::reportPveDuelLose(const Done<>& done) {
    ServerRequest("failDuel", JsonCreator::getPveDuelLoseJson(), {Failure::retryAlways, BattleReport()},
                  JsonParser::parsePveDuelLose, done)
        .send();
}

BattleReport WebServersReports::describePveDuelWin() {
    return {.function = "successDuel", .body = JsonCreator::getPveDuelWinJson()};
}

void WebServersReports::reportPveDuelWin(const Done<>& done) {
    const BattleReport won = describePveDuelWin();
    ServerRequest(won.function, won.body, {Failure::retryAlways, won}, JsonParser::parsePveDuelWin, done)
        .send();
}

}  // namespace Orvanta
