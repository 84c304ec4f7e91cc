/*
 * Turns a record of the effect tables into one engine node. The constructor looks up the source
 * record, sorts it into a Source and creates the matching node; subclasses decide how the node is
 * placed and shown. In update only spriteAnimate has work to do, stepping through its pictures.
 */
#include "battle/actors/visuals/VisualEffectRender.h"

#include "battle/actors/visuals/ArmatureCache.h"
#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "engine/armature/Armature.h"
#include "engine/armature/Skin.h"
#include "engine/particles/ParticleSystem3D.h"
#include "engine/render/TextureCache.h"

namespace Orvanta {
namespace {

Node* createParticles(const VisualEffectSrcDesc& desc) {
    ParticleSystem* particles = ParticleSystem::create(desc.filename[0]);
    if (!desc.renderImg.empty()) particles->setTexture(TextureCache::instance().addImage(desc.renderImg));
    particles->setPositionType(static_cast<ParticleSystem::PositionType>(desc.particalPosType));
    return particles;
}

Node* createArmature(const VisualEffectSrcDesc& desc) {
    ArmatureCache::getInstance()->addWorldCache(desc.armaturePath, desc.plistPath);
    return Armature::create(desc.filename[0]);
}

}  // namespace

// The initialisers run in the order in which the header declares the members. m_source is worked
// out from m_srcDesc, and createDisplay reads both, so these three must keep that order.
VisualEffectRender::VisualEffectRender(const VisualEffectPosDesc& posDesc, Pictures pictures)
    : m_posDesc(posDesc),
      m_srcDesc(findRecord(ConfigDataManager::getInstance()->m_visualEffectSrcDescMap, posDesc.SrcID)),
      m_source(sourceOf(m_srcDesc)),
      m_display(createDisplay(pictures)) {
    // An empty node replaces a null display, so pause and resume need no check. The source goes
    // back to none with it, or getArmature would cast the empty node to a type that it is not.
    if (m_display) return;
    m_source = Source::none;
    m_display = Node::create();
}

VisualEffectRender::~VisualEffectRender() = default;

VisualEffectRender::Source VisualEffectRender::sourceOf(const VisualEffectSrcDesc* desc) {
    if (!desc || desc->filename.empty()) return Source::none;
    if (desc->type == "particle") return Source::particle;
    // createDisplay reads filename[1] for this source, so a record with a single name counts as
    // none.
    if (desc->type == "pu" && desc->filename.size() > 1) return Source::particle3D;
    if (desc->type == "sprite") return Source::sprite;
    if (desc->type == "spriteAnimate") return Source::spriteAnimate;
    return desc->type == "armature" ? Source::armature : Source::none;
}

Node* VisualEffectRender::createDisplay(Pictures pictures) const {
    switch (m_source) {
        case Source::particle:
            return createParticles(*m_srcDesc);
        case Source::particle3D:
            return ParticleSystem3D::create(m_srcDesc->filename[0], m_srcDesc->filename[1]);
        case Source::armature:
            return createArmature(*m_srcDesc);
        case Source::sprite:
        case Source::spriteAnimate:
            return pictures == Pictures::skins ? Skin::create(m_srcDesc->filename[0])
                                               : Sprite::create(m_srcDesc->filename[0]);
        default:
            return nullptr;
    }
}

Armature* VisualEffectRender::getArmature() const {
    return m_source == Source::armature ? static_cast<Armature*>(m_display.get()) : nullptr;
}

void VisualEffectRender::update() {
    if (m_source == Source::spriteAnimate) updateSpriteAnimation();
}

void VisualEffectRender::updateSpriteAnimation() {
    // With an interval of 3, updates 1 to 3 return here and the fourth sets a picture.
    if (++m_pictureTimer <= m_srcDesc->interval) return;
    m_pictureTimer = 0;
    static_cast<Sprite&>(*m_display).setPicture(m_srcDesc->filename[m_pictureIndex]);
    // With 3 files the index runs 0, 1, 2, 0. sourceOf has ruled out an empty list, so this never
    // divides by zero.
    m_pictureIndex = (m_pictureIndex + 1) % m_srcDesc->filename.size();
}

void VisualEffectRender::pause() {
    m_display->pause();
}

void VisualEffectRender::resume() {
    m_display->resume();
}

}  // namespace Orvanta
