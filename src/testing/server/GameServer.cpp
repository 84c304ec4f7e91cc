#include "testing/server/GameServer.h"

#include "core/files/Cryptor.h"
#include "engine/io/FileUtils.h"
#include "server/ServerSession.h"
#include "server/transport/ReturnCodes.h"
#include "testing/server/ChineseTexts.h"
#include "testing/server/JsonText.h"
#include "testing/server/LeanReplies.h"
#include "testing/server/ReceivedRequest.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {
namespace {

using Kind = ServerFault::Kind;

constexpr double kSlowSeconds = 3;
// Less than a reply.
constexpr char kHangUp[] = "HTTP/1.1";
constexpr char kCiphered[] = "SMCODING: 2\r\n";

std::string withStatus(const std::string& status, const std::string& body = "") {
    return "HTTP/1.1 " + status + "\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
}

Value readBody(const ReceivedRequest& request) {
    const bool isCiphered = !request.header("SMCoding").empty();
    return valueOfJson(isCiphered ? ServerSession::getDecompressString(Cryptor::DecryptForWeb(request.body))
                                  : request.body);
}

// One of its own, or as likely one that lies in that one.
ValueMap loseMember(ValueMap object, std::minstd_rand& chance) {
    const auto member = std::next(object.begin(), chance() % object.size());
    const bool goesDeeper = chance() % 2 == 0;
    ValueList rows = member->second.asList();
    Value& inner = rows.empty() ? member->second : rows[chance() % rows.size()];
    if (!goesDeeper || inner.asMap().empty()) {
        log("The server leaves out " + member->first);
        object.erase(member);
        return object;
    }
    inner = loseMember(inner.asMap(), chance);
    if (!rows.empty()) member->second = rows;
    return object;
}

Value without(const std::string& member, const Value& value) {
    if (value.kind() == Value::Kind::list) {
        ValueList rows = value.asList();
        for (Value& row : rows) row = without(member, row);
        return rows;
    }
    if (value.kind() != Value::Kind::map) return value;
    ValueMap members = value.asMap();
    members.erase(member);
    for (auto& [name, inner] : members) inner = without(member, inner);
    return members;
}

}  // namespace

GameServer::GameServer(const std::string& folder, Reach reach) : m_folder(folder), m_accounts(folder) {
    if (reach == Reach::socket)
        m_http.emplace([this](const std::string& text) { return answerInTime(text); });
}

GameServer::~GameServer() {
    const std::lock_guard guard(m_lock);
    m_isClosing = true;
    m_closing.notify_all();
}

void GameServer::writeSettings(const std::string& writablePath) const {
    const ValueMap addresses{{"account_server_pre", "http://" + getAddress() + "/account/"},
                             {"payment_server_pre", "http://" + getAddress() + "/payment/"}};
    FileUtils::instance().writeValueMap(writablePath + "/server_settings.xml",
                                        {{"current", "stand-in"}, {"stand-in", addresses}});
}

void GameServer::fail(const std::string& function, const ServerFault& fault) {
    const std::lock_guard guard(m_lock);
    m_faults[function] = fault;
}

int GameServer::countCalls(const std::string& function) const {
    const std::lock_guard guard(m_lock);
    const auto calls = m_calls.find(function);
    return calls == m_calls.end() ? 0 : calls->second;
}

std::string GameServer::getAddress() const {
    return m_http ? m_http->address() : "stand-in";
}

std::string GameServer::answerInTime(const std::string& text) {
    const Answer reply = answer(text);
    std::unique_lock lock(m_lock);
    m_closing.wait_for(lock, std::chrono::duration<double>(reply.delay), [this] { return m_isClosing; });
    return reply.text;
}

