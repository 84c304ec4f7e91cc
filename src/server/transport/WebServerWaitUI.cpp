#include "server/transport/WebServerWaitUI.h"

#include <typeindex>

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/text/TextHelpers.h"
#include "core/windows/ModuleUI.h"
#include "core/windows/StateEnableModuleUI.h"
#include "engine/actions/Actions.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Scene.h"

namespace Orvanta {
namespace {

constexpr float kGlobalZOrder = 12000;
constexpr int kRotationTag = 99645;
constexpr float kTickSeconds = 0.1f;
constexpr float kWebDelay = 1;
constexpr float kUIDelay = 0.65f;
// The longest that the login waits by itself.
constexpr float kLongestIdleWait = 30;
// Between a reply and what the window makes of it.
constexpr float kLongestUnseen = 0.5f;
constexpr const char* kTimer = "WebServerWaitUI::update";

WebServerWaitUI* s_ui = nullptr;

std::type_index placeInFront() {
    const Node* front = ModuleUI::s_parentLayer;
    if (!ModuleUI::s_waitingStack.empty()) front = ModuleUI::s_waitingStack.back();
    return front ? typeid(*front) : typeid(void);
}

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
    m_spinner = Sprite::create("UI/Juflower.png");
    m_text = TTFLabelHelper::create("", 28, TextAlign::center, 0);
    m_text->enableOutline(Color4B(0, 0, 0), 2);
    m_text->setPosition(0, -90);
    if (m_spinner) addChild(m_spinner);
    addChild(m_text);

    TouchListener* listener = TouchListener::create();
    listener->setSwallowTouches(true);
    listener->onTouchBegan = [this](Touch* touch, Event*) {
        if (m_postponesTaps && !m_text->isVisible()) postpone(touch);
        return true;
    };
    // The phone has fallen asleep: nobody means that tap any more.
    listener->onTouchCancelled = [this](Touch*, Event*) { m_postponedTap = nullptr; };
    events().addListener(listener, this);

    const Size screen = Director::instance().getWinSize();
    setPosition(screen.width / 2, screen.height / 2);
    setAllGlobalZOrder(kGlobalZOrder);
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
    m_holdsTaps = isHolding;
    _checkShow();
}

void WebServerWaitUI::postponeTaps(bool isPostponing) {
    if (std::exchange(m_postponesTaps, isPostponing) == isPostponing) return;
    _checkShow();
    if (const auto tap = std::exchange(m_postponedTap, nullptr)) tap();
}

// What it was meant for may have gone meanwhile. A finger that is still down goes on from there.
void WebServerWaitUI::postpone(Touch* touch) {
    m_postponedTap = [place = placeInFront(), touch = RefPtr(touch)] {
        if (placeInFront() != place) return;
        const auto queue = [&](TouchPhase phase, const Vec2& point) {
            events().queueTouch(touch->getId(), phase, Director::instance().worldToUI(point));
        };
        queue(TouchPhase::began, touch->getStartLocation());
        if (!touch->isDown()) queue(TouchPhase::ended, touch->getLocation());
    };
}

void WebServerWaitUI::setWaitsForUpdate(bool isWaiting) {
    m_waitsForUpdate = isWaiting;
    _checkShow();
}

void WebServerWaitUI::tick(float seconds) {
    endForgottenWaits(seconds);
    closeUnseenWindows(seconds);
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

// Some windows show themselves with their reply. When that has failed, also before they opened, nobody could
// see or close them.
void WebServerWaitUI::closeUnseenWindows(float seconds) {
    const auto isUnseen = [](const auto& window) { return !window->isVisible(); };
    const auto window = std::ranges::find_if(ModuleUI::s_waitingStack, isUnseen);
    const bool isForgotten = getRequestCount() == 0 && window != ModuleUI::s_waitingStack.end();
    m_unseenSeconds = isForgotten ? m_unseenSeconds + seconds : 0;
    if (m_unseenSeconds > kLongestUnseen) RefPtr(*window)->closeWindowAtOnce();
}

void WebServerWaitUI::_checkShow() {
    const bool isWaiting = (m_webCount > 0 && m_webDelay <= 0) || m_uiCount > 0 || m_waitsForUpdate;
    if (!isWaiting && !m_holdsTaps && !m_postponesTaps) return removeFromParent();
    Scene* scene = Director::instance().runningScene();
    const bool isNewHere = scene && getParent() != scene;
    if (isNewHere) scene->addChild(this);
    if (isWaiting && (isNewHere || !m_text->isVisible())) showSpinner();
    if (m_spinner) m_spinner->setVisible(isWaiting);
    m_text->setVisible(isWaiting);
}

void WebServerWaitUI::showSpinner() {
    if (m_spinner && !m_spinner->getActionByTag(kRotationTag)) {
        Action* rotation = actions::repeatForever(actions::rotateBy(2, 360));
        rotation->setTag(kRotationTag);
        m_spinner->runAction(rotation);
    }
    m_text->setString(chooseText());
    m_text->setAllGlobalZOrder(kGlobalZOrder);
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
