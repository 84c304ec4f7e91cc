// The ends of battles: stages and the boss duel.
#include "server/features/WebServersReports.h"
#include "record/GameRecord.h"
#include "record/RecordHelper.h"
#include "server/features/FeatureRequests.h"
#include "server/pending/CacheWebserversData.h"
#include "server/requests/StageWin.h"

namespace Orvanta {
namespace {

CacheWebserversData& waiting() {
    return *CacheWebserversData::getInstance();
}

}  // namespace

void WebServersReports::reportStageWin(int stars, const Done<>& done) {
    if (waiting().getWonBattle().report.empty()) keepStageWin(stars);
    // The body takes the pending money with it.
    const RecordHelper& pending = *RecordHelper::getInstance();
    const auto giveBack = [gold = pending.m_tmpGold, copper = pending.m_tmpCopper] {
        RecordHelper::getInstance()->restoreReportedMoney(gold, copper);
    };
    ServerRequest("stage/success", JsonCreator::getStageWinReportJson(stars), {Failure::retryAlways, deed},
                  CacheWebserversData::forgetReported(takeStageSuccess), waiting().forgettingWonBattle(done))
        .onAnyFailure(giveBack)
        .sendAgainBy([=] { reportStageWin(stars, done); })
        .send();
}

void WebServersReports::reportStageLose(const Done<>& done) {
    ServerRequest("stage/fail", JsonCreator::getStageLoseReportJson(), {Failure::retryAlways, harmless},
                  ignoreBody, done)
        .sendAgainBy([done] { reportStageLose(done); })
        .send();
}

void WebServersReports::resetPveDuelData(const Done<>& done) {
    ServerRequest("resetDuel", "", {unlessUnattended(Failure::retry), deed}, JsonParser::parseResetPveDuel,
                  done)
        .send();
}

void WebServersReports::reportPveDuelLose(const Done<>& done) {
    ServerRequest("failDuel", JsonCreator::getPveDuelLoseJson(), {Failure::retry, deed},
                  JsonParser::parsePveDuelLose, done)
        .sendAgainBy([done] { reportPveDuelLose(done); })
        .send();
}

void WebServersReports::reportPveDuelWin(const Done<>& done) {
    const GameRecord& record = *GameRecord::getInstance();
    const std::string report = JsonCreator::getPveDuelWinJson();
    waiting().keepWonBattle({"successDuel", report, {{"pveDuelCoin", record.getPveDuelCoin()}}});
    ServerRequest("successDuel", report, {Failure::retryAlways, deed}, JsonParser::parsePveDuelWin,
                  waiting().forgettingWonBattle(done))
        .sendAgainBy([done] { reportPveDuelWin(done); })
        .send();
}

}  // namespace Orvanta
