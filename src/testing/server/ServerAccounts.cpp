#include "testing/server/ServerAccounts.h"

#include <random>

#include "core/files/Md5.h"
#include "engine/io/FileUtils.h"
#include "testing/server/JsonText.h"

namespace Orvanta {
namespace {

std::string newSessionId() {
    std::string id;
    for (int i = 0; i < 4; ++i) id += std::to_string(std::random_device()());
    return id;
}

}  // namespace

ServerAccounts::ServerAccounts(const std::string& folder) : m_folder(folder + "/") {
    FileUtils::instance().createDirectory(folder);
    m_accounts = valueOfJson(FileUtils::instance().readFile(m_folder + "accounts.json"));
}

void ServerAccounts::setPassword(const std::string& account, const std::string& digest) {
    m_accounts[account]["password"] = md5(digest);
    save();
}

bool ServerAccounts::isPassword(const std::string& account, const std::string& digest) const {
    return contains(account) && m_accounts.asMap().at(account).asMap().at("password") == Value(md5(digest));
}

std::vector<int> ServerAccounts::serversOf(const std::string& account) const {
    std::vector<int> servers;
    if (!contains(account)) return servers;
    Value known = m_accounts.asMap().at(account);
    for (const Value& id : known["servers"].asList()) servers.push_back(id.asInt());
    return servers;
}

void ServerAccounts::rememberServer(const std::string& account, int serverId) {
    ValueList servers{serverId};
    for (const int id : serversOf(account)) {
        if (id != serverId) servers.push_back(id);
    }
    m_accounts[account]["servers"] = servers;
    save();
}

std::string ServerAccounts::startSession(const std::string& sessionId, const std::string& account,
                                         int serverId) {
    const Session* former = findSession(sessionId);
    const std::string id = former && former->account == account ? sessionId : newSessionId();
    for (auto& [other, session] : m_sessions) session.isReplaced |= session.account == account;
    m_sessions[id] = {account, serverId};
    rememberServer(account, serverId);
    return id;
}

const ServerAccounts::Session* ServerAccounts::findSession(const std::string& sessionId) const {
    const auto session = m_sessions.find(sessionId);
    return session == m_sessions.end() ? nullptr : &session->second;
}

std::string ServerAccounts::readPlayer(const std::string& account, int serverId) const {
    return FileUtils::instance().readFile(playerFile(account, serverId));
}

Value ServerAccounts::loadPlayer(const std::string& account, int serverId) const {
    return valueOfJson(readPlayer(account, serverId));
}

void ServerAccounts::savePlayer(const std::string& account, int serverId, const Value& player) {
    FileUtils& files = FileUtils::instance();
    if (!files.fileExists(playerFile(account, serverId))) {
        Value players = valueOfJson(files.readFile(serverFile("players", serverId)));
        players[account] = true;
        files.writeFile(serverFile("players", serverId), jsonOfValue(players));
    }
    files.writeFile(playerFile(account, serverId), jsonOfValue(player));
}

std::set<std::string> ServerAccounts::playersOf(int serverId) const {
    const Value players = valueOfJson(FileUtils::instance().readFile(serverFile("players", serverId)));
    std::set<std::string> accounts;
    for (const auto& [account, isThere] : players.asMap()) accounts.insert(account);
    return accounts;
}

Value ServerAccounts::loadShared(int serverId) const {
    return valueOfJson(FileUtils::instance().readFile(serverFile("shared", serverId))).asMap();
}

void ServerAccounts::saveShared(int serverId, const Value& shared) const {
    FileUtils::instance().writeFile(serverFile("shared", serverId), jsonOfValue(shared));
}

std::string ServerAccounts::serverFile(const char* kind, int serverId) const {
    return m_folder + kind + "_" + std::to_string(serverId) + ".json";
}

std::string ServerAccounts::playerFile(const std::string& account, int serverId) const {
    return m_folder + "player_" + std::to_string(serverId) + "_" + md5(account) + ".json";
}

void ServerAccounts::save() const {
    FileUtils::instance().writeFile(m_folder + "accounts.json", jsonOfValue(m_accounts));
}

}  // namespace Orvanta
