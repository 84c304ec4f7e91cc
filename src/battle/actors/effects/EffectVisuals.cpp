#include "battle/actors/effects/EffectVisuals.h"

#include "battle/actors/entity/EntityObject.h"
#include "engine/armature/ArmatureDataManager.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/render/Sprite.h"

namespace Orvanta {
namespace {

constexpr float kAboveFightersZOrder = 390;
constexpr int kBehindBody = -100;
constexpr float kHeadGap = 20;

Armature* playArmature(const std::string& name, int loop = -1) {
    ArmatureDataManager::instance().addFile("UI/buff/" + name + ".csb");
    Armature* armature = Armature::create(name);
    if (armature) armature->getAnimation()->playWithIndex(0, -1, loop);
    return armature;
}

ParticleSystem* createParticles(const std::string& file, ParticleSystem::PositionType type) {
    ParticleSystem* particles = ParticleSystem::create(file);
    particles->setPositionType(type);
    return particles;
}

void putOn(EntityObject& entity, Node& node, const Vec2& position, int localZOrder) {
    node.setPosition(position);
    entity.addChild(&node, localZOrder);
    node.setAllGlobalZOrder(entity.getGlobalZOrder());
}

void putAboveAll(EntityObject& entity, Node& node, const Vec2& position) {
    putOn(entity, node, position, 0);
    node.setAllGlobalZOrder(kAboveFightersZOrder);
}

float scaleToCover(const Size& size, const EntityObject& entity) {
    const auto atLeastTen = [](float length) { return std::max(10.0f, std::trunc(length)); };
    return size.height <= size.width ? entity.getCollisionWidth() / atLeastTen(size.width) + 0.1f
                                     : entity.getCollisionHeight() / atLeastTen(size.height) + 0.5f;
}

void takeOff(auto& node) {
    if (node) node->removeFromParent();
    node = nullptr;
}

}  // namespace

EffectVisuals::EffectVisuals() = default;

EffectVisuals::~EffectVisuals() = default;

void EffectVisuals::showLook(EntityObject& entity) {
    showBody(entity);
    showHead(entity);
}

void EffectVisuals::showBody(EntityObject& entity) {
    if (!look.bodyParticle.empty()) {
        m_bodyParticle = createParticles(look.bodyParticle, ParticleSystem::PositionType::grouped);
        m_bodyParticle->setScale(entity.getCollisionHeight() / 100);
        return putOn(entity, *m_bodyParticle, {0, 40}, kBehindBody);
    }
    if (!look.bodyArmature.empty()) m_bodyArmature = playArmature(look.bodyArmature);
    if (!m_bodyArmature) return;
    m_bodyArmature->setScale(scaleToCover(m_bodyArmature->getBoundingBox().size, entity));
    putOn(entity, *m_bodyArmature, {}, look.bodyArmatureZOrder);
}

void EffectVisuals::showHead(EntityObject& entity) {
    Vec2 position(0, entity.getCollisionHeight() + kHeadGap);
    Node* head = nullptr;
    if (!look.headSprite.empty()) {
        head = m_headSprite = Sprite::create(look.headSprite);
    } else if (!look.headArmature.empty()) {
        head = m_headArmature = playArmature(look.headArmature);
        position += look.offset;
    }
    if (!head) return;
    head->setAnchorPoint({0.5f, 0});
    putOn(entity, *head, position, kBehindBody);
}

void EffectVisuals::addAura(EntityObject& entity, const std::string& file, float heightShare) {
    m_extras.push_back(createParticles(file, ParticleSystem::PositionType::relative));
    putAboveAll(entity, *m_extras.back(), entity.getPositionOnAr(0, heightShare));
}

ParticleSystem* EffectVisuals::addAtFeet(EntityObject& entity, const std::string& file, int localZOrder) {
    ParticleSystem* particles = createParticles(file, ParticleSystem::PositionType::grouped);
    m_extras.push_back(particles);
    putOn(entity, *particles, {}, localZOrder);
    return particles;
}

void EffectVisuals::addShell(EntityObject& entity, const std::string& file) {
    m_headSprite = Sprite::create(file);
    if (!m_headSprite) return;
    m_headSprite->setAnchorPoint({0.5f, 0.1f});
    putOn(entity, *m_headSprite, {}, 0);
}

void EffectVisuals::addOverHead(EntityObject& entity, const std::string& armatureName) {
    Armature* armature = playArmature(armatureName, 1);
    if (!armature) return;
    m_extras.push_back(armature);
    putAboveAll(entity, *armature, entity.getPositionOnAr(0, 1) + Vec2(0, kHeadGap));
}

void EffectVisuals::remove() {
    takeOff(m_headSprite);
    takeOff(m_headArmature);
    takeOff(m_bodyParticle);
    takeOff(m_bodyArmature);
    for (RefPtr<Node>& extra : m_extras) takeOff(extra);
    m_extras.clear();
}

void EffectVisuals::showLine(EntityObject& entity, const std::string& file) {
    if (!m_lineParticle) m_lineParticle = createParticles(file, ParticleSystem::PositionType::grouped);
    putAboveAll(entity, *m_lineParticle, {});
}

void EffectVisuals::removeLine() {
    if (m_lineParticle) m_lineParticle->removeFromParent();
}

void EffectVisuals::setVisible(bool visible) {
    for (Node* node :
         std::initializer_list<Node*>{m_headSprite, m_headArmature, m_bodyParticle, m_bodyArmature})
        if (node) node->setVisible(visible);
}

void EffectVisuals::follow(const EntityObject& entity) {
    if (!entity.getMainRender()->getMainBone()) return;
    const float x = entity.getShadowNode()->getPositionX(), side = signOf(entity.getCurFaceDir());
    for (Node* node : {m_headArmature.get(), m_bodyParticle.get(), m_bodyArmature.get()}) {
        if (!node) continue;
        node->setPositionX(x);
        node->setScaleX(side * std::abs(node->getScaleX()));
    }
    if (m_bodyArmature)
        m_bodyArmature->setPosition(entity.getMainRender()->getMainBonePosition() -
                                    Vec2(0, entity.getHitBox().size.height / 2));
    if (!m_headSprite) return;
    m_headSprite->setPositionX(x);
    m_headSprite->setFlippedX(side < 0);
}

}  // namespace Orvanta
