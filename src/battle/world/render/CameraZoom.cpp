#include "battle/world/render/CameraZoom.h"

#include "battle/world/model/GameWorld.h"
#include "battle/world/render/GameWorldRender.h"
#include "core/base/CallLater.h"
#include "engine/actions/Action.h"
#include "engine/actions/Actions.h"

namespace Orvanta {
namespace {

constexpr int kZoomTag = 999998;

}  // namespace

void CameraZoom::scaleCameraWithNoHeroMove(float x, float y, float scale, float duration) {
    GameWorldRender& render = *m_world.getRender();
    if (!m_world.getGameFrame() || !render.getParent() || m_isCameraScaling) return;
    m_isCameraScaling = true;
    scaleLayer(scale, duration);
    const Vec2 point = render.convertNodePosToParentPos({m_world.getXOfPlace(x), y});
    const Size size = render.getParent()->getContentSize();
    render.getParent()->setAnchorPoint({point.x / size.width, point.y / size.height});
}

void CameraZoom::scaleResume(float duration) {
    scaleLayer(1, duration);
}

void CameraZoom::scaleLayer(float scale, float duration) {
    GameWorldRender& render = *m_world.getRender();
    Node* layer = render.getParent();
    if (!layer) return;
    m_hasScaled = true;
    layer->stopActionByTag(kZoomTag);
    layer->runAction(actions::scaleTo(duration, scale))->setTag(kZoomTag);
    render.stopActionByTag(kZoomTag);
    runAfter(render, duration, [this] { m_isCameraScaling = false; })->setTag(kZoomTag);
}

void CameraZoom::end() {
    m_isCameraScaling = false;
    Node* layer = m_world.getRender()->getParent();
    if (!std::exchange(m_hasScaled, false) || !layer) return;
    m_world.getRender()->stopActionByTag(kZoomTag);
    layer->stopActionByTag(kZoomTag);
    layer->setScale(1);
}

}  // namespace Orvanta
