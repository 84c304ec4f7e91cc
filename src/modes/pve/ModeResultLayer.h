#pragma once

#include <functional>
#include <string>

#include "core/windows/ModuleUI.h"

namespace engine {
class Armature;
class Label;
}  // namespace engine

namespace Orvanta {

// Base of the windows that end a won battle of a special mode: they celebrate, then wait for one tap.
class ModeResultLayer : public ModuleUI {
public:
    // The title of "UI/PveUI/Victory.csb" drops in, then shines on.
    static void playVictory(Armature& title, std::function<void()> then);
    // Shows the armature and plays a movement to its end; without a name its first one.
    static void playCaption(Armature& caption, const std::string& movement, std::function<void()> then);

protected:
    // Nothing under the window hears a touch from now on.
    bool initResult(const std::string& file, const std::vector<ChildBinding>& children);
    // The blinking hint, at this x of the screen's lower edge; the next tap counts.
    Label* awaitTap(float hintX, float fontSize = 30);
    // Runs once for each wait.
    virtual void onAwaitedTap() = 0;

private:
    bool m_awaitsTap = false;
};

}  // namespace Orvanta
