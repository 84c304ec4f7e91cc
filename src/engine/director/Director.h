#pragma once

#include <memory>
#include <string>

#include "engine/base/Geometry.h"

namespace engine {

class ActionRunner;
class EventDispatcher;
class Renderer;
class Scene;
class Scheduler;
class View;

// Runs the frames: time, turns, input, picture. Owns the view, the running scene and the services of a turn.
class Director {
public:
    static Director& instance();

    Scheduler& scheduler();
    ActionRunner& actions();
    EventDispatcher& events();
    Renderer& renderer();

    // Null before the application has made one.
    View* getView() const;
    void setView(std::unique_ptr<View> view);

    // Design area, whatever the real window: everything is laid out in it. Only tests set another.
    Size getWinSize() const;
    void setWinSize(const Size& size);
    // UI points count from the top left, y down; touches are made from them.
    Vec2 worldToUI(const Vec2& world) const;
    Vec2 uiToWorld(const Vec2& ui) const;

    // Null before the first scene; during a fade the incoming scene.
    Scene* runningScene() const;
    // Takes effect at the end of the turn, also from any callback; the last call of a turn wins.
    void replaceScene(Scene* scene);
    bool isSceneChangePending() const;

    void setAnimationInterval(double seconds);
    double getAnimationInterval() const;
    // Turns with the same dt before each picture: the play-test driver runs ahead.
    void setUpdatesPerFrame(int count);
    // While stopped no frame runs and posted tasks wait; fingers and keys are taken away, sounds stand still.
    void stopAnimation();
    void startAnimation();
    bool isAnimationStopped() const;

    // One frame with the time that has passed, or with a fixed dt.
    void runFrame();
    void runFrame(float dt);
    // The current frame finishes, then the application ends.
    void end();
    bool isEnding() const;
    // Lets go of scenes, tasks and timers; the next use starts afresh. For the end and for tests.
    void reset();

    void setDisplayStats(bool shown);
    bool isDisplayStats() const;
    void setDebugInfoShown(bool shown);
    bool isDebugInfoShown() const;
    void setInfoText(const std::string& text);
    const std::string& getInfoText() const;

    // Whether the node's topmost ancestor is the running scene or a running fade.
    bool isStage(const class Node* root) const;

private:
    Director();
    ~Director();
    struct Impl;
    std::unique_ptr<Impl> m_impl;
};

}  // namespace engine
