#include "battle/world/render/RingScroll.h"

#include "battle/actors/drops/DropObj.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/field/FZObject.h"
#include "battle/actors/skills/SkillObject.h"
#include "battle/ui/hints/InOutHintUI.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/model/scenery/EnvObject.h"
#include "battle/world/render/GameWorldRender.h"
#include "battle/world/render/SceneLayerLocalZOrder.h"
#include "battle/world/render/WorldCamera.h"
#include "battle/world/scene/GameFrame.h"
#include "engine/director/Director.h"

namespace Orvanta {
namespace {

constexpr std::array<int, 3> kTiledLayers{kFrontLayer, kMiddleLayer, kFarLayer};
constexpr float kShortestTile = 100;

float screenWidth() {
    return Director::instance().getWinSize().width;
}

}  // namespace

void RingScroll::_updateRing() {
    if (!m_world.getIsRing()) return;
    const auto xOfScreen = [&](float share) {
        return m_world.getRender()->convertToNodeSpace({share * screenWidth(), 0}).x;
    };
    const auto length = static_cast<float>(m_world.getWorldLengtha());
    if (xOfScreen(0) < 0) jumpPlayerBy(length);
    if (xOfScreen(1) > 2 * length) jumpPlayerBy(-length);
    m_world.setRingMin(xOfScreen(0.5f) - length / 2);
    m_world.setRingMax(m_world.getRingMin() + length);
    _updateEntityRingPos();
    _updateSkillRingPos();
    _updateEnvLayerPos();
}

void RingScroll::reset() {
    for (const int order : kTiledLayers) m_world.getRender()->changeLayerOffset(order, {});
}

// The player and the tiled layers keep their places on the screen.
void RingScroll::jumpPlayerBy(float dx) {
    EntityObject& player = *m_world.getPlayer();
    player.setPositionX(player.getPositionX() + dx, false);
    m_world.setMinLimitPosa(m_world.getMinLimitPosa() + dx);
    m_world.setMaxLimitPosa(m_world.getMaxLimitPosa() + dx);

    const GameWorldRender& render = *m_world.getRender();
    std::array<float, kTiledLayers.size()> before{};
    for (std::size_t i = 0; i < before.size(); ++i)
        before[i] = render.convertWorldPosToLayer(kTiledLayers[i], {}).x;
    m_camera.jumpBy(-dx * render.getScaleX());
    for (std::size_t i = 0; i < before.size(); ++i)
        _fixLayerOffset(kTiledLayers[i], render.convertWorldPosToLayer(kTiledLayers[i], {}).x - before[i]);
}

float RingScroll::presentXOf(float x) const {
    // What is shut in with the player stays together, even where an end of the span comes between.
    if (m_world.getIsMapLimitState()) return m_world.nearestTo(m_world.getMiddleOfLimit(), x);
    Road::modifyPos(m_world.getRingMin(), m_world.getRingMax(), x);
    return x;
}

void RingScroll::_updateEntityRingPos() {
    m_world.forEachEntity([this](EntityObject& entity) {
        const float x = presentXOf(entity.getPositionX());
        if (&entity != m_world.getPlayer() && x != entity.getPositionX()) entity.setPositionX(x, false);
    });
    const auto place = [this](const auto& objects) {
        for (const auto& [key, object] : objects) object->setPositionX(presentXOf(object->getPositionX()));
    };
    place(m_world.getFZObjects());
    place(m_world.getTreasureObjs());
    place(m_world.getDoorHints());
    m_world.forEachEnvObject([this](EnvObject& object) {
        if (object.getSceneLayerLocalZOrder() == kRoadLayer && object.isCanbeHit())
            object.shiftX(presentXOf(object.getPositionX()) - object.getPositionX());
    });
    if (const GameFrame* frame = m_world.getGameFrame())
        for (const auto& drop : frame->getDropObjs()) drop->setPositionX(presentXOf(drop->getPositionX()));
}

void RingScroll::_updateSkillRingPos() {
    for (const auto& skill : m_world.getSkillObjects())
        if (const float x = presentXOf(skill->getPositionX()); x != skill->getPositionX())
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
