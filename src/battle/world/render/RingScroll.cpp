#include "battle/world/render/RingScroll.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/field/FZObject.h"
#include "battle/actors/skills/SkillObject.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/render/GameWorldRender.h"
#include "battle/world/render/WorldCamera.h"
#include "engine/director/Director.h"

namespace Orvanta {
namespace {

constexpr std::array<int, 3> kTiledLayers{kFrontLayer, kMiddleLayer, kFarLayer};
constexpr float kShortestTile = 100;

float screenWidth() {
    return Director::instance().getWinSize().width;
}

float intoRing(const Road& ring, float x) {
    Road::modifyPos(ring.getRingMin(), ring.getRingMax(), x);
    return x;
}

}  // namespace

void RingScroll::_updateRing() {
    if (!m_world.getIsRing()) return;
    const GameWorldRender& render = *m_world.getRender();
    const auto length = static_cast<float>(m_world.getWorldLengtha());
    const bool showsStart = render.convertPosToWorldPos({m_world.getRingMin(), 0}).x > 0;
    const bool showsEnd = render.convertPosToWorldPos({m_world.getRingMax(), 0}).x < screenWidth();
    if (showsStart) {
        toggleSpan();
        if (m_isRingShifted) jumpPlayerBy(length);
    }
    if (showsEnd) {
        toggleSpan();
        if (!m_isRingShifted) jumpPlayerBy(-length);
    }
    _updateEntityRingPos();
    _updateSkillRingPos();
    _updateEnvLayerPos();
}

void RingScroll::reset() {
    m_isRingShifted = false;
    for (const int order : kTiledLayers) m_world.getRender()->changeLayerOffset(order, {});
}

void RingScroll::toggleSpan() {
    m_isRingShifted = !m_isRingShifted;
    const float start = m_isRingShifted ? m_world.getBufferLength() : 0;
    m_world.setRingMin(start);
    m_world.setRingMax(start + static_cast<float>(m_world.getWorldLengtha()));
}

// The player and the tiled layers keep their places on the screen.
void RingScroll::jumpPlayerBy(float dx) {
    EntityObject& player = *m_world.getPlayer();
    player.setPositionX(player.getPositionX() + dx, false);

    const GameWorldRender& render = *m_world.getRender();
    std::array<float, kTiledLayers.size()> before{};
    for (std::size_t i = 0; i < before.size(); ++i)
        before[i] = render.convertWorldPosToLayer(kTiledLayers[i], {}).x;
    m_camera.jumpBy(-dx * render.getScaleX());
    for (std::size_t i = 0; i < before.size(); ++i)
        _fixLayerOffset(kTiledLayers[i], render.convertWorldPosToLayer(kTiledLayers[i], {}).x - before[i]);
}

void RingScroll::_updateEntityRingPos() {
    m_world.forEachEntity([this](EntityObject& entity) {
        const float x = intoRing(m_world, entity.getPositionX());
        if (&entity != m_world.getPlayer() && x != entity.getPositionX()) entity.setPositionX(x, false);
    });
    for (const auto& [name, sign] : m_world.getFZObjects())
        sign->setPositionX(intoRing(m_world, sign->getPositionX()));
    for (const auto& [id, box] : m_world.getTreasureObjs())
        box->setPositionX(intoRing(m_world, box->getPositionX()));
}

void RingScroll::_updateSkillRingPos() {
    for (const auto& skill : m_world.getSkillObjects())
        if (const float x = intoRing(m_world, skill->getPositionX()); x != skill->getPositionX())
            skill->setPosition(x, skill->getPositionY());
}

void RingScroll::_updateEnvLayerPos() {
    for (const int order : kTiledLayers) _fixLayerInScreen(order);
}

void RingScroll::_fixLayerInScreen(int order) {
    const GameWorldRender& render = *m_world.getRender();
    const float length = render.getLength(order);
    if (length <= kShortestTile) return;
    const float left = render.convertLayerPosToWorld(order, {0, 0}).x;
    const float right = render.convertLayerPosToWorld(order, {2 * length, 0}).x;
    if (left > 0) _fixLayerOffset(order, -length);
    if (right < screenWidth()) _fixLayerOffset(order, length);
}

void RingScroll::_fixLayerOffset(int order, float dx) {
    GameWorldRender& render = *m_world.getRender();
    render.changeLayerOffset(order, render.getLayerOffset(order) + Vec2(dx * render.getScaleX(), 0));
}

}  // namespace Orvanta
