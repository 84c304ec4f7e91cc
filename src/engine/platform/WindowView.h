#pragma once

#include <SDL_events.h>

#include "engine/events/KeyCode.h"
#include "engine/platform/View.h"

namespace engine {

// The game's window, with its mouse, fingers and keyboard.
class WindowView : public View {
public:
    // Null when there is no display.
    static std::unique_ptr<WindowView> open(const std::string& title, const ContextAttributes& attributes);
    ~WindowView() override;

    Kind kind() const override { return Kind::window; }
    Size getFrameSize() const override;
    void makeCurrent() override;
    void swap() override;
    void pollInput() override;

private:
    WindowView() = default;
    bool openWindow(const std::string& title, const ContextAttributes& attributes);

    void handle(const SDL_Event& event);
    void handleKey(const SDL_KeyboardEvent& key);
    void handleWindow(const SDL_WindowEvent& window);
    void queueMouse(TouchPhase phase, int x, int y);

    SDL_Window* m_window = nullptr;
    void* m_context = nullptr;
};

}  // namespace engine
