#include "battle/world/guide/GuideOverlay.h"

#include <numbers>

#include "battle/world/drama/DramaManager.h"
#include "core/audio/AudioManager.h"
#include "core/base/CallLater.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "engine/render/ClippingNode.h"
#include "engine/render/DrawNode.h"
#include "engine/render/Sprite.h"
#include "engine/scene/ColorLayer.h"

namespace Orvanta {

namespace {

constexpr float kIdleZ = -2000;
constexpr float kFingerZ = 2001;
constexpr float kClickHereZ = 4000;
constexpr int kDarkOpacity = 150;

}  // namespace

GuideOverlay::GuideOverlay(Node& host, EventDispatcher& dispatcher)
    : m_host(host),
      m_clipNode(ClippingNode::create()),
      m_clipStencil(DrawNode::create()),
      m_layerBlack(ColorLayer::create({0, 0, 0, 0})),
      m_listener(TouchListener::create()) {
    m_clipNode->setInverted(true);
    m_clipNode->setStencil(m_clipStencil);
    m_clipNode->addChild(m_layerBlack);
    host.addChild(m_clipNode);
    m_clipNode->setAllGlobalZOrder(kIdleZ);

    m_listener->setSwallowTouches(true);
    m_listener->onTouchBegan = [this](Touch*, Event*) { return onTouchBegan(); };
    dispatcher.addListener(m_listener, m_layerBlack.get());
}

GuideOverlay::~GuideOverlay() {
    Node::scheduler().unscheduleAll(this);
    // Its scene has been left: nobody could end the step any more.
    if (m_isShowingGuide) endCommand();
    Node::events().removeListener(m_listener);
    m_clipNode->removeFromParent();
}

void GuideOverlay::disableLayerBlack() {
    m_isLayerBlackEnabled = false;
    m_layerBlack->stopAllActions();
    m_layerBlack->setOpacity(0);
}

void GuideOverlay::cutHole(const Vec2& centre, float radius) {
    std::array<Vec2, 200> points;
    const float step = std::numbers::pi_v<float> / 100;
    for (std::size_t i = 0; i < points.size(); ++i)
        points[i] = Vec2(std::cos(i * step), std::sin(i * step)) * radius;
    const Color4F red{1, 0, 0, 1};
    m_clipStencil->clear();
    m_clipStencil->drawPolygon(points.data(), points.size(), red, 0, red);
    m_clipStencil->setPosition(centre);
}

std::shared_ptr<GuideOverlay::Step> GuideOverlay::begin(const std::string& sound, float fadeSeconds) {
    AudioManager* audio = AudioManager::getInstance();
    if (m_guideSoundId != -1) audio->stopSoundByID(m_guideSoundId);
    m_guideSoundId = sound.empty() ? -1 : audio->playSoundEffectOnce(sound, false);

    fadeLayer(fadeSeconds, kDarkOpacity);
    m_clipNode->setAllGlobalZOrder(kPieceZ);
    m_isShowingGuide = true;
    const auto step = std::make_shared<Step>();
    step->fadeSeconds = fadeSeconds;
    return step;
}

void GuideOverlay::addPiece(Step& step, Node* piece, const Vec2& position, float globalZOrder) {
    if (!piece) return;
    piece->setPosition(position);
    getHost()->addChild(piece);
    piece->setAllGlobalZOrder(globalZOrder);
    step.pieces.emplace_back(piece);
}

void GuideOverlay::pointAt(Step& step, const Vec2& position, int direction) {
    constexpr std::array kTips{Vec2(0, -60), Vec2(-60, 0), Vec2(0, 60), Vec2(60, 0)};
    Node* pointer = Node::create();
    Sprite* finger = Sprite::create();
    finger->setPicture("UI/GuideUI/Xinshouyindao.png");
    pointer->addChild(finger);
    addPiece(step, pointer, position, kFingerZ);
    if (direction < 0 || direction >= std::ssize(kTips)) return;

    finger->setRotation(90.0f * direction);
    const Vec2 bob = direction % 2 == 0 ? Vec2(0, 20) : Vec2(20, 0);
    finger->runAction(actions::repeatForever(
        actions::sequence({actions::moveBy(0.3f, bob), actions::moveBy(0.3f, bob * -1)})));
    m_fingerTipPos = position + kTips[direction];
    m_autoTap.start(Director::instance().worldToUI(getHost()->convertToWorldSpace(*m_fingerTipPos)));
}

void GuideOverlay::giveUpInVain(const std::shared_ptr<Step>& step, const std::function<void()>& finish) {
    constexpr float kInterval = 0.2f;
    constexpr float kPatience = 1.5f;
    const auto look = [this, step, finish](float seconds) {
        const Node* host = getHost();
        step->secondsOffStage = host && host->isRunning() ? 0 : step->secondsOffStage + seconds;
        const bool isInVain = step->target && step->target->isInVain(seconds);
        if (!isInVain && step->secondsOffStage <= kPatience) return;
        DramaManager::getGlobalDramaManager()->m_isStepLeftOut = true;
        finish();
    };
    Node::scheduler().schedule(look, this, kInterval, "GuideOverlay::giveUpInVain");
}

void GuideOverlay::closeByTapAfter(float seconds, const std::shared_ptr<Step>& step) {
    giveUpInVain(step, [this, step] { finish(*step); });
    runAfter(*m_clipNode, seconds, [this, step] { closeByTap(step); });
}

void GuideOverlay::closeByTap(const std::shared_ptr<Step>& step) {
    constexpr Vec2 kAnywhere{800, 600};
    m_tapAction = [this, step] { finish(*step); };
    giveUpInVain(step, m_tapAction);
    m_autoTap.start(kAnywhere);
}

void GuideOverlay::finish(Step& step) {
    if (std::exchange(step.isFinished, true)) return;
    for (const RefPtr<Node>& piece : std::exchange(step.pieces, {})) piece->removeFromParent();
    step.target.reset();
    m_clipNode->stopAllActions();
    m_clipNode->setAllGlobalZOrder(kIdleZ);
    fadeLayer(step.fadeSeconds, 0);
    m_isShowingGuide = false;
    m_fingerTipPos.reset();
    m_tapAction = nullptr;
    m_autoTap.stop();
    Node::scheduler().unscheduleAll(this);
    endCommand();
}

void GuideOverlay::endCommand() {
    DramaManager* dramas = DramaManager::getGlobalDramaManager();
    dramas->setStartUnlockAllTouch(true);
    if (dramas->isDramaPlaying()) dramas->onUserPress();
}

bool GuideOverlay::onTouchBegan() {
    if (!m_isShowingGuide) return false;
    if (m_tapAction) {
        DramaManager::getGlobalDramaManager()->setStartUnlockAllTouch(true);
        std::exchange(m_tapAction, nullptr)();
        return true;
    }
    if (m_fingerTipPos) showClickHere();
    log("#######guide DEBUG#########GuideLayer swallow touch#######");
    return true;
}

void GuideOverlay::fadeLayer(float seconds, int opacity) {
    if (!m_isLayerBlackEnabled) return;
    m_layerBlack->stopAllActions();
    m_layerBlack->runAction(actions::fadeTo(seconds, opacity));
}

void GuideOverlay::showClickHere() {
    if (!m_clickHereArmature) {
        m_clickHereArmature = Armature::create("Clickhere");
        if (!m_clickHereArmature) return;
        getHost()->addChild(m_clickHereArmature);
    }
    if (m_clickHereArmature->getAnimation()->isPlaying()) return;
    m_clickHereArmature->setPosition(*m_fingerTipPos);
    m_clickHereArmature->getAnimation()->playWithIndex(0);
    m_clickHereArmature->setAllGlobalZOrder(kClickHereZ);
    AudioManager::getInstance()->playSoundEffectOnce("brightcircle", true);
}

}  // namespace Orvanta
