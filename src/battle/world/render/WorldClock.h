#pragma once

#include <optional>
#include <string>

namespace Orvanta {

class GameWorld;

// Stops and slows a world. Its "logic" is the entities and skills, its "render" the scenery.
class WorldClock {
public:
    explicit WorldClock(GameWorld& world) : m_world(world) {}

    void pauseGame(bool keepPlayerPaused);
    void resumeGame();
    void pauseLogic(bool pausePlayers, bool settle, bool keepAction);
    void resumeLogic();
    void pauseRender();
    void resumeRender();

    void setLogicUpdateTimeScale(float scale);
    void setLogicEntUpdateTimeScale(const std::string& name, float scale);
    void setRenderUpdateTimeScale(float scale);
    void setAllUpdateTimeScaleWithTime(float duration, float scale);

    // Takes the place of one under way.
    void enterSlowMotionState(float slowTime, float resumeTime, float scale, float timeScale, float x,
                              float y);
    void endSlowMotion();

private:
    GameWorld& m_world;
    // The game's clock before the slow motion; empty without one.
    std::optional<float> m_normalTimeScale;
};

}  // namespace Orvanta
