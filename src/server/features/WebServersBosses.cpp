// What is fought together: forts and public bosses.
#include "server/features/WebServersBosses.h"
#include "core/base/ClampedNumbers.h"
#include "engine/base/Clock.h"
#include "modes/pve/boss/PubBossMgr.h"
#include "record/GameRecord.h"
#include "record/types/FortRankData.h"
#include "record/types/PubBossBoardData.h"
#include "server/features/FeatureRequests.h"

namespace Orvanta {
namespace {

// The parsed place is raised by one, so 0 becomes 1; clampedSum does the adding.
// getFortRankBoardData hands its parser's place on without this step.
void takePreFightInfo(const std::string& body, int& place, std::vector<FortScoreRankData>& rows) {
    JsonParser::parseFortPreFightInfo(body, place, rows);
    place = clampedSum(place, 1);
}

// Binds the boss type, because the request hands its reader only the body.
auto takeBossStatus(int type) {
    return [type](const std::string& body) { JsonParser::parsePubBossStatusResult(type, body); };
}

// No record shows it, but the player's total does. A new day begins with none.
void askWhetherHitCounts(int type, int scoreBefore, const ServerReply& silence, const StatusDone<>& done) {
    WebServersBosses::pubBossGetStatus(type, [=](bool isOk, const std::string&) {
        // The status request has passed its reply to the parser by now, so the cache is read again
        // and compared with the score from before the hit.
        const int score = PubBossMgr::getInstance()->getStatusCache(type).score;
        // With 300 before, a score of 450 means that the hit counted, while 300 means it didn't. A
        // score of 0 after a change of day proves nothing and is told as a failure.
        const bool isCounted = isOk && score > 0 && score != scoreBefore;
        // On failure the player gets the words of the unanswered hit, not those of the status
        // request.
        tell(done, isCounted, isCounted ? "" : silence.getWords());
    });
}

}  // namespace

void WebServersBosses::getEnterFortModuleInfo(const Done<>& done) {
    ServerRequest("getEnterFortModuleInfo", "", {Failure::retry, harmless},
                  JsonParser::parseEnterFortModuleInfo, done)
        .send();
}

void WebServersBosses::getFortPreFightInfo(int fortIndex, int start, int length, const FortRanking& done) {
    ServerRequest("getFortPreFightInfo", JsonCreator::getFortRankDataJson(fortIndex, start, length),
                  {Failure::retry, harmless}, takePreFightInfo, done)
        .send();
}

// Takes the same range as getFortPreFightInfo and builds the same body, but asks for another list
// and fails in another way.
void WebServersBosses::getFortRankBoardData(int fortIndex, int start, int length, const FortRanking& done) {
    ServerRequest("getFortRankDataList", JsonCreator::getFortRankDataJson(fortIndex, start, length),
                  {Failure::retryToldOnTapIfUnreached, harmless}, JsonParser::parseFortRankData, done)
        .send();
}

// `done` receives the text that the parser makes of the reply.
void WebServersBosses::getFortReward(int fortIndex, const Done<const std::string&>& done) {
    ServerRequest("getFortReward", JsonCreator::getOneIntJson("fortIndex", fortIndex), {Failure::retry, deed},
                  JsonParser::parseGetFortRewardResult, done)
        .send();
}

void WebServersBosses::fortInspire(const Done<>& done) {
    ServerRequest("fortInspire", "", {Failure::retry, deed}, JsonParser::parseFortInspireInfo, done).send();
}

void WebServersBosses::enterFortStage(const Done<>& done) {
    // A function and not a number, so the count of entries is read from the record whenever it is
    // called and not once in advance.
    const auto entries = [] { return OfTheDay<int>{GameRecord::getInstance()->getSC_CurEnterFortTimes()}; };
    ServerRequest("enterFortStage", "", {Failure::retryToldAtOnce, entries}, JsonParser::parseEnterFortStage,
                  done)
        .send();
}

// A reply with RET_FORT_CLOSED goes through the same parser as a normal one, so its body is taken
// over too.
void WebServersBosses::reportFortStageResult(int fortIndex, int damage, const Done<>& done) {
    ServerRequest("reportFortStageResult", JsonCreator::getReportFortStageResultJson(fortIndex, damage),
                  {Failure::retryAlways, harmless}, JsonParser::parseReportFortStageResult, done)
        .readOn(RET_FORT_CLOSED, JsonParser::parseReportFortStageResult)
        .send();
}

void WebServersBosses::pubBossStartHit(int type, const StatusDone<>& done) {
    // Fixed before sending, so that the request and the tracking of the cost agree even if the
    // boss's state changes in between.
    const int isPaid = PubBossMgr::getInstance()->isForceFight(type) ? 1 : 0;
    // The price goes by the number of fights that the reply replaces.
    const auto take = [type, isPaid](const std::string& body) {
        if (isPaid) PubBossMgr::getInstance()->trackingCost(type);
        JsonParser::parsePubBossStatusResult(type, body);
    };
    sendForStatus("startHitPubBoss", JsonCreator::getCustomDictJson({{"type", type}, {"is_pay", isPaid}}),
                  deed, take, done);
}

void WebServersBosses::pubBossHit(int type, int hit, const StatusDone<>& done) {
    // Must be read before the hit is sent; askWhetherHitCounts needs the old score for its
    // comparison.
    const int before = PubBossMgr::getInstance()->getStatusCache(type).score;
    // One handler for success and failure, with three outcomes: silence leads to a status request,
    // a good reply is parsed, and a refusal is told in the reply's words. Each path leaves exactly
    // one place to tell `done`.
    const auto take = [type, before, done](const ServerReply& reply) {
        if (reply.isSilence()) return askWhetherHitCounts(type, before, reply, done);
        if (reply.isOk()) JsonParser::parsePubBossStatusResult(type, reply.body);
        tell(done, reply.isOk(), reply.isOk() ? "" : reply.getWords());
    };
    ServerRequest("hitPubBoss", JsonCreator::getTypeHitJson(type, hit), {Failure::silent, harmless}, take,
                  take)
        .send();
}

// Sends the device's time along. The reply goes to the parser for this type, while `done` learns
// only whether it worked; askWhetherHitCounts relies on this to refresh the score.
void WebServersBosses::pubBossGetStatus(int type, const StatusDone<>& done) {
    const ValueMap values{{"type", type}, {"local_time", static_cast<int>(now())}};
    sendForStatus("getPubBossStatus", JsonCreator::getCustomDictJson(values), harmless, takeBossStatus(type),
                  done);
}

// The rows go straight to `done`, so the caller has to keep them if it needs them later.
void WebServersBosses::pubBossGetRank(int type, int index, int count,
                                      const StatusDone<const std::vector<PubBossBoardData>&>& done) {
    sendForStatus("getPubBossHitRank", JsonCreator::getTypeIndexCount(type, index, count), harmless,
                  JsonParser::parsePubBossRankeResult, done);
}

}  // namespace Orvanta
