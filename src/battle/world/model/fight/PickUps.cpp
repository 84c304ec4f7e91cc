#include "battle/world/model/fight/PickUps.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/world/model/BaseWorld.h"
#include "battle/world/render/GameWorldRender.h"
#include "engine/actions/Actions.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/render/Sprite.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

PickUps::PickUps(BaseWorld& world) : m_world(world) {}
PickUps::~PickUps() = default;

void PickUps::add(Sprite* drop) {
    if (!m_dropItems.contains(drop)) m_dropItems.pushBack(drop);
}

void PickUps::remove(Sprite* drop) {
    m_dropItems.eraseObject(drop);
}

void PickUps::_updateDropItemCollision() {
    const EntityObject* player = m_world.getPlayer();
    if (!player->isVisible()) return;
    for (const auto& drop : RefVector(m_dropItems))
        if (drop->isVisible() && drop->getNumberOfRunningActions() == 0 &&
            player->getHitBox().intersectsRect(drop->getBoundingBox()))
            _getDrop(*drop);
}

void PickUps::_getDrop(Sprite& drop) {
    drop.runAction(actions::sequence(
        {actions::scaleTo(0.2f, 1.5f), actions::scaleTo(0.2f, 0.3f), actions::removeSelf()}));
    if (findStageSession()) findStageSession()->getADropItem(drop.getName());

    ParticleSystem* sparks = ParticleSystem::create("UI/FightUI/Particle/Pick.plist");
    sparks->setPosition(drop.getPosition());
    sparks->setScale(2);
    sparks->setRemoveWhenFinished(true);
    sparks->setAllGlobalZOrder(kEntityZOrder + 1);
    m_world.getRender()->addToLayer(kRoadLayer, sparks);
    remove(&drop);
}

}  // namespace Orvanta
