#include "battle/actors/entity/BaseObject.h"

#include "battle/actors/drops/dropReward.h"
#include "battle/actors/hits/hitFlash.h"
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
    if (!getParent()) return;
    if (Node* flash = showHitFlash(*getParent(), type, direction, isBig, getRealEffectZOrder()))
        flash->setPosition(position == Vec2() ? getCenter() : position);
}

Vec2 BaseObject::getCenter() const {
    const Rect box = getBoundingBox();
    return {box.getMidX(), box.getMidY()};
}

}  // namespace Orvanta
