#include "core/windows/CommonAlerts.h"

#include "app/platform/java/AndroidHelpers.h"
#include "battle/world/drama/DramaManager.h"
#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/windows/AlertViewUI.h"
#include "core/windows/UnseenNotices.h"
#include "engine/director/Director.h"
#include "engine/render/Sprite.h"
#include "server/transport/ReturnCodes.h"
#include "server/transport/WebServerWaitUI.h"

namespace Orvanta {
namespace {

constexpr float kAlertZOrder = 3000;
constexpr std::size_t kLongestNotice = 2048;
constexpr std::size_t kShortenedNotice = 512;
constexpr float kNoticeSeconds = 2;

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

// The player may not go on.
class ExitAlert : public AlertViewUI {
public:
    static ExitAlert* create(const AlertContent& content) { return createObject<ExitAlert>(content); }
};

AlertViewUI* createExitAlert(const std::string& title, const char* reason,
                             const std::function<void()>& onOk) {
    AlertViewUI* alert = ExitAlert::create({.title = title, .text = localized(reason), .ok = "Exit"});
    if (!alert) return nullptr;
    alert->onOk([onOk] {
        if (onOk) onOk();
        exitApp();
    });
    return alert;
}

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

std::string shorten(const std::string& text) {
    if (text.size() <= kLongestNotice) return text;
    std::size_t end = kShortenedNotice;
    while (end > 0 && (text[end] & 0xC0) == 0x80) --end;  // not inside a letter
    return text.substr(0, end);
}

// The same text again while it still stands there.
bool isRepeated(const std::string& text) {
    static std::string s_lastText;
    static double s_lastTime = 0;
    if (text == s_lastText && uptime() - s_lastTime < kNoticeSeconds) return true;
    s_lastText = text;
    s_lastTime = uptime();
    return false;
}

Node* createNotice(const std::string& text) {
    Node* notice = Node::create();
    if (Sprite* picture = Sprite::create("UI/Common/Juneits.png")) notice->addChild(picture);
    OrvantaRichLabel* label = TTFLabelHelper::createRichLabel(text, 28, 1000);
    label->setDefaultOutLineColor({0, 0, 0});
    label->setDefaultOutLineSize(2);
    label->setDefaultFontColor({255, 255, 255});
    label->refresh();
    notice->addChild(label);
    return notice;
}

}  // namespace

AlertViewUI* showCommonAlert(const std::string& title, const std::string& text,
                             const std::function<void()>& onOk, bool isAlert) {
    if (text == ReturnCodes::RET_REPEAT_LOGIN)
        return showWindow(createExitAlert(title, "repeat login", onOk), kAlertZOrder);
    if (!isAlert) {
        showNoBlockNotice(text);
        return nullptr;
    }
    AlertViewUI* alert = AlertViewUI::create({.title = title, .text = text});
    if (alert) alert->onOk(onOk);
    return showWindow(alert, kAlertZOrder);
}

void showAlert(const std::string& text) {
    showCommonAlert("", text, nullptr, true);
}

void showNotice(const std::string& text) {
    showCommonAlert("", text, nullptr, false);
}

void showNoBlockNotice(const std::string& text) {
    const std::string shown = shorten(text);
    if (UnseenNotices::areDropped() || isRepeated(shown)) return;
    Node* notice = createNotice(shown);
    notice->setAllGlobalZOrder(kAlertZOrder);
    const Size screen = Director::instance().getWinSize();
    notice->setPosition(screen.width / 2, screen.height / 2);
    ModuleUI::showStaticNoticeNode(notice, kNoticeSeconds);
}

AlertViewUI* showNetworkAlert(const std::string& title, const std::string& codeOrText,
                              const std::function<void()>& onOk, bool canRetry) {
    const char* reason = reasonToLeave(codeOrText);
    // A failed request may never tell who asked: the wait for it would lie over the alert for good.
    if (reason || canRetry) WebServerWaitUI::getUI()->endAllForUI();
    if (reason) {
        AlertViewUI* alert = createExitAlert(title, reason, onOk);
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

void showExitAlert(const std::string& code) {
    const auto isExitAlert = [](ModuleUI* window) { return dynamic_cast<ExitAlert*>(window) != nullptr; };
    if (std::ranges::none_of(ModuleUI::s_waitingStack, isExitAlert))
        showNetworkAlert("", code, nullptr, true);
}

}  // namespace Orvanta
