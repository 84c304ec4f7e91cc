// The account that the player logs in with.
#include "core/files/Md5.h"
#include "core/files/OctetsStream.h"
#include "engine/io/FileUtils.h"
#include "record/json/JsonCreator.h"
#include "record/json/JsonParser.h"
#include "server/ServerSession.h"
#include "server/pending/CacheWebserversData.h"
#include "server/transport/ServerRequest.h"

namespace Orvanta {
namespace {

ServerFunction onAccountServer(const char* name) {
    return {name, ServerFunction::Server::account};
}

std::string cacheFile() {
    return FileUtils::instance().writablePath() + "account.cache";
}

}  // namespace

std::string getPasswordDigest(const std::string& account, const std::string& password) {
    return md5(md5(password) + account);
}

std::string ServerSession::getAccount() const {
    return md5(m_account);
}

void ServerSession::loadACCache() {
    OctetsStream stream;
    if (!stream.readFromFile(cacheFile())) return;
    std::string account;
    std::string digest;
    try {
        stream >> account >> digest;
    } catch (const StreamEnd&) {
        return log("account.cache is cut off");
    }
    m_account = account;
    m_passwordDigest = digest;
}

void ServerSession::saveACCache(const std::string& account, const std::string& password, bool isDigest) {
    m_account = account;
    if (!password.empty() && !isDigest) m_passwordDigest = getPasswordDigest(account, password);
    OctetsStream stream;
    stream << m_account << m_passwordDigest;
    stream.writeToFile(cacheFile());
}

void ServerSession::registAccount(const std::string& account, const std::string& password,
                                  const CodeDone<>& done) {
    const auto remember = [this, account, password](const std::string&) {
        saveACCache(account, password, false);
        CacheWebserversData::getInstance()->beginAccount(account);
    };
    ServerRequest(onAccountServer("quenmarks/sign"),
                  JsonCreator::getRegistCccountJson(account, getPasswordDigest(account, password)),
                  {Failure::silent, harmless}, remember, done)
        .send();
}

void ServerSession::registOneKeyAccount(const CodeDone<const std::string&, const std::string&>& done) {
    const auto remember = [this](const std::string& body, std::string& account, std::string& password) {
        JsonParser::getOneKyeSign(body, account, password);
        saveACCache(account, password, false);
        CacheWebserversData::getInstance()->beginAccount(account);
    };
    const auto refuse = [done](const ServerReply& reply) {
        std::string account, password;
        JsonParser::getOneKyeSign(reply.body, account, password);
        if (done) done(reply.code, account, password);
    };
    ServerRequest(onAccountServer("quenmarks/oneKeySign"), "", {Failure::silent, harmless}, remember, done)
        .tellFailureBy(refuse)
        .send();
}

void ServerSession::login(const std::string& account, const std::string& password, const CodeDone<>& done) {
    const std::string digest = s_isUseCachePW ? m_passwordDigest : getPasswordDigest(account, password);
    // A mistyped account must not take the place of the remembered one.
    const auto enter = [this, account, digest, done](const ServerReply& reply) {
        JsonParser::parseLoginUIInfo(reply.body, m_loginInfo);
        m_passwordDigest = digest;
        saveACCache(account, digest, true);
        if (done) done(reply.code);
    };
    const auto fail = [done](const ServerReply& reply) {
        if (done) done(reply.code);
    };
    ServerRequest(onAccountServer("quenmarks/login"), JsonCreator::getLoginJson(account, digest),
                  {Failure::notice, harmless}, enter, fail)
        .send();
}

}  // namespace Orvanta
