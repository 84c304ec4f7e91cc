/*
 * Reacts to the pause button: it checks that the battle may be paused, holds its logic and brings
 * up the pause window. The window is made at the first press and added to the controls layer;
 * later presses show the same one again. If a guide is waiting for this press, the positions of
 * the window's parts are handed to it as well.
 */
#include "battle/ui/pause/PauseButton.h"

#include "app/platform/analytics/umengadapter.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/ui/controls/ControlsLayout.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/ui/pause/PauseLayer.h"
#include "battle/world/scene/GameFrame.h"
#include "core/base/Logging.h"
#include "core/layout/ChildBinder.h"
#include "engine/ui/Widget.h"
#include "record/StringDefine.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

PauseButton::PauseButton(OperateLayer& layer, const ControlsLayout& layout) : m_layer(layer) {
    auto* button = layout.find<Widget>("OperateNode/PauseBtn");
    // Answers when the finger goes down and doesn't wait for its release. The listener keeps this
    // object's address, so the object must stay in place as long as the button can be touched.
    button->addTouchEventListener([this](Ref*, Widget::TouchEventType type) {
        if (type == Widget::TouchEventType::began) onPauseBtnClick();
    });
    m_button = button;
    // Comes after m_button is set, as setVisible works through it.
    setVisible(currentMode().hasPause);
    layer.registerNodeToGuideMap(button, "guide_pause", "PauseBtn");
}

// A press does nothing without a living fighter or while either switch of the layer is off.
void PauseButton::onPauseBtnClick() {
    const EntityObject* fighter = m_layer.getCurOperateObj();
    if (!fighter || fighter->getIsDie() || !m_layer.getEnablePauseBtnClick() ||
        !m_layer.getEnableAllBtnClick())
        return;
    // The window is made before the battle is held. If its layout can't be loaded, the battle
    // simply runs on, where the other order would leave it paused with no way to resume.
    if (!GameFrame::s_pCurFrame || (!m_pauseLayer && !createWindow())) return;
    GameFrame::s_pCurFrame->pauseOnLogic();
    m_pauseLayer->setVisible(true);
    m_pauseLayer->showWithAni();
    if (m_layer.m_guideFinishCallback) pointGuideAtWindow();
    LogBehavior("Game Pause");
}

// m_pauseLayer is set even on failure, but then to null, so the next press tries again.
bool PauseButton::createWindow() {
    const bool isSimple = isUseSimplePauseUI();
    m_pauseLayer = PauseLayer::create(isSimple ? PauseLayer::Form::simple : PauseLayer::Form::full);
    if (!m_pauseLayer) return false;
    if (!isSimple) umengadapter::pushPage(StringDefine::FIGHT_PAUSE_UI);
    m_layer.addChild(m_pauseLayer, 1, "pauseLayer");
    m_pauseLayer->attachToGuideParent(&m_layer);
    return true;
}

void PauseButton::pointGuideAtWindow() {
    const Node& root = *ChildBinder(m_pauseLayer).g<Node*>("rootLayer");
    // These are the button names of the full window. The simple one binds its buttons under other
    // names, so a button not found is passed over.
    for (const auto& [guide, name] :
         {std::pair{"guide_pause1", "Button_resume"}, {"guide_pause2", "Button_exit"}})
        if (const Node* button = root.getChildByName(name))
            m_layer.registerNodePosToGuideMap(button->getPosition(), guide, name);
    m_layer.registerNodePosToGuideMap(root.getPosition(), "guide_pause3", "MapView");
    m_layer.finishGuideStep();
}

}  // namespace Orvanta
