#pragma once

namespace Orvanta {

class GameWorld;
class WorldCamera;

// Makes a ring endless. Its scenery stands twice in a row; when an end of the two comes into sight, the
// player moves unseen to the other copy. Everything else stands within half a round of the middle of the
// screen.
class RingScroll {
public:
    RingScroll(GameWorld& world, WorldCamera& camera) : m_world(world), m_camera(camera) {}

    void _updateRing();
    // For another map.
    void reset();

private:
    void jumpPlayerBy(float dx);
    // Where something belongs that stands at this x.
    float presentXOf(float x) const;
    void _updateEntityRingPos();
    void _updateSkillRingPos();
    void _updateEnvLayerPos();
    void _fixLayerInScreen(int order);
    void _fixLayerOffset(int order, float dx);

    GameWorld& m_world;
    WorldCamera& m_camera;
};

}  // namespace Orvanta
