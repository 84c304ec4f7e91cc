#include "battle/ui/overlay/Marquee.h"

#include "app/loading/LoadingUI.h"
#include "app/start/GameIniter.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/OutlinedLabels.h"
#include "core/layout/ScreenHelpers.h"
#include "engine/director/Director.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Scene.h"
#include "engine/ui/LayoutPanel.h"

namespace Orvanta {
namespace {

constexpr float kZOrder = 1700;
constexpr std::size_t kMostWaiting = 128;
constexpr Size kStripSize{700, 50};
constexpr Size kBannerSize{700, 40};
constexpr float kSpeed = 100;
constexpr float kLeastGap = 150;
constexpr float kLeastDistance = 600;

// The title and the loading screens have a picture of their own there.
bool isOutsideTheGame() {
    const LoadingUI* screen = LoadingUI::m_self;
    return GameIniter::isAtTitle() || (screen && screen->isVisible() && screen->getParent());
}

}  // namespace

Marquee::Marquee() = default;

Marquee::~Marquee() {
    if (m_rollStrip) m_rollStrip->removeFromParent();
}

void Marquee::push(const std::string& text, int priority) {
    if (!m_rollStrip) buildStrip();
    m_rollQueue.push_back({text, priority});
    std::push_heap(m_rollQueue.begin(), m_rollQueue.end());
    if (m_rollQueue.size() <= kMostWaiting) return;
    m_rollQueue.erase(std::min_element(m_rollQueue.begin(), m_rollQueue.end()));
    std::make_heap(m_rollQueue.begin(), m_rollQueue.end());
}

void Marquee::buildStrip() {
    LayoutPanel* strip = LayoutPanel::create();
    strip->setName("rollStrip");
    strip->setClippingEnabled(true);
    strip->setAnchorPoint({0.5f, 0.5f});
    strip->setContentSize(kStripSize);
    strip->setPosition(phoneSize.width / 2, phoneSize.height - 90);
    if (Sprite* banner = Sprite::create("UI/Common/Juneits.png")) {
        const Size size = banner->getContentSize();
        banner->setScale(kBannerSize.width / size.width, kBannerSize.height / size.height);
        banner->setPosition(kBannerSize.width / 2, kBannerSize.height / 2);
        strip->addChild(banner);
    }
    m_rollStrip = strip;
    m_rollLeadLabel = addLabel();
    m_rollNextLabel = addLabel();
}

OrvantaRichLabel* Marquee::addLabel() {
    OrvantaRichLabel* label = createOutlinedRichLabel("", 20, 0);
    label->setAlignmentH(TextAlign::start);
    label->setAnchorPoint({0, 0.5f});
    label->setPosition(kBannerSize.width / 2, kBannerSize.height / 2);
    label->setVisible(false);
    m_rollStrip->addChild(label);
    return label;
}

void Marquee::updateRollText(float dt) {
    if (!m_rollStrip || !followScene()) return;
    startNext(*m_rollLeadLabel, kStripSize.width);
    const float distance = std::max(m_rollLeadLabel->getContentSize().width + kLeastGap, kLeastDistance);
    // A line that comes late begins at the edge, not in the middle of the strip.
    startNext(*m_rollNextLabel, std::max(m_rollLeadLabel->getPositionX() + distance, kStripSize.width));
    scroll(dt);
}

bool Marquee::followScene() {
    Scene* scene = Director::instance().runningScene();
    const bool isAttached = m_rollStrip->getParent();
    const bool isIdle = m_rollQueue.empty() && !m_rollLeadLabel->isVisible();
    if (!scene || isIdle || isOutsideTheGame() || (isAttached && m_rollStrip->getParent() != scene)) {
        if (isAttached) m_rollStrip->removeFromParent();
        return false;
    }
    if (!isAttached) scene->addChild(m_rollStrip);
    return true;
}

void Marquee::startNext(OrvantaRichLabel& label, float x) {
    if (m_rollQueue.empty() || label.isVisible()) return;
    label.setString(m_rollQueue.front().text);
    label.setVisible(true);
    label.setPositionX(x);
    m_rollStrip->setAllGlobalZOrder(kZOrder);
    std::pop_heap(m_rollQueue.begin(), m_rollQueue.end());
    m_rollQueue.pop_back();
}

void Marquee::scroll(float dt) {
    for (Node* label : {m_rollLeadLabel, m_rollNextLabel})
        if (label->isVisible()) label->setPositionX(label->getPositionX() - kSpeed * dt);
    if (m_rollLeadLabel->getPositionX() + m_rollLeadLabel->getContentSize().width >= 0) return;
    m_rollLeadLabel->setVisible(false);
    std::swap(m_rollLeadLabel, m_rollNextLabel);
}

}  // namespace Orvanta
