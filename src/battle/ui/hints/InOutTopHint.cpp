#include "battle/ui/hints/InOutTopHint.h"

#include "battle/world/model/fight/DoorPassage.h"
#include "battle/world/scene/GameFrame.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/TouchHelpers.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"
#include "engine/render/Sprite.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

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
    const GameWorld* world = GameFrame::currentWorld();
    if (!isVisible() || !isTouchOn(*m_sprite, touch) || !world || !DoorPassage::mayLeave(*world))
        return false;
    const RefPtr<InOutTopHint> held(this);
    stageSession().changeToWorld(getMapId(), m_HeroPosX, nullptr, false);
    setVisible(false);
    if (m_Hint) {
        m_Hint->setCascadeColorEnabled(true);
        m_Hint->setColor(Color3B(50, 50, 50));
    }
    return true;
}

}  // namespace Orvanta
