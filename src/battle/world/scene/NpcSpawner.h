#pragma once

#include <string>

namespace Orvanta {

class EntityObject;
class GameFrame;
struct AddEntityParam;

// Makes the NPCs that dramas and developers bring into a battle.
class NpcSpawner {
public:
    // The types are those of `EntityEnterWorldParam`.
    struct Entrance {
        int activateType = -1;
        int appearType = 0;
        float activatePos = -1;
    };

    explicit NpcSpawner(GameFrame& frame) : m_frame(frame) {}

    // As the map's own, but without a level it has the player's. Null for an unknown id. The caller adds it
    // to the world.
    EntityObject* addEntityByParam(AddEntityParam param);

    // For the developers' keys; these are in the world at once.
    void createANpcForTest(float x, float y, const std::string& name, const Entrance& entrance);
    void createARiderNpcForTest(float x, const std::string& name, const Entrance& entrance);
    void createANpcForTestLimit(float x, const std::string& name, const Entrance& entrance);

private:
    EntityObject* addToWorld(const AddEntityParam& param);

    GameFrame& m_frame;
};

}  // namespace Orvanta
