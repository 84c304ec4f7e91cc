// What is fought together: forts and public bosses.
#include "server/functions/WebServersBosses.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "engine/base/Clock.h"
#include "modes/pve/boss/PubBossMgr.h"
#include "record/GameRecord.h"
#include "record/json/parsers/Reply.h"
#include "record/types/FortRankData.h"
#include "record/types/PubBossBoardData.h"
#include "server/functions/FeatureRequests.h"
#include "server/pending/BattleRules.h"
#include "server/record/RecordWatch.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

void takePreFightInfo(const std::string& body, int& place, std::vector<FortScoreRankData>& rows) {
    JsonParser::parseFortPreFightInfo(body, place, rows);
    place = clampedSum(place, 1);
}

auto takeBossStatus(int type) {
    return [type](const std::string& body) { JsonParser::parsePubBossStatusResult(type, body); };
}

std::string describeQuestion(int type) {
    return JsonCreator::getCustomDictJson({{"type", type}, {"local_time", static_cast<int>(now())}});
}

// No record tells of the boss, but the player's own numbers do. A new day begins them anew.
Silence shownByStatus(int type, int PubBossStatusData::*number) {
    const auto read = [=] { return PubBossMgr::getInstance()->getStatusCache(type).*number; };
    return shownBy("getPubBossStatus", describeQuestion(type), [=, before = read()](const std::string& body) {
        JsonParser::parsePubBossStatusResult(type, body);
        return read() > 0 && read() != before;
    });
}

Silence shownByScore(const BattleReport& report) {
    const int type = Reply(report.body).get("type", 0);
    return shownBy("getPubBossStatus", describeQuestion(type), [=](const std::string& answer) {
        JsonParser::parsePubBossStatusResult(type, answer);
        const auto score = report.numbers.find("score");
        return score != report.numbers.end() && Reply(answer).get("score", 0) >= score->second;
    });
}

// Nothing shows a report on a fort, but it may come twice: the server counts the first.
const BattleRules::Rows kBattles{{"hitPubBoss", {.isOfTheDay = true, .arrival = shownByScore}},
                                 {"reportFortStageResult", {.isOfTheDay = true}}};

}  // namespace

void WebServersBosses::getEnterFortModuleInfo(const Done<>& done) {
    ServerRequest("getEnterFortModuleInfo", "", {Failure::alertOnly, upToDate},
                  JsonParser::parseEnterFortModuleInfo, done)
        .send();
}

void WebServersBosses::getFortPreFightInfo(int fortIndex, int start, int length, const FortRanking& done) {
    ServerRequest("getFortPreFightInfo", JsonCreator::getFortRankDataJson(fortIndex, start, length),
                  {Failure::alertOnly, upToDate}, takePreFightInfo, done)
        .send();
}

void WebServersBosses::getFortRankBoardData(int fortIndex, int start, int length, const FortRanking& done) {
    ServerRequest("getFortRankDataList", JsonCreator::getFortRankDataJson(fortIndex, start, length),
                  {Failure::alertToldOnTapIfUnreached, harmless}, JsonParser::parseFortRankData, done)
        .send();
}

void WebServersBosses::getFortReward(int fortIndex, const Done<const std::string&>& done) {
    const auto isClaimed = [fortIndex](const std::string& body) {
        constexpr int kClaimed = 1;
        JsonParser::parseEnterFortModuleInfo(body);
        const auto* fort = findRecordAt(GameRecord::getInstance()->m_fortHoldGuildInfoVec, fortIndex);
        return fort && fort->rewardStatus == kClaimed;
    };
    ServerRequest("getFortReward", JsonCreator::getOneIntJson("fortIndex", fortIndex),
                  {Failure::alertOnly, shownBy("getEnterFortModuleInfo", "", isClaimed)},
                  JsonParser::parseGetFortRewardResult, done)
        .send();
}

void WebServersBosses::fortInspire(const Done<>& done) {
    ServerRequest("fortInspire", "", {Failure::alertOnly, deed}, JsonParser::parseFortInspireInfo, done)
        // No record has it: the window asks for it.
        .tellArrivalBy(nullptr)
        .send();
}

void WebServersBosses::enterFortStage(const Done<>& done) {
    const auto entries = [] { return OfTheDay<int>{GameRecord::getInstance()->getSC_CurEnterFortTimes()}; };
    ServerRequest("enterFortStage", "", {Failure::alertToldAtOnce, entries}, JsonParser::parseEnterFortStage,
                  done)
        .send();
}

void WebServersBosses::reportFortStageResult(int fortIndex, int damage, const Done<>& done) {
    ServerRequest("reportFortStageResult", JsonCreator::getReportFortStageResultJson(fortIndex, damage),
                  {Failure::retryAlways, BattleReport()}, JsonParser::parseReportFortStageResult, done)
        .readOn(RET_FORT_CLOSED, JsonParser::parseReportFortStageResult)
        .send();
}

void WebServersBosses::pubBossStartHit(int type, const StatusDone<>& done) {
    const int isPaid = PubBossMgr::getInstance()->isForceFight(type) ? 1 : 0;
    // The price goes by the number of fights that the reply replaces.
    const auto take = [type, isPaid](const std::string& body) {
        if (isPaid) PubBossMgr::getInstance()->trackingCost(type);
        JsonParser::parsePubBossStatusResult(type, body);
    };
    sendForStatus("startHitPubBoss", JsonCreator::getCustomDictJson({{"type", type}, {"is_pay", isPaid}}),
                  shownByStatus(type, &PubBossStatusData::times), take, done);
}

BattleReport WebServersBosses::describeBlow(int type, int hit) {
    if (type == kFortBoss) {
        const int fort = findStageSession() ? findStageSession()->getCurEnterFortIndex() : 0;
        return {.function = "reportFortStageResult",
                .body = JsonCreator::getReportFortStageResultJson(fort, hit)};
    }
    const int score = clampedSum(PubBossMgr::getInstance()->getStatusCache(type).score, hit);
    return {.function = "hitPubBoss",
            .body = JsonCreator::getTypeHitJson(type, hit),
            .numbers = {{"score", score}}};
}

void WebServersBosses::pubBossHit(int type, int hit, const StatusDone<>& done) {
    const BattleReport blow = describeBlow(type, hit);
    const auto take = [type](const std::string& body) {
        JsonParser::parsePubBossStatusResult(type, body);
        // Only the record tells who has felled it.
        if (PubBossMgr::getInstance()->getStatusCache(type).cur_hp < 1) RecordWatch::getInstance()->noteOld();
    };
    sendForStatus("hitPubBoss", blow.body, hit > 0 ? Silence(blow) : harmless, take, done);
}

void WebServersBosses::pubBossGetStatus(int type, const StatusDone<>& done) {
    sendForStatus("getPubBossStatus", describeQuestion(type), upToDate, takeBossStatus(type), done);
}

void WebServersBosses::pubBossGetRank(int type, int index, int count,
                                      const StatusDone<const std::vector<PubBossBoardData>&>& done) {
    sendForStatus("getPubBossHitRank", JsonCreator::getTypeIndexCount(type, index, count), harmless,
                  JsonParser::parsePubBossRankeResult, done);
}

}  // namespace Orvanta
