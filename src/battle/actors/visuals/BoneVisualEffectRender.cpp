/*
 * Wraps the display of an effect in a bone that bears the effect's name. The constructor prepares
 * that bone and clears the name in the armature, but only showEffect() hangs it on the parent
 * bone. From then on update() lets it appear and vanish with a carrier bone, until
 * removeFromParent() cuts the tie to the armature.
 */
#include "battle/actors/visuals/BoneVisualEffectRender.h"

#include "battle/actors/looks/BonePlaces.h"
#include "engine/armature/Armature.h"
#include "engine/armature/Bone.h"
#include "engine/armature/Skin.h"
#include "engine/particles/ParticleSystem3D.h"

namespace Orvanta {

BoneVisualEffectRender::BoneVisualEffectRender(const VisualEffectPosDesc& posDesc, Armature& armature,
                                               const std::string& parentBoneName)
    : VisualEffectRender(posDesc, Pictures::skins),
      m_bone(Bone::create(posDesc.Name)),
      m_parentArmature(&armature),
      m_parentBoneName(parentBoneName) {
    if (Armature* shown = getArmature()) shown->getAnimation()->play(m_srcDesc->action);
    placeDisplay();
    m_bone->addDisplay(m_display, 0);
    m_bone->changeDisplayByIndex(0, true);
    // The new bone isn't in the armature yet, so the name can only find an earlier copy. Done
    // after showEffect(), this would take out the new one.
    armature.removeBone(armature.getBone(posDesc.Name));
}

BoneVisualEffectRender::~BoneVisualEffectRender() = default;

void BoneVisualEffectRender::placeDisplay() {
    const VisualEffectPosDesc& desc = m_posDesc;
    const Vec2 offset(desc.OffsetX, desc.OffsetY);
    if (m_source != Source::particle3D) m_display->setAnchorPoint({desc.AnchorX, desc.AnchorY});
    // A skin takes rotation, scale and offset itself, so the bone stays untouched. For other
    // displays the bone carries scale and offset.
    if (auto* skin = dynamic_cast<Skin*>(m_display.get()))
        return setSkinRotationAndScale(*skin, desc.Rotation, {desc.ScaleX, desc.ScaleY}, offset);
    m_bone->setScale(desc.ScaleX, desc.ScaleY);
    m_bone->setPosition(offset);
    (m_source == Source::particle3D ? static_cast<Node&>(*m_bone) : *m_display).setRotation(desc.Rotation);
}

void BoneVisualEffectRender::showEffect() {
    const Bone* parent = m_parentArmature ? m_parentArmature->getBone(m_parentBoneName) : nullptr;
    if (!parent) return;
    // One above the parent bone, so that the effect is drawn over it.
    m_bone->setLocalZOrder(parent->getLocalZOrder() + 1);
    m_parentArmature->addBone(m_bone, m_parentBoneName);
    setGlobalZOrder(parent->getGlobalZOrder());
    if (m_source == Source::particle3D) static_cast<ParticleSystem3D&>(*m_display).start();
}

void BoneVisualEffectRender::removeFromParent() {
    m_bone->removeFromParent();
    // Without an armature, showEffect() and update() find no bone, so a removed effect can't come
    // back.
    m_parentArmature = nullptr;
}

void BoneVisualEffectRender::update() {
    // The carrier is looked up by the name in the description, not by the one given to the
    // constructor. If it is missing, the visibility stays as it was.
    if (const Bone* carrier =
            m_parentArmature ? m_parentArmature->getBone(m_posDesc.ParentBoneName) : nullptr)
        m_bone->setVisible(carrier->getShownAlpha() > 0);
    VisualEffectRender::update();
}

void BoneVisualEffectRender::setPosition(const Vec2& position) {
    m_bone->setPosition(position);
}

void BoneVisualEffectRender::setGlobalZOrder(float order) {
    m_bone->setAllGlobalZOrder(order);
}

}  // namespace Orvanta
