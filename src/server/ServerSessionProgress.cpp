// What waited for an upload, mails and wanted missions.
#include "core/base/CallLater.h"
#include "core/files/ResourceFiles.h"
#include "core/text/TextHelpers.h"
#include "record/GameRecord.h"
#include "record/json/JsonCreator.h"
#include "record/json/JsonParser.h"
#include "record/types/MailData.h"
#include "server/ServerSession.h"
#include "server/functions/FeatureRequests.h"
#include "server/functions/StageWin.h"
#include "server/functions/WebServersGrowth.h"
#include "server/pending/BattleRules.h"
#include "server/pending/CacheWebserversData.h"
#include "server/pending/WaitingUploads.h"
#include "server/transport/ServerRequest.h"

namespace Orvanta {
namespace {

const BattleRules::Rows kBattles{{"passWantedStage", {.hasYield = true}}};

}  // namespace

void ServerSession::uploadCacheWebserversOper(const Done<>& done) {
    WebServersGrowth::sendLateFormation();
    WaitingUploads::getInstance()->send(WaitingUploads::Part::changes, [done](const ServerReply& reply) {
        if (reply.isOk()) done(true);
    });
}

void ServerSession::uploadBeforeQuit(const std::function<void()>& done) {
    constexpr float kLongestFarewell = 10;
    CacheWebserversData::getInstance()->save();
    const auto end = [done, hasEnded = std::make_shared<bool>(false)] {
        if (!std::exchange(*hasEnded, true)) done();
    };
    WaitingUploads::getInstance()->send(WaitingUploads::Part::dayMissions,
                                        [end](const ServerReply&) { end(); });
    callLater(kLongestFarewell, end);
}

void ServerSession::getMailData(const Done<const MailMap&>& done) {
    if (isOfflineVer()) return done(true, {});
    ServerRequest("getMailData", "", {unlessUnattended(Failure::alertOnly), upToDate},
                  JsonParser::getMailDataMap, done)
        .send();
}

void ServerSession::getMailDataForLogin(const Done<const MailMap&>& done) {
    if (isOfflineVer()) return done(true, {});
    ServerRequest("getMailData", "", {Failure::silent, upToDate}, JsonParser::getMailDataMap, done).send();
}

void ServerSession::getWantedDataMap(const Done<>& done) {
    ServerRequest("getWantedDataMap", "", {Failure::alertToldAtOnce, harmless},
                  JsonParser::parseWantedDataMap, done)
        .send();
}

void ServerSession::enterWantedStage(const std::string& wantedId, const Done<>& done) {
    ServerRequest("enterWantedStage", JsonCreator::getOneStringJson("wantedId", wantedId),
                  {Failure::alertOnly, deed}, ignoreBody, done)
        .send();
}

void ServerSession::reportWantedStage(const std::string& wantedId, const Done<>& done) {
    BattleReport report;
    if (const WantedData* mission = GameRecord::getInstance()->getWantedDataById(wantedId))
        report.numbers = foretellMoney(splitToStringVector(mission->rewardId, ","));
    ServerRequest("passWantedStage", JsonCreator::getWantedResultJson(wantedId),
                  {Failure::retryAlways, report}, JsonParser::parseWantedResultData, done)
        .send();
}

}  // namespace Orvanta
