#include "testing/server/ServerCall.h"

#include "testing/server/NewPlayer.h"
#include "testing/server/rules/DailyCounter.h"
#include "testing/server/rules/KeptTime.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {

ServerCall::ServerCall(ServerAccounts& accounts, std::string sessionId, std::string address)
    : accounts(accounts), sessionId(std::move(sessionId)), address(std::move(address)) {}

void ServerCall::checkPassword() {
    const std::string account = request["ac"].asString();
    if (!accounts.contains(account)) throw Refusal{ReturnCodes::RET_ACCOUNT_NOT_EXIST};
    if (!accounts.isPassword(account, request["pw"].asString()))
        throw Refusal{ReturnCodes::RET_PASSWORD_ERROR};
}

const ServerAccounts::Session& ServerCall::session() const {
    const ServerAccounts::Session* session = accounts.findSession(sessionId);
    if (!session) throw Refusal{ReturnCodes::RET_LOGIN_OUT_OF_DATA};
    if (session->isReplaced) throw Refusal{ReturnCodes::RET_REPEAT_LOGIN};
    return *session;
}

Value& ServerCall::player() {
    return playerOf(account());
}

Value& ServerCall::playerOf(const std::string& account) {
    if (const auto known = m_players.find(account); known != m_players.end()) return known->second;
    Value player = accounts.loadPlayer(account, serverId());
    if (player.isNone()) throw Refusal{ReturnCodes::RET_ACCOUNT_NOT_EXIST};
    KeptTime::correctAll(player);
    DailyCounter::refreshAll(player);
    if (account == this->account()) {
        for (const char* key : {"gold", "copper", "itemMap"}) wealthBefore[key] = player[key];
    }
    return m_players[account] = std::move(player);
}

Value& ServerCall::shared() {
    if (!m_shared) m_shared = accounts.loadShared(serverId());
    return *m_shared;
}

void ServerCall::login(const std::string& account, int serverId) {
    settleTownsfolk(accounts, serverId);
    if (!accounts.hasPlayer(account, serverId))
        accounts.savePlayer(account, serverId, newPlayer(account, serverId));
    sessionId = accounts.startSession(sessionId, account, serverId);
}

// That of a mail waits until the mails are fetched: this reply may get lost.
void ServerCall::tellNotices() {
    constexpr char kNewMail[] = "notify_newMail";
    Value& waiting = player()["waitingNotices"];
    if (waiting.asMap().empty()) return;
    merge(reply["notifyInfoMap"], waiting);
    waiting = waiting.asMap().contains(kNewMail) ? ValueMap{{kNewMail, waiting[kNewMail]}} : ValueMap();
}

void ServerCall::finish() {
    if (m_players.empty() && !m_shared) return;
    // A reply that is a list has no place for them.
    if (reply.kind() == Value::Kind::map) tellNotices();
    if (accounts.watcher)
        for (const auto& [account, player] : m_players)
            accounts.watcher(*this, account, accounts.loadPlayer(account, serverId()), player);
    // Nothing is told before it is kept.
    const Value told = std::exchange(reply, ValueMap());
    accounts.save(serverId(), m_players, m_shared);
    reply = told;
}

}  // namespace Orvanta
