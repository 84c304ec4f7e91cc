#pragma once

namespace Orvanta {

class BaseWorld;
class EntityObject;
class GameWorld;
class GameWorldRender;

// What fighters ask of the place that they are in. Figures in hubs and windows have no battle around them.

// The fighter's own, else the battle's, else null.
BaseWorld* worldOf(const EntityObject& entity);
GameWorld* gameWorldOf(const EntityObject& entity);
GameWorldRender* worldRenderOf(const EntityObject& entity);
bool isInBurstMode(const EntityObject& entity);

Size screenSize();
float screenXOf(const Node& node);

// A drama that is no tutorial.
bool isStoryPlaying();

// At that node's place.
void playSoundAt(const Node& node, const std::string& name);

// An armature of "UI/FightUI/Animation/" that plays the movement, or its first, and then removes itself. Null
// when it is missing.
Node* showFlash(Node& parent, const std::string& name, const std::string& movement, float globalZOrder);

// In [0, 1), from the engine's generator.
inline float drawUnit() {
    constexpr float kBelowOne = 0.99999994f;
    return std::min(static_cast<float>(Random::unit()), kBelowOne);
}

}  // namespace Orvanta
