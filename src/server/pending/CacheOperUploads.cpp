#include "server/pending/CacheOperUploads.h"

#include "record/json/JsonCreator.h"
#include "record/json/JsonParser.h"
#include "server/pending/CacheWebserversData.h"
#include "server/transport/ServerRequest.h"

namespace Orvanta {

void CacheOperUploads::add(const std::function<void(bool)>& done) {
    CacheWebserversData& waiting = *CacheWebserversData::getInstance();
    m_entries.push_back({++m_lastNumber, waiting.m_operList, JsonCreator::getCacheWebserversJson(), done});
    waiting.clearOperList();
}

void CacheOperUploads::uploadCacheWebserversOperImp() {
    if (m_entries.empty() || m_isUploading) return;
    m_isUploading = true;
    const int number = m_entries.front().number;
    ServerRequest(
        "uploadCacheWebserversOper", m_entries.front().body, Failure::retryToldAtOnce,
        [this, number](const ServerReply& reply) { onUploaded(number, reply.body); },
        [this, number](const ServerReply&) { onFailed(number); })
        .sendAgainBy([this] { uploadCacheWebserversOperImp(); })
        .send();
}

void CacheOperUploads::finish(const std::function<void()>& done) {
    if (m_entries.empty()) return done();
    m_onFinished = done;
    uploadCacheWebserversOperImp();
}

void CacheOperUploads::clear() {
    m_entries.clear();
    m_isUploading = false;
}

void CacheOperUploads::onUploaded(int number, const std::string& body) {
    if (!isUnderWay(number)) return;
    m_isUploading = false;
    const CacheOper uploaded = m_entries.front();
    m_entries.pop_front();
    JsonParser::parseCharPropsAndPower(body);
    if (uploaded.done) uploaded.done(true);
    if (m_entries.empty() && m_onFinished) return std::exchange(m_onFinished, nullptr)();
    uploadCacheWebserversOperImp();
}

void CacheOperUploads::onFailed(int number) {
    if (!isUnderWay(number)) return;
    m_isUploading = false;
    giveUp();
}

void CacheOperUploads::giveUp() {
    if (!m_onFinished) return;
    m_isUploading = false;
    putBack();
    std::exchange(m_onFinished, nullptr)();
}

void CacheOperUploads::putBack() {
    std::vector<OperInfo> operations;
    for (const CacheOper& entry : std::exchange(m_entries, {}))
        operations.insert(operations.end(), entry.operations.begin(), entry.operations.end());
    CacheWebserversData& waiting = *CacheWebserversData::getInstance();
    waiting.m_operList.insert(waiting.m_operList.begin(), operations.begin(), operations.end());
    waiting.save();
}

}  // namespace Orvanta
