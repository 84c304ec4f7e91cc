#include "server/transport/callCloudCode.h"

#include "core/files/Cryptor.h"
#include "core/windows/UnseenNotices.h"
#include "engine/base/Clock.h"
#include "engine/net/HttpClient.h"
#include "record/PlayerScoped.h"
#include "record/Untold.h"
#include "record/json/JsonParser.h"
#include "server/ServerSession.h"
#include "server/transport/NetworkAlerts.h"
#include "server/transport/NetworkLog.h"
#include "server/transport/ReplyPageAlert.h"
#include "server/transport/ReturnCodes.h"
#include "server/transport/UnseenPatience.h"
#include "server/transport/WebServerWaitUI.h"

namespace Orvanta {
namespace {

constexpr int kConnectTimeout = 30;
// Requests that are answered sooner show no indicator.
constexpr float kPatience = 1;
constexpr std::size_t kCodeLength = 4;

using ReplyCallback = std::function<void(const ServerReply&)>;

// Of the phone's line, whoever plays.
UnseenPatience s_unseenPatience;

int s_lastNumber = 0;

struct Call {
    ReplyCallback done;
    Asker asker;
    int number = ++s_lastNumber;
    double time = uptime();
    int visit = ServerSession::getVisit();
    int playerGeneration = PlayerScoped::getGeneration();
};

ServerReply readReply(const HttpReply& response, Asker asker) {
    std::optional<UnseenNotices> unseen;
    if (asker == Asker::game) unseen.emplace();
    ServerReply reply;
    reply.body = getResponseStr(response, reply.code);
    return reply;
}

// Without the login and the keys that it may hold.
void logAddress(const std::string& trouble, const HttpReply& response) {
    std::string address = response.request->url.substr(0, response.request->url.find('?'));
    const std::size_t login = address.find("//") + 2, host = address.rfind('@') + 1;
    if (host > login) address.erase(login, host - login);
    log(trouble + address);
}

void takeFailure(const HttpReply& response, const Call& call) {
    logAddress(
        response.transferred ? "status " + std::to_string(response.status) + " from " : "no answer from ",
        response);
    logStrToFile(response.data);
    call.done({ReturnCodes::RET_NETFAILED, "response failed : " + response.error + response.data});
    if (!response.data.empty() && call.asker == Asker::player) offerReplyPage(response.data);
}

void learnPatience(const HttpReply& response, const Call& call) {
    const double seconds = uptime() - call.time;
    if (response.transferred)
        s_unseenPatience.noteAnswer(response.request->tag, seconds);
    else if (call.asker == Asker::game)
        s_unseenPatience.noteSilence(seconds);
}

void takeResponse(const HttpReply* response, const Call& call) {
    if (response) learnPatience(*response, call);
    if (call.visit == ServerSession::getVisit() && call.asker == Asker::player)
        WebServerWaitUI::getUI()->hideForWeb();
    if (call.playerGeneration != PlayerScoped::getGeneration()) return;
    noteAnswerTo(call.number);
    if (!response) return call.done({ReturnCodes::RET_NO_RESPONSE, "onSetPLayerDataCompleted"});
    if (!response->transferred || response->status != 200) return takeFailure(*response, call);
    const ServerReply reply = readReply(*response, call.asker);
    if (reply.code.empty()) logAddress("unreadable answer from ", *response);
    JsonParser::parseNotifyInfoMap(reply.body);
    call.done(reply);
}

// The plain text, or nothing when it can't be read.
std::string decipher(const std::string& data) {
    return ServerSession::getDecompressString(Cryptor::DecryptForWeb(data));
}

}  // namespace

void callCloudCode(const ReplyCallback& done, const std::string& url, const std::string& body,
                   const std::string& functionName, Asker asker) {
    HttpRequest* request = HttpRequest::create();
    request->url = url;
    request->method = HttpRequest::Method::post;
    request->tag = functionName;
    request->headers = {"SMCoding: 2", "Content-Type: application/json; charset=utf-8"};
    request->handler = [call = Call{done, asker}](HttpClient*, HttpReply* response) {
        takeResponse(response, call);
    };
    if (!body.empty()) {
        request->data = Cryptor::EncryptForWeb(ServerSession::getCompressString(body));
        if (request->data.empty()) {
            showNetworkAlert("", "encode url failed:" + url, nullptr, true);
            return done({ReturnCodes::RET_NOT_SENT, ""});
        }
    }
    const bool isAwaited = asker == Asker::player;
    const int patience = isAwaited ? UnseenPatience::kLongest : s_unseenPatience.getSeconds();
    HttpClient::instance().setReadTimeout(patience);
    HttpClient::instance().setConnectTimeout(std::min(kConnectTimeout, patience));
    if (isAwaited) WebServerWaitUI::getUI()->showForWeb(kPatience);
    HttpClient::instance().send(request);
}

std::string getResponseStr(const HttpReply& response, std::string& code) {
    code.clear();
    std::string text = response.data;
    const bool isCiphered = response.headers.find("SMCODING") != std::string::npos;
    if (text.size() >= kCodeLength && isCiphered) {
        text = decipher(text);
        if (text.empty()) {
            showNetworkAlert("", "decod failed!===" + response.request->url, nullptr, true);
            return "";
        }
    }
    if (text.size() < kCodeLength) {
        log("buff size small than 4");
        return "";
    }
    code = text.substr(0, kCodeLength);
    const bool hasBody = code.back() >= '0' && code.back() <= '9';
    return hasBody ? text.substr(kCodeLength) : "";
}

}  // namespace Orvanta
