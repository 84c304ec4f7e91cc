#include "server/ServerSession.h"

#include "app/start/ServerSettings.h"
#include "engine/io/FileUtils.h"
#include "engine/net/HttpClient.h"

namespace Orvanta {

ServerSession::ServerSession() {
    beginCookies();
}

void ServerSession::beginCookies() {
    HttpClient::instance().enableCookies(FileUtils::instance().writablePath() + "cookieFile.txt");
}

std::string ServerSession::getHttpsURL(const std::string& functionName) const {
    return "http://" + m_currentServerAddress + "/" + functionName + "/";
}

std::string ServerSession::getAccountServerURL(const std::string& functionName) {
    return SERVER::GetAccountServerPre() + functionName + "/";
}

std::string getPaymentUrl(const std::string& functionName) {
    return SERVER::GetPaymentServerPre() + functionName + "/";
}

const ServerInfo* ServerSession::getCurrentServerInfo() const {
    const auto server = m_loginInfo.servers.find(m_currentServerId);
    return server == m_loginInfo.servers.end() ? nullptr : &server->second;
}

}  // namespace Orvanta
