#include "testing/server/ServerCall.h"

#include "testing/server/DailyCounter.h"
#include "testing/server/NewPlayer.h"

namespace Orvanta {

ServerCall::ServerCall(ServerAccounts& accounts, std::string sessionId, std::string address)
    : accounts(accounts), sessionId(std::move(sessionId)), address(std::move(address)) {}

void ServerCall::checkPassword() {
    const std::string account = request["ac"].asString();
    if (!accounts.contains(account)) throw Refusal{ReturnCodes::RET_ACCOUNT_NOT_EXIST};
    if (!accounts.isPassword(account, request["pw"].asString()))
        throw Refusal{ReturnCodes::RET_PASSWORD_ERROR};
}

Value& ServerCall::player() {
    if (m_player) return *m_player;
    const ServerAccounts::Session* session = accounts.findSession(sessionId);
    if (!session) throw Refusal{ReturnCodes::RET_LOGIN_OUT_OF_DATA};
    if (session->isReplaced) throw Refusal{ReturnCodes::RET_REPEAT_LOGIN};
    m_player = accounts.loadPlayer(session->account, session->serverId);
    DailyCounter::refreshAll(*m_player);
    return *m_player;
}

void ServerCall::login(const std::string& account, int serverId) {
    sessionId = accounts.startSession(sessionId, account, serverId);
    m_player = accounts.loadPlayer(account, serverId);
    if (m_player->isNone()) m_player = newPlayer(account, serverId);
    DailyCounter::refreshAll(*m_player);
}

void ServerCall::keepPlayer() const {
    if (!m_player) return;
    const ServerAccounts::Session* session = accounts.findSession(sessionId);
    accounts.savePlayer(session->account, session->serverId, *m_player);
}

}  // namespace Orvanta
