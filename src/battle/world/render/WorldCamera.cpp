#include "battle/world/render/WorldCamera.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/render/GameWorldRender.h"
#include "battle/world/render/weather/WeatherAndDayNightManager.h"
#include "battle/world/scene/GameFrame.h"
#include "core/layout/ScreenHelpers.h"
#include "engine/director/Director.h"

namespace Orvanta {
namespace {

// The part of the screen in which a target that faces right is kept, and the camera's least speed there.
struct Band {
    float start;
    float end;
    float speed;
};

constexpr Band kRestingBand{0.49f, 0.51f, 150};
constexpr Band kMovingBand{0, 0.4f, 270};
constexpr float kSecondsUntilRest = 2;
constexpr float kNearMiddle = 10;
constexpr float kShareOfStep = 0.1f;
constexpr float kNoShake = 2.384e-7f;

float screenWidth() {
    return Director::instance().getWinSize().width;
}

}  // namespace

GameWorldRender& WorldCamera::render() const {
    return *m_world.getRender();
}

float WorldCamera::parentXOfScreen(float share) const {
    return render().convertWorldPosToParentPos({share * screenWidth(), 0}).x;
}

float WorldCamera::parentXOfWorld(float x) const {
    return render().convertNodePosToParentPos({x, 0}).x;
}

bool WorldCamera::isBounded() const {
    return !m_world.getIsRing() || m_world.getIsMapLimitState();
}

WorldCamera::Span WorldCamera::getBounds() const {
    if (!m_world.getIsMapLimitState()) return {0, static_cast<float>(m_world.getWorldLengtha())};
    return {std::trunc(m_world.getMinLimitPosa()), std::trunc(m_world.getMaxLimitPosa())};
}

void WorldCamera::_updateCamera(float dt) {
    const Vec2 shake = m_shake.step(dt, render().getPosition() - m_cameraBasePos);
    if (DramaManager::getGlobalDramaManager()->isDramaPlaying())
        return moveCameraWithDis(0, 0, shake.x, shake.y);
    keepPlayerInBounds();
    moveCameraWithDis(getFollowStep(dt) * kShareOfStep, 0, shake.x, shake.y);
}

void WorldCamera::keepPlayerInBounds() {
    if (!isBounded()) return;
    EntityObject& player = *m_world.getPlayer();
    const Span bounds = getBounds();
    if (player.getPositionX() < bounds.min) player.setPositionX(bounds.min, false);
    if (player.getPositionX() > bounds.max) player.setPositionX(bounds.max, false);
}

float WorldCamera::getFollowStep(float dt) {
    const EntityObject* traced = m_traceName.empty() ? nullptr : m_world.getEntityByName(m_traceName);
    const EntityObject& target = traced ? *traced : *m_world.getPlayer();
    m_traceStandByTime = target.isInStandByState() ? m_traceStandByTime + dt : 0;

    Band band = !m_traceName.empty() || m_traceStandByTime > kSecondsUntilRest ? kRestingBand : kMovingBand;
    if (target.getCurFaceDir() == LogicDir::Left) band = {1 - band.end, 1 - band.start, band.speed};
    const float x = parentXOfWorld(target.getPositionX());
    const float step = std::clamp(x, parentXOfScreen(band.start), parentXOfScreen(band.end)) - x;
    if (target.getShouldUpdateMovePhysical() || target.getShouldUpdateDashPhysical()) return step;

    const float toMiddle = screenWidth() / 2 - x;
    const float longest = std::fabs((band.speed + target.getMoveSpd() + std::fabs(toMiddle)) * dt);
    if (step == 0 && std::fabs(toMiddle) > kNearMiddle) return std::copysign(longest, toMiddle);
    return std::clamp(step, -longest, longest);
}

float WorldCamera::limitStep(float dx) const {
    if (!isBounded()) return dx;
    const Span bounds = getBounds();
    if (dx > 0) return render().getPositionX() + dx < -bounds.min * m_world.getMapScale() ? dx : 0;
    return std::max(dx, std::min(0.0f, parentXOfScreen(1) - parentXOfWorld(bounds.max)));
}

void WorldCamera::moveCameraWithDis(float dx, float dy, float shakeX, float shakeY) {
    const Vec2 step = m_isCameraFollow ? Vec2(limitStep(dx), dy) : Vec2();
    m_cameraBasePos += step;
    render().setPosition(render().getPosition() + step + Vec2(shakeX, shakeY));
    if (std::fabs(shakeX) < kNoShake && std::fabs(shakeY) < kNoShake)
        m_cameraBasePos = render().getPosition();
    adjustCamHeight();
}

void WorldCamera::adjustCamHeight() {
    const EntityObject* player = m_world.getPlayer();
    float x = player ? player->getPositionX() : -render().getPositionX();
    // A ring has a road on both sides of its seam.
    if (!m_world.getIsRing())
        x = std::max(0.0f, std::min(x, static_cast<float>(m_world.getWorldMaxLogicPos())));
    const float baseY = m_world.getBaseRoadHeight() - m_world.getLandHeight(x);
    render().setPositionY(render().getPositionY() - m_cameraBasePos.y + baseY);
    m_cameraBasePos.y = baseY;
    m_world.getWeatherManager()->adjustHeight(-baseY);
}

void WorldCamera::centerOn(const EntityObject& entity) {
    const float dx = parentXOfScreen(0.5f) - parentXOfWorld(entity.getPositionX());
    if (render().getPositionX() + dx > 0)
        jumpBy(-render().getPositionX());
    else
        moveCameraWithDis(dx, 0, 0, 0);
}

void WorldCamera::setCameraToEntByName(const std::string& name) {
    if (const EntityObject* entity = m_world.getEntityByName(name))
        moveCameraWithDis(screenWidth() / 2 - render().getPositionX() - entity->getPositionX(), 0, 0, 0);
}

void WorldCamera::resetCameraPos() {
    m_cameraBasePos = {};
    render().setPosition(m_cameraBasePos);
}

void WorldCamera::jumpBy(float dx) {
    render().setPositionX(render().getPositionX() + dx);
    m_cameraBasePos = render().getPosition();
}

float getCameraCenterPos() {
    if (!GameFrame::s_pCurFrame) return 0;
    const GameWorld* world = GameFrame::s_pCurFrame->getWorld();
    const GameWorldRender* render = world ? world->getRender() : nullptr;
    if (!render) return 0.1f;
    const Size window = Director::instance().getWinSize();
    return render->convertWorldPosToLayer(kRoadLayer, Vec2(window.width / 2, window.height / 2)).x;
}

}  // namespace Orvanta
