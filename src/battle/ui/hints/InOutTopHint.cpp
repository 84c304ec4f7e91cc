#include "battle/ui/hints/InOutTopHint.h"

#include "battle/ui/ScreenPieces.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/world/scene/GameFrame.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"
#include "engine/render/Sprite.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

bool mustStay() {
    const GameFrame* battle = GameFrame::s_pCurFrame;
    const OperateLayer* controls = battle ? battle->getOperateLayer() : nullptr;
    return controls && (controls->isAssistInField() || controls->isInCriticalTime());
}

}  // namespace

bool InOutTopHint::init() {
    m_sprite = createSprite("UI/FightUI/enterance.png");
    m_sprite->setName("enterance");
    addChild(m_sprite);
    setVisible(false);
    setAnchorPoint({0, 0});
    TouchListener* listener = TouchListener::create(this);
    listener->setSwallowTouches(true);
    events().addListener(listener, this);
    return true;
}

bool InOutTopHint::onTouchBegan(Touch* touch, Event*) {
    StageGlobalInfoManager* session = findStageSession();
    if (!isVisible() || !isTouchOn(*m_sprite, touch) || mustStay() || !session) return false;
    const RefPtr<InOutTopHint> held(this);
    session->changeToWorld(getMapId(), m_HeroPosX, nullptr, false);
    setVisible(false);
    if (m_Hint) {
        m_Hint->setCascadeColorEnabled(true);
        m_Hint->setColor(Color3B(50, 50, 50));
    }
    return true;
}

}  // namespace Orvanta
