#pragma once

#include "engine/scene/Scene.h"

namespace engine {
class Armature;
class LoadingBar;
}  // namespace engine

namespace Orvanta {

// Shows the engine at work until the game has a first scene of its own: a window with widgets, a hero who
// strikes when its button is tapped, particles, and music that its box switches.
class DemoScene : public Scene {
public:
    static DemoScene* create() { return createObject<DemoScene>(); }
    bool init() override;

private:
    void bindWindow(Node* window);
    void bindHero(Armature* hero);
    void playMusic(bool on);

    Armature* m_hero = nullptr;
    LoadingBar* m_bar = nullptr;
    int m_music = -1;
};

}  // namespace Orvanta
