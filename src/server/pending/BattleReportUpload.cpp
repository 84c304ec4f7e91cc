#include "server/pending/BattleReportUpload.h"

#include "core/base/SelfPlay.h"
#include "record/StageRecordManager.h"
#include "record/json/JsonCreator.h"
#include "record/json/JsonParser.h"
#include "record/json/parsers/Reply.h"
#include "server/ServerSession.h"
#include "server/pending/CacheWebserversData.h"
#include "server/requests/RecordWatch.h"
#include "server/transport/NetworkAlerts.h"
#include "server/transport/ServerRequest.h"

namespace Orvanta {
namespace {

CacheWebserversData& waiting() {
    return *CacheWebserversData::getInstance();
}

// It is refused, or given up. The stages that the game has opened for it would outlive the next record.
void drop() {
    StageRecordManager& stages = *StageRecordManager::getInstance();
    const Reply opened(waiting().getBattleReport().opened);
    for (const auto& [id, stage] : opened.get<std::map<std::string, StageRecordInfo>>("recordInfos"))
        if (stage.passLevel < 0) stages.m_stageRecordInfos.erase(id);
    stages.m_UnlockStageName.clear();
    stages.m_UnlockSectionIdx = -1;
    waiting().forgetBattleReport();
    RecordWatch::getInstance()->noteWrong();
}

bool hasArrived(const std::string& record) {
    return !record.empty() && waiting().getBattleReport().isIn(Reply(record));
}

// The screen behind the battle waits for the answer, and so does the player. The battle has changed the
// record of that time.
void postFromScreen(const BattleReportUpload::Reader& read, const Done<>& done, std::int64_t recordTime) {
    const BattleReport& report = waiting().getBattleReport();
    const std::string body = JsonCreator::renewProgress(report.body);
    const auto tell = [done](bool isAccepted) {
        if (done) done(isAccepted);
    };
    const auto take = [=](const ServerReply& reply) {
        waiting().settleBattleReport(body);
        read(reply.body);
        tell(true);
        if (recordTime != JsonParser::getRecordTime()) RecordWatch::getInstance()->noteWrong();
    };
    const auto giveUp = [tell](const ServerReply& reply) {
        reply.isSilence() || reply.isTrouble() ? waiting().leaveBattleReport() : drop();
        tell(false);
    };
    const auto isIn = [](const std::string& record, const Silence::Verdict& verdict) {
        verdict(hasArrived(record));
    };
    ServerRequest(report.function, body, {Failure::retryAlways, Silence(isIn)}, take, giveUp)
        .sendAgainBy([=] { postFromScreen(read, done, recordTime); })
        .tellArrivalBy([tell] {
            waiting().forgetBattleReport();
            tell(true);
        })
        .send();
}

}  // namespace

void BattleReportUpload::send(const BattleReport& report, const Reader& read, const Done<>& done) {
    waiting().keepBattleReport(report);
    postFromScreen(read, done, JsonParser::getRecordTime());
}

void BattleReportUpload::sendLate(const std::string& record,
                                  const std::function<void(Outcome, const ServerReply&)>& done) {
    if (waiting().getBattleReport().isLate && hasArrived(record)) waiting().forgetBattleReport();
    if (!waiting().getBattleReport().isLate) return done(Outcome::noneWaits, {ReturnCodes::RET_OK, ""});
    const BattleReport& report = waiting().getBattleReport();
    const std::string body = JsonCreator::renewProgress(report.body);
    const auto take = [body, done](const ServerReply& reply) {
        if (reply.isSilence() || reply.isTrouble()) return done(Outcome::waits, reply);
        reply.isOk() ? waiting().settleBattleReport(body) : drop();
        done(Outcome::answered, reply);
    };
    ServerRequest(report.function, body, {Failure::silent, harmless}, take, take).unseen().send();
}

void BattleReportUpload::offerToDrop() {
    if (playsWholeGame()) return;
    const auto sendAgain = [] { serverSession().uploadCacheWebserversOper([](bool) {}); };
    showRetryAlert("id_report_waits", sendAgain, drop);
}

}  // namespace Orvanta
