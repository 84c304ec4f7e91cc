#include "server/transport/NetworkAlerts.h"

#include "app/platform/java/AndroidHelpers.h"
#include "app/start/GameIniter.h"
#include "battle/world/drama/DramaManager.h"
#include "config/LocaleManager.h"
#include "core/windows/AlertViewUI.h"
#include "core/windows/CommonAlerts.h"
#include "core/windows/ExitAlert.h"
#include "core/windows/UnseenNotices.h"
#include "server/transport/ReturnCodes.h"
#include "server/transport/WebServerWaitUI.h"

namespace Orvanta {
namespace {

constexpr float kAlertZOrder = 3000;

// Only an alert to try again; while one is open, further errors are dropped.
class NetworkAlert : public AlertViewUI {
public:
    static NetworkAlert* create(const AlertContent& content) { return createObject<NetworkAlert>(content); }
    static bool isOpen() { return s_current; }

    // A scene change takes the alert away without a tap.
    ~NetworkAlert() override { end(); }

    void begin() {
        s_current = this;
        DramaManager::getGlobalDramaManager()->setIsIngoreWaitUISwallowed(true);
    }
    void end() {
        if (s_current != this) return;
        s_current = nullptr;
        DramaManager::getGlobalDramaManager()->setIsIngoreWaitUISwallowed(false);
    }

private:
    static inline const NetworkAlert* s_current = nullptr;
};

AlertViewUI* openNetworkAlert(const AlertContent& content, const std::function<void()>& onRetry,
                              const std::function<void()>& onGiveUp) {
    NetworkAlert* alert = NetworkAlert::create(content);
    if (!alert) return nullptr;
    alert->m_sendDramaEvent = false;
    alert->onCancel([alert, onGiveUp] {
        alert->end();
        if (onGiveUp) onGiveUp();
    });
    // Without a second button this one stands for both.
    alert->addOkListener([alert, onRetry](Ref*, Widget::TouchEventType type) {
        if (type != Widget::TouchEventType::ended || !alert->isOnTop()) return;
        if (getNetworkType() == 0) return showNoBlockNotice(localized("id_no_network"));
        alert->closeWindow();
        alert->end();
        if (onRetry) onRetry();
    });
    alert->begin();
    return showWindow(alert, kAlertZOrder);
}

bool isReply(const std::string& codeOrText, const std::string& code) {
    return codeOrText == code || codeOrText == localized("NetworkError_" + code);
}

// The key of what a player reads who may not go on; null for every other reply.
const char* reasonToLeave(const std::string& codeOrText) {
    if (isReply(codeOrText, ReturnCodes::RET_FORBIDDEN_PLAY)) return "id_forbid_play";
    if (isReply(codeOrText, ReturnCodes::RET_REPEAT_LOGIN)) return "repeat login";
    return nullptr;
}

}  // namespace

AlertViewUI* showNetworkAlert(const std::string& title, const std::string& codeOrText,
                              const std::function<void()>& onOk, bool canRetry) {
    const char* reason = reasonToLeave(codeOrText);
    // A failed request may never tell who asked: the wait for it would lie over the alert for good.
    if (reason || canRetry) WebServerWaitUI::getUI()->endAllForUI();
    if (reason) {
        ExitAlert* alert = ExitAlert::create(title, reason, onOk);
        if (alert) alert->m_sendDramaEvent = false;
        return showWindow(alert, kAlertZOrder);
    }
    if (NetworkAlert::isOpen() || UnseenNotices::areDropped()) return nullptr;
    if (canRetry)
        return openNetworkAlert({.title = title, .text = codeOrText, .ok = "Confirm"}, onOk, nullptr);
    showNoBlockNotice(codeOrText);
    return nullptr;
}

AlertViewUI* showRetryAlert(const std::string& text, const std::function<void()>& onRetry,
                            const std::function<void()>& onGiveUp) {
    WebServerWaitUI::getUI()->endAllForUI();
    if (NetworkAlert::isOpen()) return nullptr;
    const AlertContent content{.text = localized(text) + "\n" + localized("id_tryAgain"),
                               .ok = "Confirm",
                               .cancel = "giveUp",
                               .hasCancel = true};
    return openNetworkAlert(content, onRetry, onGiveUp);
}

AlertViewUI* showLoginAlert(const std::function<void()>& onCancel) {
    WebServerWaitUI::getUI()->endAllForUI();
    if (NetworkAlert::isOpen()) return nullptr;
    const AlertContent content{.text = ReturnCodes::getErrorCodeDesc(ReturnCodes::RET_LOGIN_OUT_OF_DATA),
                               .ok = "Confirm",
                               .hasCancel = true};
    return openNetworkAlert(
        content, [] { GameIniter::getInstance()->jumpToLoginSceneInGame(); }, onCancel);
}

void showExitAlert(const std::string& code) {
    const auto isExitAlert = [](ModuleUI* window) { return dynamic_cast<ExitAlert*>(window) != nullptr; };
    if (std::ranges::none_of(ModuleUI::s_waitingStack, isExitAlert))
        showNetworkAlert("", code, nullptr, true);
}

}  // namespace Orvanta
