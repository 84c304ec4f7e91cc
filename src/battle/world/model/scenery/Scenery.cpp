#include "battle/world/model/scenery/Scenery.h"

#include "battle/world/files/WorldConfigInfo.h"
#include "battle/world/model/scenery/EnvObject.h"
#include "battle/world/render/GameWorldRender.h"
#include "battle/world/render/SceneLayerLocalZOrder.h"
#include "core/base/FindRecord.h"

namespace Orvanta {
namespace {

const std::string kCopySuffix = "copy";

}  // namespace

Scenery::Scenery() : m_render(GameWorldRender::create()) {}

Scenery::~Scenery() {
    m_render->removeFromParent(false);
    m_render->cleanup();
}

GameWorldRender* Scenery::getRender() const {
    return m_render;
}

void Scenery::setLayers(const WorldConfigInfo& info) {
    m_render->setIsRing(info.isLoop);
    for (const auto& [tag, layer] : info.layer) {
        m_render->changeSpeed(tag, Vec2(layer.speedRatio, layer.speedRatioY));
        m_render->setLength(tag, layer.length);
    }
}

void Scenery::addMapEnvs(const WorldConfigInfo& info) {
    for (EnvParam param : info.envObj) {
        // What can be hit is one thing, and moves to the round on the screen.
        if (m_isAddingRingCopy && param.layerTag == kRoadLayer && param.isCanbeHit) continue;
        param.worldConfigInfo = &info;
        addEnv(&param, true);
    }
}

void Scenery::addRingCopies(const WorldConfigInfo& info) {
    if (!info.isLoop) return;
    m_isAddingRingCopy = true;
    addMapEnvs(info);
    m_isAddingRingCopy = false;
}

EnvObject* Scenery::addEnv(const EnvParam* param, bool registerByName) {
    EnvObject* object = EnvObject::create(param);
    if (!object) return nullptr;
    if (m_isAddingRingCopy) object->shiftX(m_render->getLength(param->layerTag));
    m_render->addEnv(object);
    if (registerByName) m_envObjMap[param->layerTag].emplace_back(object);
    return object;
}

void Scenery::clearEnv() {
    for (const auto& [tag, objects] : std::exchange(m_envObjMap, {}))
        for (const auto& object : objects) object->removeFromParent();
}

void Scenery::updateEnvs(float dt) {
    for (const auto& [tag, objects] : m_envObjMap)
        for (const auto& object : objects) object->update(dt);
}

EnvObject* Scenery::getEnvObjectByName(const std::string& logicName) const {
    for (const auto& [tag, objects] : m_envObjMap)
        for (auto object = objects.rbegin(); object != objects.rend(); ++object)
            if ((*object)->getName() == logicName) return *object;
    return nullptr;
}

EnvObject* Scenery::getNeareatTreasureEnvObj(float x, float& distance) const {
    EnvObject* nearest = nullptr;
    for (const auto& [tag, objects] : m_envObjMap)
        for (const auto& object : objects) {
            const float way = x - object->getPositionX();
            if (!object->getIsTreature() || (nearest && std::fabs(way) >= std::fabs(distance))) continue;
            nearest = object;
            distance = way;
        }
    return nearest;
}

std::vector<RefPtr<EnvObject>> Scenery::getEnvObjectsOfLayer(int layerTag) const {
    const auto* objects = findRecord(m_envObjMap, layerTag);
    return objects ? *objects : std::vector<RefPtr<EnvObject>>();
}

void Scenery::forEachEnvObject(const std::function<void(EnvObject&)>& visit) const {
    for (const auto& [tag, objects] : m_envObjMap)
        for (const auto& object : objects) visit(*object);
    for (const auto& [name, object] : m_renderObjMap) visit(*object);
}

void Scenery::addRenderObjToWorld(const std::string& name, const std::string& fileName, EnvObjectTypes type,
                                  const Vec2& position, const Vec2& scale) {
    if (m_renderObjMap.contains(name)) return;
    EnvParam param;
    param.type = static_cast<int>(type);
    param.posX = position.x;
    param.posY = position.y;
    param.scaleX = scale.x;
    param.scaleY = scale.y;
    param.fileName = fileName;
    const auto addAs = [&](const std::string& logicName) {
        param.logicName = logicName;
        if (EnvObject* object = addEnv(&param, false)) m_renderObjMap[logicName] = object;
    };
    addAs(name);
    if (!m_render->getIsRing()) return;
    m_isAddingRingCopy = true;
    addAs(name + kCopySuffix);
    m_isAddingRingCopy = false;
}

void Scenery::forRenderObj(const std::string& name, const std::function<void(EnvObject&)>& visit) const {
    for (std::string key = name; m_renderObjMap.contains(key); key += kCopySuffix)
        visit(*m_renderObjMap.at(key));
}

void Scenery::removeRenderObjFromWorld(const std::string& name) {
    forRenderObj(name, [](EnvObject& object) { object.removeFromParent(); });
    for (std::string key = name; m_renderObjMap.erase(key);) key += kCopySuffix;
}

void Scenery::animObjPlayAnim(const std::string& name, const std::string& animation) {
    forRenderObj(name, [&](EnvObject& object) { object.playAnimation(animation, true); });
}

void Scenery::animObjPlayAnim(const std::string& name, const std::string& animation, bool loop) {
    const auto play = [&](EnvObject& object) { object.playAnimation(animation, loop); };
    if (m_renderObjMap.contains(name)) return forRenderObj(name, play);
    forEachEnvObject([&](EnvObject& object) {
        if (object.getName() == name) play(object);
    });
}

void Scenery::animObjPauseAnim(const std::string& name) {
    forRenderObj(name, [](EnvObject& object) { object.pauseAnimation(); });
}

}  // namespace Orvanta
