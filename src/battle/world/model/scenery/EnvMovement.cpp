/*
 * Moves a scenery object in one of two ways, once start has found the settings fit for it. A drift
 * is a chain of eased move actions to random points around the origin, where update adds the next
 * when the last is gone. A crossing is moved by hand in each update until it leaves the screen's
 * surroundings, then waits for its trigger span and a countdown. Init must come before start, as
 * it fills the settings that start checks.
 */
#include "battle/world/model/scenery/EnvMovement.h"

#include "battle/world/files/EnvParam.h"
#include "battle/world/model/scenery/EnvObject.h"
#include "core/base/GeometryHelpers.h"
#include "core/base/RandomIndex.h"
#include "engine/actions/Action.h"
#include "engine/actions/Actions.h"
#include "engine/director/Director.h"

namespace Orvanta {
namespace {

// The tag is how a running drift is found again, so no other action on the object may use it.
constexpr int kDriftTag = 999;
constexpr float kLeast = 0.001f;
// A crossing begins and ends half a screen beyond the edges.
constexpr float kLeftEnd = -0.5f;
constexpr float kRightEnd = 1.5f;

float screenWidth() {
    return Director::instance().getWinSize().width;
}

// As a share of the screen's width.
float screenShareOf(const Node& layer, float x) {
    return layer.convertToWorldSpace({x, 0}).x / screenWidth();
}

}  // namespace

// A share of 0.25 with value 5 and variation 2 gives 4. A variation larger than the value can turn
// the sign.
float varied(float value, float variation) {
    return value + variation * (2 * randomShare() - 1);
}

void EnvMovement::init(const EnvParam& param) {
    settings = {.moveType = param.moveType,
                .origin = {param.posX, param.posY},
                .range = {param.posVarX, param.posVarY},
                .speed = param.speed,
                .speedVar = param.speedVar,
                .triggerStartX = param.triggerStartX,
                .triggerEndX = param.triggerEndX,
                .idleTime = param.idleTime,
                .idleTimeVar = param.idleTimeVar};
    m_baseScaleX = param.scaleX;
    m_idleCountdown = varied(settings.idleTime, settings.idleTimeVar);
}

void EnvMovement::start() {
    if (settings.speed <= kLeast) return;
    if (settings.moveType == kCross) m_isMoving = true;
    if (settings.moveType == kDrift && (settings.range.x > kLeast || settings.range.y > kLeast)) {
        m_isMoving = true;
        // The next update then picks a target with the new settings instead of finishing the old
        // way.
        m_object.stopActionByTag(kDriftTag);
    }
}

void EnvMovement::update(float dt) {
    if (!m_isMoving) return;
    if (settings.moveType == kDrift) return drift();
    if (!m_object.getParent()) return;
    if (m_isCrossing)
        cross(dt * m_object.getUpdateTimeScale());
    else
        waitForCrossing();
}

void EnvMovement::setTimeScale(float scale) {
    // Only a drift needs this; a crossing reads the object's time scale in each update.
    if (Action* drift = m_object.getActionByTag(kDriftTag)) drift->setUpdateTimeScale(scale);
}

void EnvMovement::drift() {
    // One way at a time: a finished action leaves the object, and only then is a new target drawn.
    if (m_object.getActionByTag(kDriftTag)) return;
    const Vec2 target{varied(settings.origin.x, settings.range.x),
                      varied(settings.origin.y, settings.range.y)};
    const Vec2 way = target - m_object.getPosition();
    const float speed = varied(settings.speed, settings.speedVar);
    // The variation can push the speed to 0 or below, which would spoil the division. The next
    // update draws again.
    if (speed <= kLeast) return;
    Action* move = m_object.runAction(actions::easeInOut(actions::moveBy(way.length() / speed, way), 2));
    move->setTag(kDriftTag);
    // A new action has to be given the scale, because setTimeScale reaches only one that is
    // already running.
    move->setUpdateTimeScale(m_object.getUpdateTimeScale());
}

void EnvMovement::cross(float dt) {
    m_object.setPositionX(m_object.getPositionX() + dt * m_crossingSpeed);
    m_object.setArmUpOrDown(dt);
    // Measured on the screen, so scrolling the layer can end a crossing as well.
    const float share = screenShareOf(*m_object.getParent(), m_object.getPositionX());
    if (share >= kLeftEnd && share <= kRightEnd) return;
    m_isCrossing = false;
    m_idleCountdown = varied(settings.idleTime, settings.idleTimeVar);
}

void EnvMovement::waitForCrossing() {
    const Node& layer = *m_object.getParent();
    if (!isIntersect(screenShareOf(layer, settings.triggerStartX), screenShareOf(layer, settings.triggerEndX),
                     0, 1))
        return;
    // Counts updates, and only those with the trigger span in view. A countdown of 2 starts the
    // crossing on the third.
    if (--m_idleCountdown < 0) startCrossing();
}

void EnvMovement::startCrossing() {
    const Node& layer = *m_object.getParent();
    // It enters from the side it is nearer to, so one that left at 1.5 on the right comes back
    // from there, heading left.
    const bool isFromRight = screenShareOf(layer, m_object.getPositionX()) > 0.5f;
    const float direction = isFromRight ? -1 : 1;
    m_isCrossing = true;
    m_crossingSpeed = direction * varied(settings.speed, settings.speedVar);
    // Mirrored to face its way; the base scale is used because the current one may carry the sign
    // of the last crossing.
    m_object.setScaleX(direction * m_baseScaleX);
    m_object.setPositionX(
        layer.convertToNodeSpace({(isFromRight ? kRightEnd : kLeftEnd) * screenWidth(), 0}).x);
    if (isFromRight) m_object.setPositionY(settings.origin.y);
}

}  // namespace Orvanta