GameServer::Answer GameServer::answer(const std::string& text) {
    const ReceivedRequest request(text);
    if (request.method != "POST") return {sendFile(request)};
    const ServerFault fault = takeFault(request.path);
    if (fault.kind == Kind::errorPage)
        return {withStatus("500 Internal Server Error", "<html><h1>The server has stumbled.</h1></html>")};
    if (fault.kind == Kind::badRange) return {withStatus("416 Range Not Satisfiable")};

    std::string sessionId = request.cookie("session");
    ServerReply reply{fault.code, ""};
    if (fault.kind != Kind::refused) reply = call(request, sessionId);
    if (fault.kind == Kind::emptyBody) reply.body.clear();
    if (fault.kind == Kind::lacksMember) reply.body = withoutOneMember(reply.body);
    const std::string packed = pack(reply, "Set-Cookie: session=" + sessionId + "; Path=/\r\n");
    switch (fault.kind) {
        case Kind::silent:
            return {kHangUp, m_silence};
        case Kind::slow:
            return {packed, kSlowSeconds, reply.code};
        case Kind::cutOff:
            return {packed.substr(0, packed.size() - 2)};
        case Kind::wrongCipher:
            return {LoopbackServer::ok("no cipher at all", kCiphered)};
        case Kind::emptyReply:
            return {LoopbackServer::ok("")};
        case Kind::emptyBody:
        case Kind::lacksMember:
            return {packed};
        default:
            return {packed, 0, reply.code};
    }
}

ServerReply GameServer::call(const ReceivedRequest& request, std::string& sessionId) {
    const ServerFunctions::Function function = ServerFunctions::find(request.path);
    if (!function) {
        log("The stand-in for the servers has no function " + request.path);
        return {ReturnCodes::RET_NOT_OK, ""};
    }
    const std::lock_guard guard(m_lock);
    ServerCall call(m_accounts, sessionId, getAddress());
    call.function = request.path;
    call.request = readBody(request);
    const double phoneTime = now();
    clock_control::setNow(getTime());
    const Refusal outcome = carryOut(call, function);
    clock_control::setNow(phoneTime);
    sessionId = call.sessionId;
    if (!outcome.text.empty()) return {outcome.code, outcome.text};
    // A refusal that says anything has a reason for it.
    if (m_isLean && outcome.code == ReturnCodes::RET_OK) call.reply = leanReply(call.function, call.reply);
    if (!m_leftOut.empty()) call.reply = without(m_leftOut, call.reply);
    return {outcome.code, jsonOfReply(m_isChinese ? inChinese(call.reply) : call.reply)};
}

Refusal GameServer::carryOut(ServerCall& call, const std::function<void(ServerCall&)>& deed) {
    Refusal outcome{ReturnCodes::RET_OK};
    try {
        try {
            deed(call);
            ServerFunctions::runAll("after ", call);
        } catch (const Refusal& refusal) {
            if (!refusal.keepsChanges) throw;
            outcome = refusal;
        }
        call.finish();
    } catch (const Refusal& refusal) {
        eraseMember(call.reply, "merge_rewards");
        return refusal;
    }
    return outcome;
}

std::string GameServer::pack(const ServerReply& reply, std::string headers) const {
    const std::string text = reply.code + reply.body;
    if (m_isPlain) return LoopbackServer::ok(text, headers);
    return LoopbackServer::ok(Cryptor::EncryptForWeb(ServerSession::getCompressString(text)),
                              headers + kCiphered);
}

std::string GameServer::sendFile(const ReceivedRequest& request) const {
    const std::string name = request.path.substr(request.path.rfind('/') + 1);
    const std::string data = FileUtils::instance().readFile(m_folder + "/files/" + name);
    if (data.empty()) return withStatus("404 Not Found");
    if (request.method == "HEAD")
        return "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(data.size()) + "\r\n\r\n";
    const std::string range = request.header("Range");
    if (range.empty()) return LoopbackServer::ok(data);
    const std::size_t start = std::strtoul(range.c_str() + range.find('=') + 1, nullptr, 10);
    if (start >= data.size()) return withStatus("416 Range Not Satisfiable");
    const std::string size = std::to_string(data.size());
    return withStatus("206 Partial Content\r\nContent-Range: bytes " + std::to_string(start) + "-" +
                          std::to_string(data.size() - 1) + "/" + size,
                      data.substr(start));
}

std::string GameServer::withoutOneMember(const std::string& json) {
    const std::lock_guard guard(m_lock);
    const Value reply = valueOfJson(json);
    return reply.asMap().empty() ? json : jsonOfReply(loseMember(reply.asMap(), m_chance));
}

ServerFault GameServer::takeFault(const std::string& function) {
    const std::lock_guard guard(m_lock);
    ++m_calls[function];
    const auto fault = m_faults.find(m_faults.contains(function) ? function : "*");
    if (fault == m_faults.end() || fault->second.times == 0) return {};
    --fault->second.times;
    return fault->second;
}

}  // namespace Orvanta
