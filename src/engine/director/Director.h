#pragma once

#include <memory>
#include <string>

#include "engine/base/Geometry.h"
#include "engine/base/RefPtr.h"

namespace engine {

class ActionRunner;
class EventDispatcher;
class FadeTransition;
class Node;
class Renderer;
class Scene;
class Scheduler;
class View;

// Runs the frames: time, turns, input, picture. Owns the view, the running scene and the services of a turn.
class Director {
public:
    static Director& instance();

    Scheduler& scheduler() { return *m_scheduler; }
    ActionRunner& actions() { return *m_actions; }
    EventDispatcher& events() { return *m_events; }
    // Made with the view.
    Renderer& renderer() { return *m_renderer; }

    // Null before the application has made one.
    View* getView() const { return m_view.get(); }
    void setView(std::unique_ptr<View> view);
    // The view has another graphics context, and all that lay in the former one is gone.
    void renewGraphics();

    // Design area, whatever the real window: everything is laid out in it. Only tests set another.
    Size getWinSize() const { return m_winSize; }
    void setWinSize(const Size& size) { m_winSize = size; }
    // UI points count from the top left, y down; touches are made from them.
    Vec2 worldToUI(const Vec2& world) const { return {world.x, m_winSize.height - world.y}; }
    Vec2 uiToWorld(const Vec2& ui) const { return {ui.x, m_winSize.height - ui.y}; }

    // Null before the first scene; during a fade the incoming scene.
    Scene* runningScene() const;
    // Takes effect at the end of the turn, also from any callback; the last call of a turn wins. The scene
    // that leaves gets no more touches.
    void replaceScene(Scene* scene);
    bool isSceneChangePending() const { return m_nextScene; }
    // A scene change is pending or a fade has not reached its half time: the last picture is drawn again, so
    // its textures must stay.
    bool isLastPictureKept() const;
    // Whether this is the running scene or a running fade.
    bool isStage(const Node* root) const;

    void setAnimationInterval(double seconds) { m_animationInterval = seconds; }
    double getAnimationInterval() const { return m_animationInterval; }
    // Turns with the same dt before each picture: the play-test driver runs ahead.
    void setUpdatesPerFrame(int count) { m_updatesPerFrame = count; }
    // While stopped no frame runs and posted tasks wait; fingers and keys are taken away, sounds stand still.
    void stopAnimation();
    void startAnimation();

    // One frame with the time that has passed, or with a fixed dt, which also moves stopped clocks.
    void runFrame();
    void runFrame(float dt);
    // The last step of a frame; by itself it lets no time pass.
    void drawPicture();
    // Without a graphics card painting is slow: tests paint only the frames that they save.
    void setPaintsCapturesOnly(bool only) { m_paintsCapturesOnly = only; }
    // The current frame finishes, then the application ends.
    void end() { m_ending = true; }
    bool isEnding() const { return m_ending; }
    // Lets go of scenes, tasks and timers; the next use starts afresh. For the end and for tests.
    void reset();

    void setDisplayStats(bool shown) { m_displayStats = shown; }
    bool isDisplayStats() const { return m_displayStats; }
    void setDebugInfoShown(bool shown) { m_debugInfoShown = shown; }
    bool isDebugInfoShown() const { return m_debugInfoShown; }

private:
    Director();
    ~Director();

    void runTurn(float dt);
    void changeScene();
    void leaveScene();
    void endFade();

    std::unique_ptr<Scheduler> m_scheduler;
    std::unique_ptr<ActionRunner> m_actions;
    std::unique_ptr<EventDispatcher> m_events;
    std::unique_ptr<View> m_view;
    std::unique_ptr<Renderer> m_renderer;

    RefPtr<Scene> m_scene;
    RefPtr<Scene> m_nextScene;
    RefPtr<FadeTransition> m_fade;

    Size m_winSize{1136, 640};
    double m_animationInterval = 1.0 / 30;
    double m_lastFrame = -1;
    int m_updatesPerFrame = 1;
    bool m_stopped = false;
    bool m_ending = false;
    bool m_paintsCapturesOnly = false;
    bool m_displayStats = false;
    bool m_debugInfoShown = false;
};

}  // namespace engine
