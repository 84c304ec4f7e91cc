#pragma once

#include <map>
#include <string>

#include "engine/base/Geometry.h"

namespace Orvanta {

class EntityObject;
class GameWorld;

// How a drama places the camera and its figures, and puts them back afterwards. A name that nobody has does
// nothing.
class StagePositions {
public:
    explicit StagePositions(GameWorld& world) : m_world(world) {}

    void moveCameraToObj(const std::string& name, float screenRatio, float duration);
    void setObjToScreenPos(const std::string& name, float screenRatio);
    // The first position of a name stays.
    void storeObjPos(const std::string& name);
    void restoreObjsPos();

private:
    EntityObject* findEntity(const std::string& name) const;
    Node* findNode(const std::string& name) const;

    GameWorld& m_world;
    std::map<std::string, Vec2> m_storedObjPositions;
};

}  // namespace Orvanta
