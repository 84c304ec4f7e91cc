// What waited for an upload, mails and wanted missions.
#include "core/base/CallLater.h"
#include "core/files/ResourceFiles.h"
#include "record/json/JsonCreator.h"
#include "record/json/JsonParser.h"
#include "record/types/MailData.h"
#include "server/WebServers.h"
#include "server/features/FeatureRequests.h"
#include "server/pending/CacheWebserversData.h"
#include "server/transport/ServerRequest.h"

namespace Orvanta {

void WebServers::uploadCacheWebserversOper(const Done<>& done) {
    if (CacheWebserversData::getInstance()->m_operList.empty()) return done(true);
    m_uploads.add(done);
    m_uploads.uploadCacheWebserversOperImp();
}

void WebServers::uploadBeforeQuit(const std::function<void()>& done) {
    if (!CacheWebserversData::getInstance()->m_operList.empty()) m_uploads.add(nullptr);
    m_uploads.finish(done);
    constexpr float kLongestFarewell = 10;
    callLater(kLongestFarewell, [] { getInstance()->m_uploads.giveUp(); });
}

void WebServers::getMailData(const Done<const MailMap&>& done) {
    if (isOfflineVer()) return done(true, {});
    ServerRequest("getMailData", "", {unlessUnattended(Failure::retry), harmless}, JsonParser::getMailDataMap,
                  done)
        .send();
}

void WebServers::getMailDataForLogin(const Done<const MailMap&>& done) {
    if (isOfflineVer()) return done(true, {});
    ServerRequest("getMailData", "", {Failure::silent, harmless}, JsonParser::getMailDataMap, done).send();
}

void WebServers::getWantedDataMap(const Done<>& done) {
    ServerRequest("getWantedDataMap", "", {Failure::retryToldAtOnce, harmless},
                  JsonParser::parseWantedDataMap, done)
        .send();
}

void WebServers::enterWantedStage(const std::string& wantedId, const Done<>& done) {
    ServerRequest("enterWantedStage", JsonCreator::getOneStringJson("wantedId", wantedId),
                  {Failure::retry, deed}, ignoreBody, done)
        .send();
}

void WebServers::reportWantedStage(const std::string& wantedId, const Done<>& done) {
    ServerRequest("passWantedStage", JsonCreator::getWantedResultJson(wantedId), {Failure::retryAlways, deed},
                  JsonParser::parseWantedResultData, done)
        .sendAgainBy([=] { reportWantedStage(wantedId, done); })
        .send();
}

}  // namespace Orvanta
