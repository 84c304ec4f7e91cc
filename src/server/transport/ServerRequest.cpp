#include "server/transport/ServerRequest.h"

#include "app/start/GameIniter.h"
#include "config/LocaleManager.h"
#include "core/base/CallLater.h"
#include "core/base/atMostOnce.h"
#include "core/windows/CommonAlerts.h"
#include "core/windows/ModuleUI.h"
#include "core/windows/StateEnableModuleUI.h"
#include "player/rules/FightRules.h"
#include "server/ServerSession.h"
#include "server/pending/WaitingBattles.h"
#include "server/record/RecordWatch.h"
#include "server/transport/AskedUnseen.h"
#include "server/transport/DelayCallFunc.h"
#include "server/transport/NetworkAlerts.h"
#include "server/transport/ReturnCodes.h"

namespace Orvanta {
namespace {

constexpr int kMostResends = 5;
constexpr float kPauseSeconds = 1;

// The server has forgotten the last one. At the title the player is on the way to the next.
bool needsLogin(const ServerReply& reply) {
    return reply.code == ReturnCodes::RET_LOGIN_OUT_OF_DATA && !GameIniter::isAtTitle();
}

}  // namespace

std::string ServerFunction::url() const {
    switch (server) {
        case Server::account:
            return serverSession().getAccountServerURL(name);
        case Server::payment:
            return getPaymentUrl(name);
        default:
            return serverSession().getHttpsURL(name);
    }
}

ServerRequest::ServerRequest(ServerFunction function, std::string body, OnFailure onFailure,
                             Handler onSuccess, Handler tellFailure)
    : m_function(std::move(function)),
      m_body(std::move(body)),
      m_failure(AskedAgain::isOn() ? Failure::silent : onFailure.refusal),
      m_silence(std::move(onFailure.silence)),
      m_onSuccess(std::move(onSuccess)),
      m_tellFailure(std::move(tellFailure)),
      m_asker(AskedUnseen::isOn() ? Asker::game : Asker::player),
      m_visit(ServerSession::getVisit()) {}

ServerRequest& ServerRequest::on(const std::string& code, Handler handler) {
    m_codeHandlers[code] = std::move(handler);
    return *this;
}

ServerRequest& ServerRequest::alertOn(const std::string& code, const std::string& textKey) {
    return on(code, [textKey, tell = m_tellFailure](const ServerReply& reply) {
        showNetworkAlert("", localized(textKey), nullptr, true);
        if (tell) tell(reply);
    });
}

ServerRequest& ServerRequest::noticeOn(const std::string& code, const std::string& textKey) {
    return on(code, [textKey, tell = m_tellFailure](const ServerReply& reply) {
        showNotice(localized(textKey));
        if (tell) tell(reply);
    });
}

ServerRequest& ServerRequest::readOn(const std::string& code, std::function<void(const std::string&)> parse) {
    return on(code, [parse = std::move(parse), tell = m_tellFailure](const ServerReply& reply) {
        parse(reply.body);
        if (tell) tell(reply);
    });
}

ServerRequest& ServerRequest::explainEmptyCode(std::string text) {
    m_emptyCodeText = std::move(text);
    return *this;
}

ServerRequest& ServerRequest::sendAgainBy(std::function<void()> again) {
    m_again = std::move(again);
    return *this;
}

ServerRequest& ServerRequest::readFirst(std::function<void(const std::string&)> parse) {
    m_readFirst = std::move(parse);
    m_readsBody = true;
    return *this;
}

ServerRequest& ServerRequest::readLast(std::function<void(const std::string&)> parse) {
    m_onSuccess = [first = m_onSuccess, parse = std::move(parse)](const ServerReply& reply) {
        first(reply);
        parse(reply.body);
    };
    return *this;
}

ServerRequest& ServerRequest::tellFailureBy(Handler tell) {
    m_tellFailure = std::move(tell);
    return *this;
}

ServerRequest& ServerRequest::tellArrivalBy(std::function<void()> tell) {
    m_tellArrival = std::move(tell);
    return *this;
}

ServerRequest& ServerRequest::countBy(std::function<void()> count) {
    // A record may tell of the deed before the request hears of it.
    m_count = atMostOnce(std::move(count));
    return *this;
}

ServerRequest& ServerRequest::unseen() {
    m_asker = Asker::game;
    return *this;
}

void ServerRequest::send() const {
    if (m_silence.isHarmless()) return ask();
    ServerRequest request = *this;
    // One in doubt that waits no longer has arrived; one that was refused is kept anew.
    if (m_silence.getBattle() && !m_isDone && !WaitingBattles::getInstance()->contains(m_battle))
        request.m_battle = keepBattle();
    DeedQueue::begin([request](const Turn& turn) { request.beginDeed(turn); });
}

void ServerRequest::ask() const {
    // What is asked behind it knows of it.
    if (m_silence.tellsNews()) RecordWatch::getInstance()->noteNews();
    post([request = *this, news = RecordWatch::getInstance()->countNews()](const ServerReply& reply) {
        // It may open a window or begin a battle: not over the login that the player has gone to meanwhile.
        const bool isOfTheGame = request.m_function.server == ServerFunction::Server::game;
        if (isOfTheGame && request.m_asker == Asker::player && request.isOutdated()) return;
        const RecordWatch& record = *RecordWatch::getInstance();
        const bool isOvertaken = record.isDeedOnItsWay() || news != record.countNews();
        if (isOvertaken && reply.isOk() && request.m_silence.isUpToDate()) return request.askAnew();
        request.handle(reply);
    });
}

// Behind the answer to a deed: what that adds may be in this one already.
void ServerRequest::askAnew() const {
    if (RecordWatch::getInstance()->isDeedOnItsWay())
        return callLater(0, [request = *this] { request.askAnew(); });
    ServerRequest next = *this;
    // Whoever fights by now doesn't wait for it.
    if (isBattleScene(ModuleUI::s_parentLayer)) next.m_asker = Asker::game;
    next.sendAgain();
}

void ServerRequest::post(const Handler& take) const {
    RecordWatch::getInstance()->noteRequest();
    const std::string body = WaitingBattles::getInstance()->contains(m_battle)
                                 ? WaitingBattles::getInstance()->write(m_battle)
                                 : m_body;
    callCloudCode(take, m_function.url(), body, m_function.name, m_asker);
}

void ServerRequest::handle(const ServerReply& reply) const {
    if (m_readFirst) m_readFirst(reply.body);
    if (reply.isOk() || m_codeHandlers.contains(reply.code)) WaitingBattles::getInstance()->settle(m_battle);
    if (reply.endsTheGame()) {
        // Whoever has left already may have logged in anew.
        if (isOutdated()) return;
        ServerSession::leaveGame();
        showExitAlert(reply.code);
    } else if (const auto handler = m_codeHandlers.find(reply.code); handler != m_codeHandlers.end()) {
        handler->second(reply);
    } else if (reply.isOk() || m_failure == Failure::readAnyway) {
        m_onSuccess(reply);
        if (reply.isOk() && m_count) m_count();
    } else {
        fail(reply);
    }
    // Also where a failure shows less than an alert, or nothing.
    if (m_asker == Asker::player && needsLogin(reply) && !isOutdated()) showLoginAlert(nullptr);
}

bool ServerRequest::showFailure(const ServerReply& reply, const std::function<void()>& onTap,
                                bool isAlert) const {
    if (isOutdated()) return false;
    const std::string text = ReturnCodes::getErrorCodeDesc(reply.code, m_emptyCodeText);
    const auto giveUp = [request = *this, reply] { request.tellFailure(reply); };
    if (isAlert && needsLogin(reply)) return showLoginAlert(canBeGivenUp(reply) ? giveUp : onTap);
    // At the title, too, the answer stays the same until the next login.
    const bool isInVain = reply.code == ReturnCodes::RET_LOGIN_OUT_OF_DATA;
    if (isAlert && canBeGivenUp(reply)) return showRetryAlert(text, isInVain ? giveUp : onTap, giveUp);
    return showNetworkAlert("", text, onTap, isAlert);
}

void ServerRequest::fail(const ServerReply& reply) const {
    switch (m_failure) {
        case Failure::silent:
            return tellFailure(reply);
        case Failure::notice:
            showFailure(reply, nullptr, false);
            return tellFailure(reply);
        case Failure::alert:
            tellFailure(reply);
            showFailure(reply, nullptr, true);
            return;
        case Failure::alertFirst:
            showFailure(reply, nullptr, true);
            return tellFailure(reply);
        case Failure::resend:
            return resend(reply);
        case Failure::alertToldAtOnce:
            offerRetry(reply);
            return tellFailure(reply);
        default:
            return offerRetry(reply);
    }
}

void ServerRequest::offerRetry(const ServerReply& reply) const {
    const bool isToldOnTap = m_failure == Failure::alertToldOnTap ||
                             (m_failure == Failure::alertToldOnTapIfUnreached && reply.isTransportFailure());
    const auto onTap = [request = *this, reply, isToldOnTap] {
        // A deed holds the taps only once it is sent: in a pause a second one could begin.
        const bool isDeed = request.m_failure == Failure::retryAlways && !request.m_silence.isHarmless();
        if (isDeed || request.m_failure == Failure::retryAtOnce || request.m_failure == Failure::retryOrLeave)
            return request.sendAgain();
        DelayCallFunc([request] { request.sendAgain(); }, request.m_failure == Failure::retryAlways);
        if (isToldOnTap) request.tellFailure(reply);
    };
    if (showFailure(reply, onTap, true)) return;
    // Another alert is in the way, but their callers wait for good.
    const bool mustArrive = m_failure == Failure::retryOrLeave || m_failure == Failure::retryAlways;
    if (mustArrive && !isOutdated())
        callLater(kPauseSeconds, [request = *this, reply] { request.offerRetry(reply); });
    if (isToldOnTap) tellFailure(reply);
}

// What a server refuses for good would be sent again without end. A deed may be left to the next record, and
// a server that can't be reached for another.
bool ServerRequest::canBeGivenUp(const ServerReply& reply) const {
    if (m_failure == Failure::retryOrLeave) return true;
    const bool isStubborn = m_failure == Failure::retryAlways || m_failure == Failure::retryAtOnce;
    return isStubborn && (!reply.isTransportFailure() || !m_silence.isHarmless());
}

bool ServerRequest::isOutdated() const {
    return m_visit != ServerSession::getVisit();
}

void ServerRequest::sendAgain() const {
    if (isOutdated()) return;
    // Where nobody knows, the record tells first.
    if (m_again && !m_isDone) return m_again();
    send();
}

void ServerRequest::resend(const ServerReply& reply) const {
    if (m_resends == kMostResends) return tellFailure(reply);
    ServerRequest next = *this;
    ++next.m_resends;
    callLater(kPauseSeconds, [next] { next.sendAgain(); });
}

void ServerRequest::tellFailure(const ServerReply& reply) const {
    WaitingBattles::getInstance()->leave(m_battle, reply);
    if (m_tellFailure) m_tellFailure(reply);
}

}  // namespace Orvanta
