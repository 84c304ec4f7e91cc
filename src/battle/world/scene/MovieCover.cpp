#include "battle/world/scene/MovieCover.h"

#include "battle/ui/controls/OperateLayer.h"
#include "battle/ui/hints/TipsContainer.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/scene/BattleScreen.h"
#include "battle/world/scene/GameFrame.h"
#include "core/layout/ScreenHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/director/Director.h"
#include "engine/scene/ColorLayer.h"
#include "engine/ui/Button.h"

namespace Orvanta {

namespace {

constexpr float kBarHeight = 80;
constexpr float kWayOut = 100;
constexpr const char* kSkipButton = "dramaSkipBtn";

}  // namespace

void MovieCover::add(float seconds) {
    if (OperateLayer* controls = m_frame.getOperateLayer()) {
        controls->setVisible(false);
        m_frame.getTipsContainer()->setVisible(DramaManager::getGlobalDramaManager()->m_isInGuideUseItem);
    }
    if (m_layer) m_layer->removeFromParent();
    m_layer = Layer::create();
    addAt(m_frame, m_layer, {}, kCoverZ);
    m_top = addBar(Director::instance().getWinSize().height, -kBarHeight, seconds);
    m_bottom = addBar(-kBarHeight, kBarHeight, seconds);
}

Node* MovieCover::addBar(float y, float way, float seconds) {
    Node* bar = ColorLayer::create({0, 0, 0, 255}, {Director::instance().getWinSize().width, kBarHeight});
    addAt(*m_layer, bar, {0, y}, kCoverZ);
    bar->runAction(actions::moveBy(seconds, {0, way}));
    return bar;
}

void MovieCover::remove(float seconds) {
    m_frame.stopActionByTag(kLateCoverTag);
    if (!m_layer) return;
    m_top->runAction(actions::moveBy(seconds, {0, kWayOut}));
    m_bottom->runAction(actions::moveBy(seconds, {0, -kWayOut}));
    m_layer->runAction(actions::sequence(
        {actions::delay(seconds), actions::call([this] { restoreControls(); }), actions::removeSelf()}));
    m_layer = m_top = m_bottom = nullptr;
}

void MovieCover::restoreControls() {
    OperateLayer* controls = m_frame.getOperateLayer();
    // The next drama's bars may have come meanwhile.
    if (!controls || m_layer) return;
    controls->setVisible(!m_frame.getIsPreEnd() && !m_frame.getIsPlayStageSuccScript());
    m_frame.getTipsContainer()->setVisible(!m_frame.getIsPreEnd());
}

void MovieCover::addSkipButton() {
    removeSkipButton();
    Button* button = Button::create("UI/Common/UI_Tiaoguo.png");
    button->setName(kSkipButton);
    button->addClickEventListener([this](auto*) {
        if (m_skipLock.Lock(1000)) DramaManager::getGlobalDramaManager()->skipCurDrama();
    });
    // Above the bars and the darkness, also when these come later.
    m_frame.addChild(button, 1);
    button->setPosition(phoneSize.width - 100, phoneSize.height - 40);
    button->setAllGlobalZOrder(kCoverZ);
}

void MovieCover::removeSkipButton() {
    m_frame.removeChildByName(kSkipButton);
}

}  // namespace Orvanta
