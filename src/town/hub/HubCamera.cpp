#include "town/hub/HubCamera.h"

#include "battle/world/model/GameUIWorld.h"
#include "battle/world/render/GameWorldRender.h"
#include "core/layout/ScreenHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"
#include "town/hub/UIWorldScene.h"

namespace Orvanta {
namespace {

constexpr float kScrollSeconds = 0.2f;

}  // namespace

HubCamera::HubCamera(UIWorldScene& hub) : m_hub(hub) {
    TouchListener* listener = TouchListener::create();
    listener->onTouchBegan = [this](Touch*, Event*) { return hasWorld(); };
    listener->onTouchMoved = [this](Touch* touch, Event*) { drag(touch->getDelta().x); };
    listener->onTouchEnded = [this](Touch* touch, Event*) { finishTouch(touch->getLocation().x); };
    Node::events().addListener(listener, hub.getWorldLayer());
}

bool HubCamera::hasWorld() const {
    return m_hub.getWorld() && !m_hub.getWorld()->getIsLoading();
}

float HubCamera::limit(float dx) const {
    const GameUIWorld& world = *m_hub.getWorld();
    const GameWorldRender& render = *world.getRender();
    if (dx > 0) return render.getPositionX() + dx < 0 ? dx : 0;
    const Vec2 farEnd(static_cast<float>(world.getWorldLengtha()), 0);
    const float room = render.convertWorldPosToParentPos({phoneSize.width, phoneSize.height}).x -
                       render.convertNodePosToParentPos(farEnd).x;
    return std::max(dx, std::min(room, 0.0f));
}

void HubCamera::drag(float dx) {
    if (!m_hub.isWorldInputEnabled()) return;
    Node& render = *m_hub.getWorld()->getRender();
    render.setPositionX(render.getPositionX() + limit(dx));
    m_isMoving = true;
}

void HubCamera::finishTouch(float x) {
    if (!m_hub.isWorldInputEnabled()) return;
    const auto arrive = [this] {
        m_isMoving = false;
        m_hub._updatePlayerPos();
    };
    if (m_isMoving) return arrive();
    Node& render = *m_hub.getWorld()->getRender();
    const Vec2 target = render.getPosition() + Vec2(limit(phoneSize.width / 2 - x), 0);
    render.runAction(actions::sequence({actions::moveTo(kScrollSeconds, target), actions::call(arrive)}));
    m_isMoving = true;
}

}  // namespace Orvanta
