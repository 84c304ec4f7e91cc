#include "battle/actors/entity/BaseObject.h"

#include <numbers>

#include "battle/actors/drops/dropReward.h"
#include "battle/actors/entity/Surroundings.h"
#include "battle/actors/overhead/TalkBubble.h"
#include "engine/actions/Actions.h"

namespace Orvanta {

void BaseObject::move(const Vec2& delta, float duration) {
    runAction(actions::moveBy(duration, delta));
}

void BaseObject::dropItem(const std::string& rewardId, DropItemEffect effect, bool isCounted) {
    if (getParent()) dropReward(*this, {rewardId, effect, isCounted});
}

void BaseObject::talk(const std::string& text, float dx, float dy, float z, float duration, float scale) {
    Node* parent = getParent();
    if (!parent) return;
    const std::string name = "talkNode" + getName();
    if (Node* former = parent->getChildByName(name)) former->removeFromParent();

    m_talkNode = TalkBubble::create(text, duration, scale);
    if (!m_talkNode) return;
    m_talkNode->setName(name);
    m_talkNode->setPosition(getPositionX() + dx, getPositionY() + dy);
    parent->addChild(m_talkNode);
    m_talkNode->setAllGlobalZOrder(z);
}

void BaseObject::_showHitEffect(const Vec2& position, const Vec2& direction, bool isBig, HitVisualType type) {
    if (!getParent() || (type != HitVisualType::Strike && type != HitVisualType::Thump)) return;
    const char* movement = type == HitVisualType::Strike ? "eff_passive_strike" : "eff_passive_thump";
    Node* flash = showFlash(*getParent(), "eff_passive_strike", movement, getRealEffectZOrder());
    if (!flash) return;
    flash->setScale(isBig ? 1.5f : 1);
    flash->setPosition(position == Vec2() ? getCenter() : position);
    flash->setRotation(direction.angle() * 180 / std::numbers::pi_v<float>);
}

Vec2 BaseObject::getCenter() const {
    const Rect box = getBoundingBox();
    return {box.getMidX(), box.getMidY()};
}

}  // namespace Orvanta
