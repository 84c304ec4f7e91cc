#include "battle/actors/hits/damageNumbers.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/entity/Surroundings.h"
#include "battle/actors/visuals/ArmatureCache.h"
#include "battle/world/render/GameWorldRender.h"
#include "battle/world/render/SceneLayerLocalZOrder.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"

namespace Orvanta {
namespace {

using namespace actions;

struct Pool {
    Label* (ArmatureCache::*get)();
    void (ArmatureCache::*putBack)(Label*);
};

constexpr Pool kDamage{&ArmatureCache::getDamageValue, &ArmatureCache::putBackDamageValue};
constexpr Pool kPlayerDamage{&ArmatureCache::getPlayerDamageValue, &ArmatureCache::putBackPlayerDamageValue};
constexpr Pool kRecovery{&ArmatureCache::getRecoverValue, &ArmatureCache::putBackRecoverValue};

// Borrows its label from a pool, until it leaves the world in whatever way.
class FlyingNumber : public Node {
public:
    FlyingNumber(const Pool& pool, int value)
        : m_pool(pool), m_label((ArmatureCache::getInstance()->*pool.get)()) {
        m_label->setString(std::to_string(std::llabs(value)));
        m_label->setAnchorPoint({0.5f, 0});
        addChild(m_label, 2);
    }

    void rise() {
        setScale(0.3f);
        runAction(sequence({scaleTo(0.16f, 1), delay(0.36f), moveBy(0.28f, {0, 46.25f}), removeSelf()}));
        m_label->runAction(sequence({delay(0.52f), fadeOut(0.28f)}));
    }

    void leap() {
        const float dx = drawUnit() * 160 - 80;
        const float height = drawUnit() * 70 + 80;
        setScale(0.1f);
        runAction(sequence({scaleTo(0.03f, 1, 1), scaleTo(0.02f, 0.7f, 1), scaleTo(0.01f, 1, 1),
                            jumpBy(0.8f, {dx, 0}, height, 1), removeSelf()}));
        if (Sprite* splash = Sprite::create("UI/FightUI/CriBg.png")) {
            splash->setPosition(5, 10);
            addChild(splash, 1);
        }
        for (const auto& part : getChildren()) part->runAction(sequence({delay(0.46f), fadeOut(0.1f)}));
    }

    void cleanup() override {
        // A reset of the pool may have taken it back, and lent it to another.
        if (m_label->getParent() == this) (ArmatureCache::getInstance()->*m_pool.putBack)(m_label);
        Node::cleanup();
    }

private:
    const Pool& m_pool;
    RefPtr<Label> m_label;
};

}  // namespace

void showDamageNumber(EntityObject& entity, int value, DamageNumberKind kind, const Vec2& position) {
    const bool isRecovery = kind == DamageNumberKind::recovery;
    GameWorldRender* world = worldRenderOf(entity);
    if (!world || (isRecovery && value == 0)) return;
    const Pool& pool = isRecovery ? kRecovery : entity.getIsPlayer() ? kPlayerDamage : kDamage;
    FlyingNumber* number = autoreleased(new FlyingNumber(pool, value));

    const EntArmature& render = *entity.getMainRender();
    const Vec2 base = render.getMainBone()
                          ? entity.getNodeToParentTransform().apply(render.getMainBonePosition())
                          : position;
    number->setPosition(base.x, base.y + entity.getHitBox().size.height * 0.7f);
    if (kind == DamageNumberKind::critical) {
        number->leap();
        entity.showSpecialDamageArm(SpecialDamageType::Critical);
    } else {
        number->rise();
    }
    world->addToLayerByZOrder(kRoadLayer, number, entity.getRealEffectZOrder());
    number->setAllGlobalZOrder(entity.getRealEffectZOrder());
}

}  // namespace Orvanta
