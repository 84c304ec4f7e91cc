#include "server/pending/CacheOperUploads.h"

#include "record/PlayerScoped.h"
#include "record/json/JsonCreator.h"
#include "record/json/JsonParser.h"
#include "server/pending/CacheWebserversData.h"
#include "server/transport/ServerRequest.h"

namespace Orvanta {

void CacheOperUploads::add(const std::function<void(bool)>& done) {
    m_entries.push_back({++m_lastNumber, CacheWebserversData::getInstance()->takeOpers(), done});
}

void CacheOperUploads::uploadCacheWebserversOperImp() {
    if (m_entries.empty() || isUploading()) return;
    const CacheOper sent = m_entries.front();
    m_numberUnderWay = sent.number;
    m_generationUnderWay = PlayerScoped::getGeneration();
    ServerRequest("uploadCacheWebserversOper", JsonCreator::getCacheWebserversJson(sent.operations),
                  {Failure::retry, harmless},
                  [this, sent](const ServerReply& reply) { onUploaded(sent, reply.body); })
        .onAnyFailure([this, number = sent.number] { onFailed(number); })
        .sendAgainBy([this] { uploadCacheWebserversOperImp(); })
        .send();
}

void CacheOperUploads::finish(const std::function<void()>& done) {
    if (m_entries.empty()) return done();
    m_onFinished = done;
    uploadCacheWebserversOperImp();
}

void CacheOperUploads::giveUp() {
    if (!m_onFinished) return;
    putBack();
    std::exchange(m_onFinished, nullptr)();
}

void CacheOperUploads::logIn(const std::string& account) {
    if (std::exchange(m_account, account) != account) clear();
}

void CacheOperUploads::enter(const std::string& account, int serverId) {
    logIn(account);
    if (std::exchange(m_serverId, serverId) != serverId) clear();
    if (!m_entries.empty() && !isUploading()) putBack();
}

// No reply comes for a player who was forgotten.
bool CacheOperUploads::isUploading() const {
    return m_numberUnderWay != 0 && m_generationUnderWay == PlayerScoped::getGeneration();
}

void CacheOperUploads::onUploaded(const CacheOper& sent, const std::string& body) {
    if (sent.number != m_numberUnderWay) return;
    m_numberUnderWay = 0;
    forget(sent);
    JsonParser::parseCharPropsAndPower(body);
    if (sent.done) sent.done(true);
    if (m_entries.empty() && m_onFinished) return std::exchange(m_onFinished, nullptr)();
    uploadCacheWebserversOperImp();
}

void CacheOperUploads::onFailed(int number) {
    if (number != m_numberUnderWay) return;
    m_numberUnderWay = 0;
    giveUp();
}

// The changes of one that was given up wait on the device again, or in a later entry by now.
void CacheOperUploads::forget(const CacheOper& delivered) {
    if (!m_entries.empty() && m_entries.front().number == delivered.number) m_entries.pop_front();
    CacheWebserversData::getInstance()->removeOpers(delivered.operations);
    for (CacheOper& entry : m_entries)
        for (const OperInfo& operation : delivered.operations) std::erase(entry.operations, operation);
}

void CacheOperUploads::clear() {
    m_entries.clear();
    m_numberUnderWay = 0;
}

void CacheOperUploads::putBack() {
    std::vector<OperInfo> operations;
    for (const CacheOper& entry : std::exchange(m_entries, {}))
        operations.insert(operations.end(), entry.operations.begin(), entry.operations.end());
    CacheWebserversData::getInstance()->putBackOpers(operations);
}

}  // namespace Orvanta
