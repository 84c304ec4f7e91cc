// What waited for an upload, mails and wanted missions.
#include "core/ResourceFiles.h"
#include "features/social/MailData.h"
#include "record/json/JsonCreator.h"
#include "record/json/JsonParser.h"
#include "server/CacheWebserversData.h"
#include "server/ServerRequest.h"
#include "server/WebServers.h"

namespace Orvanta {

// With nothing in the list, `done(true)` runs at once, even if an earlier upload is still on its
// way. Otherwise the list becomes a new entry of m_uploads; while another entry is being sent, the
// last call returns at its guard and onUploaded gets to this one later.
void WebServers::uploadCacheWebserversOper(const Done<>& done) {
    if (CacheWebserversData::getInstance()->m_operList.empty()) return done(true);
    queueUpload(done);
    uploadCacheWebserversOperImp();
}

// The last operations join the queue without a callback of their own. If an upload is already
// running, the final call does nothing, and that upload's reply or failure leads to `done`.
void WebServers::uploadBeforeQuit(const std::function<void()>& done) {
    if (!CacheWebserversData::getInstance()->m_operList.empty()) queueUpload(nullptr);
    if (m_uploads.empty()) return done();
    m_whenQuitting = done;
    uploadCacheWebserversOperImp();
}

void WebServers::queueUpload(const Done<>& done) {
    CacheWebserversData& waiting = *CacheWebserversData::getInstance();
    // Both copies are taken before the list is cleared: the body is what gets sent, the operations
    // are what onUploadFailed puts back.
    m_uploads.push_back({waiting.m_operList, JsonCreator::getCacheWebserversJson(), done});
    waiting.clearOperList();
}

// One at a time, so that each reply belongs to the first entry.
void WebServers::uploadCacheWebserversOperImp() {
    if (m_uploads.empty() || m_isUploading) return;
    m_isUploading = true;
    ServerRequest(
        "uploadCacheWebserversOper", m_uploads.front().body, Failure::retryToldAtOnce,
        [this](const ServerReply& reply) { onUploaded(reply); },
        [this](const ServerReply&) { onUploadFailed(); })
        .sendAgainBy([this] { uploadCacheWebserversOperImp(); })
        .send();
}

void WebServers::onUploaded(const ServerReply& reply) {
    m_isUploading = false;
    // Copied first, because pop_front destroys the entry.
    const Done<> done = m_uploads.front().done;
    m_uploads.pop_front();
    JsonParser::parseCharPropsAndPower(reply.body);
    // The callback may queue and start a new upload itself; the call at the end then stops at the
    // guard.
    if (done) done(true);
    if (m_uploads.empty() && m_whenQuitting) return std::exchange(m_whenQuitting, nullptr)();
    uploadCacheWebserversOperImp();
}

void WebServers::onUploadFailed() {
    // The entry stays at the front. With the flag still set, the repeat given to sendAgainBy would
    // stop at the guard.
    m_isUploading = false;
    if (!m_whenQuitting) return;
    CacheWebserversData& waiting = *CacheWebserversData::getInstance();
    std::vector<OperInfo> operations;
    for (const _CacheOper& upload : std::exchange(m_uploads, {}))
        operations.insert(operations.end(), upload.operations.begin(), upload.operations.end());
    // Unsent operations go before newer ones, so the order holds: uploads {a, b} and {c} with d
    // waiting become a, b, c, d.
    waiting.m_operList.insert(waiting.m_operList.begin(), operations.begin(), operations.end());
    waiting.save();
    std::exchange(m_whenQuitting, nullptr)();
}

// Offline, an empty map counts as a success.
void WebServers::getMailData(const Done<const MailMap&>& done) {
    if (isOfflineVer()) return done(true, {});
    ServerRequest("getMailData", "", Failure::retry, JsonParser::getMailDataMap, done).send();
}

void WebServers::getMailDataForLogin(const Done<const MailMap&>& done) {
    if (isOfflineVer()) return done(true, {});
    ServerRequest("getMailData", "", Failure::silent, JsonParser::getMailDataMap, done).send();
}

void WebServers::getWantedDataMap(const Done<>& done) {
    ServerRequest("getWantedDataMap", "", Failure::retryToldAtOnce, JsonParser::parseWantedDataMap, done)
        .send();
}

void WebServers::enterWantedStage(const std::string& wantedId, const Done<>& done) {
    ServerRequest("enterWantedStage", JsonCreator::getOneStringJson("wantedId", wantedId), Failure::retry,
                  ignoreBody, done)
        .send();
}

void WebServers::reportWantedStage(const std::string& wantedId, const Done<>& done) {
    // The repeat calls this method again, so the body is built anew.
    ServerRequest("passWantedStage", JsonCreator::getWantedResultJson(wantedId), Failure::retryToldOnTap,
                  JsonParser::parseWantedResultData, done)
        .sendAgainBy([=] { reportWantedStage(wantedId, done); })
        .send();
}

}  // namespace Orvanta
