#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "battle/world/model/scenery/EnvObjectTypes.h"
#include "engine/base/Geometry.h"
#include "engine/base/RefPtr.h"

namespace Orvanta {

class EnvObject;
class GameWorldRender;
struct EnvParam;
struct WorldConfigInfo;

// What a world shows: render node, the map's scenery, and what scripts and dramas add by name. In a ring it
// all stands twice, one length of its layer apart, but for what can be hit: that moves along with the player.
class Scenery {
public:
    Scenery();
    ~Scenery();

    // Never null; empty until the map is built.
    GameWorldRender* getRender() const;

    // Null for an unknown type. Only registered objects are updated, found and cleared.
    EnvObject* addEnv(const EnvParam* param, bool registerByName);
    void clearEnv();
    EnvObject* getEnvObjectByName(const std::string& logicName) const;
    // `distance` is x less the treasure's; untouched when there is none.
    EnvObject* getNeareatTreasureEnvObj(float x, float& distance) const;
    std::vector<RefPtr<EnvObject>> getEnvObjectsOfLayer(int layerTag) const;
    // The registered objects and those added by name.
    void forEachEnvObject(const std::function<void(EnvObject&)>& visit) const;

    // Nothing when the name is taken.
    void addRenderObjToWorld(const std::string& name, const std::string& fileName, EnvObjectTypes type,
                             const Vec2& position, const Vec2& scale);
    void removeRenderObjFromWorld(const std::string& name);
    // In a loop.
    void animObjPlayAnim(const std::string& name, const std::string& animation);
    // This form also finds the map's own scenery.
    void animObjPlayAnim(const std::string& name, const std::string& animation, bool loop);
    void animObjPauseAnim(const std::string& name);

protected:
    void setLayers(const WorldConfigInfo& info);
    void addMapEnvs(const WorldConfigInfo& info);
    void addRingCopies(const WorldConfigInfo& info);
    void updateEnvs(float dt);

private:
    void forRenderObj(const std::string& name, const std::function<void(EnvObject&)>& visit) const;

    RefPtr<GameWorldRender> m_render;
    bool m_isAddingRingCopy = false;
    // By layer, in the order of the map. Of several objects with one name the last answers to it.
    std::map<int, std::vector<RefPtr<EnvObject>>> m_envObjMap;
    std::map<std::string, RefPtr<EnvObject>> m_renderObjMap;
};

}  // namespace Orvanta
