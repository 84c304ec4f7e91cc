#include "testing/server/ServerAccounts.h"

#include <random>

#include "core/files/Md5.h"
#include "core/text/TextHelpers.h"
#include "engine/io/FileUtils.h"
#include "server/transport/ReturnCodes.h"
#include "testing/server/JsonText.h"
#include "testing/server/Refusal.h"

namespace Orvanta {
namespace {

// The files of players outlive a change of the package: some name this aid as it was called before.
constexpr char kFormerAid[] = R"("AID_MASTER_1")";
constexpr char kAid[] = R"("aid_MASTER_1")";

std::string newSessionId() {
    std::string id;
    for (int i = 0; i < 4; ++i) id += std::to_string(std::random_device()());
    return id;
}

// By file.
using Texts = std::map<std::string, std::string>;

void write(const Texts& texts) {
    if (!FileUtils::instance().writeFiles({texts.begin(), texts.end()}))
        throw Refusal{ReturnCodes::RET_SAVE_DATA_ERROR};
}

}  // namespace

ServerAccounts::ServerAccounts(const std::string& folder) : m_folder(folder + "/") {
    FileUtils::instance().createDirectory(folder);
    m_accounts = valueOfJson(FileUtils::instance().readFile(m_folder + "accounts.json"));
}

void ServerAccounts::setPassword(const std::string& account, const std::string& digest) {
    changeAccount(account, "password", md5(digest));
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
    changeAccount(account, "servers", servers);
}

std::string ServerAccounts::startSession(const std::string& sessionId, const std::string& account,
                                         int serverId) {
    const Session* former = findSession(sessionId);
    const std::string id = former && former->account == account ? sessionId : newSessionId();
    rememberServer(account, serverId);
    for (auto& [other, session] : m_sessions) session.isReplaced |= session.account == account;
    m_sessions[id] = {account, serverId};
    return id;
}

const ServerAccounts::Session* ServerAccounts::findSession(const std::string& sessionId) const {
    const auto session = m_sessions.find(sessionId);
    return session == m_sessions.end() ? nullptr : &session->second;
}

bool ServerAccounts::hasPlayer(const std::string& account, int serverId) const {
    return FileUtils::instance().fileExists(playerFile(account, serverId));
}

std::string ServerAccounts::readPlayer(const std::string& account, int serverId) const {
    return replaceAllStr(FileUtils::instance().readFile(playerFile(account, serverId)), kFormerAid, kAid);
}

Value ServerAccounts::loadPlayer(const std::string& account, int serverId) const {
    return valueOfJson(readPlayer(account, serverId));
}

std::set<std::string> ServerAccounts::playersOf(int serverId) const {
    const Value names = loadNames(serverId);
    std::set<std::string> accounts;
    for (const auto& [account, isThere] : names.asMap())
        if (hasPlayer(account, serverId)) accounts.insert(account);
    return accounts;
}

Value ServerAccounts::loadNames(int serverId) const {
    return valueOfJson(FileUtils::instance().readFile(serverFile("players", serverId))).asMap();
}

Value ServerAccounts::loadShared(int serverId) const {
    return valueOfJson(FileUtils::instance().readFile(serverFile("shared", serverId))).asMap();
}

void ServerAccounts::save(int serverId, const std::map<std::string, Value>& players,
                          const std::optional<Value>& shared) const {
    Texts texts;
    const Value known = loadNames(serverId);
    Value names = known;
    for (const auto& [account, player] : players) {
        texts[playerFile(account, serverId)] = jsonOfValue(player);
        names[account] = true;
    }
    if (names != known) texts[serverFile("players", serverId)] = jsonOfValue(names);
    if (shared) texts[serverFile("shared", serverId)] = jsonOfValue(*shared);
    write(texts);
}

std::string ServerAccounts::serverFile(const char* kind, int serverId) const {
    return m_folder + kind + "_" + std::to_string(serverId) + ".json";
}

std::string ServerAccounts::playerFile(const std::string& account, int serverId) const {
    return m_folder + "player_" + std::to_string(serverId) + "_" + md5(account) + ".json";
}

void ServerAccounts::changeAccount(const std::string& account, const char* member, const Value& value) {
    Value accounts = m_accounts;
    accounts[account][member] = value;
    write({{m_folder + "accounts.json", jsonOfValue(accounts)}});
    m_accounts = accounts;
}

}  // namespace Orvanta
