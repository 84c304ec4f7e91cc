/*
 * Shows an effect inside a container node, which takes position and mirroring, while the display
 * in it keeps its own anchor, scale and rotation. addToParent() only notes the parent;
 * showEffect() attaches the container. An armature may play an entering action, which update()
 * follows with the main one, and a closing action on removal, after which the container removes
 * itself.
 */
#include "battle/actors/visuals/NormalVisualEffectRender.h"

#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/GameFrame.h"
#include "core/layout/ArmatureHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/particles/ParticleSystem3D.h"

namespace Orvanta {
namespace {

constexpr float kAboveFightersZOrder = 390;
constexpr float kInBurstZOrder = 620;

}  // namespace

NormalVisualEffectRender::NormalVisualEffectRender(const VisualEffectPosDesc& posDesc)
    : VisualEffectRender(posDesc, Pictures::sprites), m_container(Node::create()) {
    if (m_source == Source::particle3D) static_cast<ParticleSystem3D&>(*m_display).start();
    if (Armature* armature = getArmature()) {
        m_isEntering = !m_srcDesc->inActName.empty();
        armature->getAnimation()->play(m_isEntering ? m_srcDesc->inActName : m_srcDesc->action);
    }
    m_display->setAnchorPoint({posDesc.AnchorX, posDesc.AnchorY});
    m_display->setScale(posDesc.ScaleX, posDesc.ScaleY);
    m_display->setRotation(posDesc.Rotation);
    m_container->addChild(m_display);
}

void NormalVisualEffectRender::showEffect() {
    // Without addToParent() beforehand, or after removal, nothing is shown.
    if (!m_parentNode) return;
    m_parentNode->addChild(m_container, m_zOrder);
    // The fixed orders apply only in a world. Elsewhere the effect goes just above its parent.
    if (const GameWorld* world = GameFrame::currentWorld())
        setGlobalZOrder(world->isInBurstMode() ? kInBurstZOrder : kAboveFightersZOrder);
    else
        setGlobalZOrder(m_parentNode->getGlobalZOrder() + 1);
}

void NormalVisualEffectRender::removeFromParent() {
    m_parentNode = nullptr;
    Armature* armature = getArmature();
    // The closing action needs an armature that is running and has that movement; otherwise the
    // container goes at once.
    if (!armature || !armature->isRunning() || !armature->getAnimation()->hasMovement(m_srcDesc->outActName))
        return m_container->removeFromParent();
    // A paused effect would never reach the end of its closing action.
    resume();
    // The parent keeps the container alive while the action plays, even if this object is gone by
    // then. The short delay removes it outside the callback of the armature that it holds.
    playToEnd(*armature, m_srcDesc->outActName, [container = m_container.get()] {
        container->runAction(actions::sequence({actions::delay(0.01f), actions::removeSelf()}));
    });
}

void NormalVisualEffectRender::update() {
    VisualEffectRender::update();
    // The flag is set only for an armature, so getArmature() is there whenever the second test is
    // reached.
    if (!m_isEntering || getArmature()->getAnimation()->isPlaying()) return;
    m_isEntering = false;
    getArmature()->getAnimation()->play(m_srcDesc->action);
}

void NormalVisualEffectRender::setPosition(const Vec2& position) {
    m_container->setPosition(position);
}

void NormalVisualEffectRender::setGlobalZOrder(float order) {
    m_container->setAllGlobalZOrder(order);
}

void NormalVisualEffectRender::setDirect(float direct) {
    // Mirrors the container, so the display's own horizontal scale isn't overwritten.
    m_container->setScaleX(direct);
}

void NormalVisualEffectRender::setRotation(float degrees) {
    if (m_source == Source::particle) m_display->setRotation(degrees);
}

void NormalVisualEffectRender::setBaseScale(float scaleX, float scaleY) {
    m_display->setScale(scaleX, scaleY);
}

void NormalVisualEffectRender::setRect(const Rect& rect) {
    if (!m_srcDesc) return;
    // A rect 300 wide and a defaultX of 150 give a scale of 2, which replaces the scale from the
    // description. A default of 0 is skipped, as it can't be divided by.
    if (m_posDesc.autoScaleX && m_srcDesc->defaultX != 0)
        m_display->setScaleX(rect.size.width / m_srcDesc->defaultX);
    if (m_posDesc.autoScaleY && m_srcDesc->defaultY != 0)
        m_display->setScaleY(rect.size.height / m_srcDesc->defaultY);
}

}  // namespace Orvanta
