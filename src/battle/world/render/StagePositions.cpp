#include "battle/world/render/StagePositions.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/render/GameWorldRender.h"
#include "engine/actions/Action.h"
#include "engine/actions/Actions.h"
#include "engine/director/Director.h"
#include "record/StringDefine.h"

namespace Orvanta {
namespace {

constexpr int kCameraMoveTag = 999999;

Vec2 screenPoint(float ratio) {
    const Size screen = Director::instance().getWinSize();
    return {screen.width * ratio, screen.height * ratio};
}

}  // namespace

EntityObject* StagePositions::findEntity(const std::string& name) const {
    return name == "player" ? m_world.getPlayer() : m_world.getEntityByName(name);
}

Node* StagePositions::findNode(const std::string& name) const {
    if (name == "camera") return m_world.getRender();
    return findEntity(name);
}

void StagePositions::moveCameraToObj(const std::string& name, float screenRatio, float duration) {
    const bool meansDouble =
        name == "player" && DramaManager::getGlobalDramaManager()->m_isMovieMainPlayerMode;
    const EntityObject* entity = findEntity(meansDouble ? StringDefine::WORLD_FAKE_PLAYER_NAME : name);
    if (!entity) return;
    GameWorldRender& render = *m_world.getRender();
    const float from = render.convertNodePosToParentPos({entity->getPositionX(), 0}).x;
    const float to = render.convertWorldPosToParentPos(screenPoint(screenRatio)).x;
    render.stopActionByTag(kCameraMoveTag);
    render.runAction(actions::moveBy(duration, {to - from, 0}))->setTag(kCameraMoveTag);
}

void StagePositions::setObjToScreenPos(const std::string& name, float screenRatio) {
    EntityObject* entity = findEntity(name);
    if (!entity) return;
    const float x = m_world.getRender()->convertWorldPosToLayer(kRoadLayer, screenPoint(screenRatio)).x;
    entity->setPositionX(x, false);
    entity->setPosition(x, entity->getCurOnGroundHeight());
}

void StagePositions::storeObjPos(const std::string& name) {
    if (const Node* node = findNode(name)) m_storedObjPositions.emplace(name, node->getPosition());
}

// On a ring all may have moved to another round meanwhile, and the camera's road moves against it.
void StagePositions::restoreObjsPos() {
    for (const auto& [name, position] : std::exchange(m_storedObjPositions, {})) {
        Node* node = findNode(name);
        if (!node) continue;
        const float unit = node == m_world.getRender() ? -node->getScaleX() : 1;
        const float x = m_world.nearestTo(node->getPositionX() / unit, position.x / unit) * unit;
        node->setPosition(x, position.y);
    }
}

}  // namespace Orvanta
