#include "journeys/support/DirectLink.h"

#include <gtest/gtest.h>

#include "server/transport/ReturnCodes.h"
#include "support/readSetting.h"
#include "testing/server/GameServer.h"
#include "testing/server/ReceivedRequest.h"

namespace Orvanta {

DirectLink::DirectLink(GameServer& server) : m_server(server), m_player(server) {
    if (const int seconds = readSetting("JOURNEY_ANSWERS", 0)) m_drawLatency = [seconds] { return seconds; };
}

void DirectLink::send(const HttpRequest& request, const HttpClient::Answer& answer) {
    if (request.tag == "loginServer") ++m_login;
    const std::size_t path = request.url.find('/', request.url.find("//") + 2);
    std::string text = request.method == HttpRequest::Method::post ? "POST " : "GET ";
    text += (path == std::string::npos ? "/" : request.url.substr(path)) + " HTTP/1.1\r\n";
    for (const std::string& header : request.headers) text += header + "\r\n";
    text += "Cookie: " + m_cookie + "\r\n\r\n" + request.data;
    m_records.beforeCall(request.tag, getSession());
    m_traces.beforeCall(request.tag, getSession());
    const GameServer::Answer reply = m_server.answer(text);
    // All that follows would be refused, and the journey prove nothing.
    const bool isStranger = !m_server.getAccounts().findSession(getSession());
    if (reply.code == ReturnCodes::RET_LOGIN_OUT_OF_DATA && isStranger)
        ADD_FAILURE() << request.tag << ": nobody has logged in by this link";
    m_traces.afterCall(request.tag, getSession());
    const int call = m_records.afterCall(getSession());
    const double latency = m_drawLatency ? m_drawLatency() : 0;
    m_pending.emplace(uptime() + reply.delay + latency,
                      Pending{reply.text, answer, request.tag, reply.code, call, m_login});
}

void DirectLink::deliverDue() {
    for (const int call : std::exchange(m_delivered, {})) m_records.onAnswer(call);
    while (!m_pending.empty() && m_pending.begin()->first <= uptime())
        deliver(m_pending.extract(m_pending.begin()).mapped());
}

// A reply is built like a request, with the status in the place of the path.
void DirectLink::deliver(const Pending& pending) {
    const ReceivedRequest reply(pending.reply);
    if (reply.header("Content-Length") != std::to_string(reply.body.size()))
        return pending.answer(0, "", "The connection broke");
    if (const std::string cookie = reply.header("Set-Cookie"); !cookie.empty() && pending.login == m_login)
        m_cookie = cookie.substr(0, cookie.find(';'));
    if (!pending.code.empty()) m_delivered.push_back(pending.call);
    const bool isRecord = pending.function == "loginServer" || pending.function == "getAllRecord";
    if (isRecord && pending.code == ReturnCodes::RET_OK) m_records.onRecord(getSession());
    pending.answer(std::stol(reply.path), pending.reply.substr(0, pending.reply.size() - reply.body.size()),
                   reply.body);
}

std::string DirectLink::getSession() const {
    return m_cookie.substr(m_cookie.find('=') + 1);
}

}  // namespace Orvanta
