#include "server/transport/WebServerWaitUI.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/WaitSpinner.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "engine/scene/Scene.h"

namespace Orvanta {
namespace {

constexpr float kGlobalZOrder = 12000;
constexpr float kTickSeconds = 0.1f;
constexpr float kWebDelay = 1;
constexpr float kUIDelay = 0.65f;
// The longest that the login waits by itself.
constexpr float kLongestIdleWait = 30;
constexpr const char* kTimer = "WebServerWaitUI::update";

WebServerWaitUI* s_ui = nullptr;

}  // namespace

WebServerWaitUI* WebServerWaitUI::getUI() {
    if (!s_ui) {
        s_ui = createObject<WebServerWaitUI>();
        s_ui->retain();
        // Not through the node: it is mostly off stage.
        scheduler().schedule([](float seconds) { s_ui->tick(seconds); }, s_ui, kTickSeconds, kTimer);
    }
    return s_ui;
}

void WebServerWaitUI::destroy() {
    if (!s_ui) return;
    scheduler().unschedule(kTimer, s_ui);
    ++s_round;
    s_ui->removeFromParent();
    std::exchange(s_ui, nullptr)->release();
}

bool WebServerWaitUI::init() {
    m_spinner = WaitSpinner::create();
    addChild(m_spinner);
    m_shield.putOn(*this);
    const Size screen = Director::instance().getWinSize();
    setPosition(screen.width / 2, screen.height / 2);
    return true;
}

void WebServerWaitUI::showForWeb(float delay) {
    m_webDelay = delay;
    ++m_webCount;
    _checkShow();
}

void WebServerWaitUI::hideForWeb() {
    m_webCount = std::max(m_webCount - 1, 0);
    _checkShow();
}

void WebServerWaitUI::showForUI() {
    m_uiDelay = kUIDelay;
    ++m_uiCount;
    m_idleSeconds = 0;
    _checkShow();
}

void WebServerWaitUI::hideForUI() {
    m_uiCount = std::max(m_uiCount - 1, 0);
    _checkShow();
}

void WebServerWaitUI::endAllForUI() {
    ++s_round;
    m_uiCount = 0;
    _checkShow();
}

void WebServerWaitUI::forgetAll() {
    m_webCount = 0;
    endAllForUI();
}

void WebServerWaitUI::holdTaps(bool isHolding) {
    m_shield.hold(isHolding);
    _checkShow();
}

void WebServerWaitUI::postponeTaps(bool isPostponing) {
    if (m_shield.isPostponing() == isPostponing) return;
    m_shield.postpone(isPostponing);
    _checkShow();
}

void WebServerWaitUI::setWaitsForUpdate(bool isWaiting) {
    m_waitsForUpdate = isWaiting;
    _checkShow();
}

void WebServerWaitUI::tick(float seconds) {
    endForgottenWaits(seconds);
    m_unseenWindows.closeForgotten(seconds, getRequestCount() > 0);
    for (float* delay : {&m_webDelay, &m_uiDelay}) {
        if (*delay <= 0) continue;
        *delay -= seconds;
        if (*delay <= 0) _checkShow();
    }
}

// Who waits so long without a request has lost its reply.
void WebServerWaitUI::endForgottenWaits(float seconds) {
    m_idleSeconds = m_webCount > 0 || m_uiCount == 0 ? 0 : m_idleSeconds + seconds;
    if (m_idleSeconds >= kLongestIdleWait) endAllForUI();
}

void WebServerWaitUI::_checkShow() {
    const bool isWaiting = (m_webCount > 0 && m_webDelay <= 0) || m_uiCount > 0 || m_waitsForUpdate;
    m_shield.setReasonSeen(isWaiting);
    if (!isWaiting && !m_shield.isNeeded()) return removeFromParent();
    Scene* scene = Director::instance().runningScene();
    const bool isNewHere = scene && getParent() != scene;
    if (isNewHere) scene->addChild(this);
    if (isWaiting && (isNewHere || !m_spinner->isVisible())) m_spinner->show(chooseText());
    m_spinner->setVisible(isWaiting);
    setAllGlobalZOrder(kGlobalZOrder);
}

std::string WebServerWaitUI::chooseText() const {
    const std::string tips =
        ConfigDataManager::getInstance()->m_commonStringParam.getParamByKey("waitLoadTips");
    if (tips.empty()) return localized(m_uiCount < 1 && !m_waitsForUpdate ? "Connecting..." : "Loading");
    const std::vector<std::string> keys = splitToStringVector(tips, ",");
    return localized(keys[static_cast<std::size_t>(Random::between(0, static_cast<int>(keys.size()) - 1))]);
}

void showWebServerWaitUI(bool show, bool forUI) {
    WebServerWaitUI* ui = WebServerWaitUI::getUI();
    if (show)
        forUI ? ui->showForUI() : ui->showForWeb(kWebDelay);
    else
        forUI ? ui->hideForUI() : ui->hideForWeb();
}

std::uint32_t getNowTick() {
    return static_cast<std::uint32_t>(static_cast<std::int64_t>(now() * 1000));
}

}  // namespace Orvanta
