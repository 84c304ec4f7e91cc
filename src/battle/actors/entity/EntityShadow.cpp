#include "battle/actors/entity/EntityShadow.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/entity/Surroundings.h"
#include "battle/actors/motion/EntityMotion.h"
#include "battle/world/render/BattleArmatures.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"

namespace Orvanta {

void EntityShadow::build() {
    m_shadowNode = Node::create();
    m_shadowNode->setCascadeOpacityEnabled(true);
    m_entity.addChild(m_shadowNode);
    if (m_entity.getMainRender()->getMainBone()) m_shadowSprite = Sprite::create("Object/LAND.png");
    if (m_shadowSprite) m_shadowNode->addChild(m_shadowSprite);
}

void EntityShadow::fitWidth() {
    constexpr float kLeastScale = 0.3f;
    if (!m_shadowSprite) return;
    m_shadowOriScale =
        std::max(m_entity.getCollisionWidth() / m_shadowSprite->getContentSize().width, kLeastScale);
    m_shadowSprite->setScale(m_shadowOriScale);
}

void EntityShadow::changeToHalo(bool isGreen) {
    Armature* halo = createBattleArmature("Object/Guangquan.csb", "Guangquan");
    if (!halo) return;
    m_shadowNode->removeAllChildren();
    m_shadowSprite = nullptr;
    m_shadowNode->addChild(halo);
    halo->getAnimation()->play(isGreen ? "Green" : "Red", -1, 1);
    halo->setAllGlobalZOrder(m_shadowNode->getGlobalZOrder());
}

void EntityShadow::fadeOut(float seconds) {
    m_shadowNode->runAction(actions::fadeOut(seconds));
}

void EntityShadow::update() {
    const EntArmature& render = *m_entity.getMainRender();
    if (m_entity.getIsDie() || !render.getMainBone() || !worldOf(m_entity) || m_entity.getScaleY() == 0)
        return;
    const float aboveGround =
        m_entity.getPositionY() - m_entity.motion().getGroundY(m_entity.getMainBonePosX());
    m_shadowNode->setPosition(render.getMainBonePosition().x, -aboveGround / m_entity.getScaleY());
    if (m_shadowSprite) showHeight(aboveGround + m_entity.getCurArmtureDiffY());
}

void EntityShadow::showHeight(float height) {
    const float nearness = height > 0 ? 1 - height / screenSize().height : 1;
    if (nearness <= 0) return;
    m_shadowSprite->setScale(m_shadowOriScale / nearness);
    m_shadowSprite->setOpacity(static_cast<int>(nearness * 255));
}

}  // namespace Orvanta
