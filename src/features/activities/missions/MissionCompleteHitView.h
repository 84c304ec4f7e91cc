#pragma once

#include <functional>
#include <string>

#include "engine/scene/Layer.h"

namespace engine {
class Sprite;
}

namespace Orvanta {

class OrvantaRichLabel;

// The banner that slides in over any scene when an achievement or a stage's task is done. A run of them shows
// the titles that wait in `MissionManager`, one after another.
class MissionCompleteHitView : public Layer {
public:
    // Starts a run, unless one is going on. All its banners have this icon.
    static void showView(const std::string& iconFile);
    // The next banner, or the end of the run.
    static void runViewAction(const std::string& iconFile);

    static MissionCompleteHitView* create() { return createObject<MissionCompleteHitView>(); }
    bool init() override;
    void onEnter() override;
    void onExit() override;

    void setString(const std::string& title);
    // Empty keeps the cup.
    void setIcon(const std::string& file);
    // On the running scene. Calls back when it has faded out.
    void startAction(const std::function<void()>& done);

    static inline bool s_isShowing = false;
    // While a victory has its title in the middle.
    static inline bool s_standsAside = false;

private:
    enum class State { ready, showing, over };

    void popStamp();

    Sprite* m_light = nullptr;
    Sprite* m_icon = nullptr;
    Sprite* m_stamp = nullptr;
    OrvantaRichLabel* m_title = nullptr;
    State m_state = State::ready;
};

}  // namespace Orvanta
