#include "engine/platform/WindowView.h"

#include <SDL.h>

#include <cstdlib>

#include "engine/base/Log.h"
#include "engine/director/Director.h"
#include "engine/events/EventDispatcher.h"

namespace engine {
namespace {

constexpr int kMouseFinger = 0;
constexpr int kOtherKeys = 1000;  // keys that the game has no number for

KeyCode toKeyCode(const SDL_Keysym& key) {
    const auto inRange = [&](SDL_Keycode first, SDL_Keycode last) {
        return key.sym >= first && key.sym <= last;
    };
    const auto counted = [&](KeyCode first, SDL_Keycode from) {
        return static_cast<KeyCode>(static_cast<int>(first) + key.sym - from);
    };
    if (inRange(SDLK_a, SDLK_z)) return counted(KeyCode::a, SDLK_a);
    if (inRange(SDLK_0, SDLK_9)) return counted(KeyCode::digit0, SDLK_0);
    if (inRange(SDLK_F1, SDLK_F12)) return counted(KeyCode::f1, SDLK_F1);
    switch (key.sym) {
        case SDLK_ESCAPE:
        case SDLK_AC_BACK:
            return KeyCode::escape;
        case SDLK_BACKSPACE:
            return KeyCode::backspace;
        case SDLK_RETURN:
        case SDLK_KP_ENTER:
            return KeyCode::enter;
        case SDLK_LEFT:
            return KeyCode::left;
        case SDLK_RIGHT:
            return KeyCode::right;
        case SDLK_SPACE:
            return KeyCode::space;
        default:
            return static_cast<KeyCode>(kOtherKeys + key.scancode);
    }
}

// Without a display the window system opens invisible windows, which only tests ask for.
bool canShow() {
    return std::string_view(SDL_GetCurrentVideoDriver()) != "offscreen" || std::getenv("SDL_VIDEODRIVER");
}

}  // namespace

std::unique_ptr<WindowView> WindowView::open(const std::string& title, const ContextAttributes& attributes) {
    std::unique_ptr<WindowView> view(new WindowView);
    if (view->openWindow(title, attributes)) return view;
    log(std::string("No window: ") + SDL_GetError());
    return nullptr;
}

bool WindowView::openWindow(const std::string& title, const ContextAttributes& attributes) {
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
    if (!canShow()) {
        SDL_SetError("no display");
        return false;
    }

    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_RED_SIZE, attributes.red);
    SDL_GL_SetAttribute(SDL_GL_GREEN_SIZE, attributes.green);
    SDL_GL_SetAttribute(SDL_GL_BLUE_SIZE, attributes.blue);
    SDL_GL_SetAttribute(SDL_GL_ALPHA_SIZE, attributes.alpha);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, attributes.depth);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, attributes.stencil);
    const Size size = Director::instance().getWinSize();
    m_window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                static_cast<int>(size.width), static_cast<int>(size.height),
                                SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (m_window) m_context = SDL_GL_CreateContext(m_window);
    return m_context != nullptr;
}

WindowView::~WindowView() {
    if (m_context) SDL_GL_DeleteContext(m_context);
    if (m_window) SDL_DestroyWindow(m_window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

Size WindowView::getFrameSize() const {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(m_window, &width, &height);
    return {static_cast<float>(width), static_cast<float>(height)};
}

void WindowView::makeCurrent() {
    SDL_GL_MakeCurrent(m_window, m_context);
}

void WindowView::swap() {
    SDL_GL_SwapWindow(m_window);
}

void WindowView::pollInput() {
    const bool types = Director::instance().events().getTextTarget() != nullptr;
    if (types && !SDL_IsTextInputActive()) SDL_StartTextInput();
    if (!types && SDL_IsTextInputActive()) SDL_StopTextInput();
    for (SDL_Event event; SDL_PollEvent(&event);) handle(event);
}

void WindowView::handle(const SDL_Event& event) {
    const SDL_TouchFingerEvent& finger = event.tfinger;
    const auto touch = [&](TouchPhase phase) {
        queueTouch(static_cast<int>(finger.fingerId), phase, {finger.x, finger.y});
    };
    switch (event.type) {
        case SDL_FINGERDOWN:
            return touch(TouchPhase::began);
        case SDL_FINGERMOTION:
            return touch(TouchPhase::moved);
        case SDL_FINGERUP:
            return touch(TouchPhase::ended);
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.button == SDL_BUTTON_LEFT)
                queueMouse(TouchPhase::began, event.button.x, event.button.y);
            return;
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT)
                queueMouse(TouchPhase::ended, event.button.x, event.button.y);
            return;
        case SDL_MOUSEMOTION:
            if (event.motion.state & SDL_BUTTON_LMASK)
                queueMouse(TouchPhase::moved, event.motion.x, event.motion.y);
            return;
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            return handleKey(event.key);
        case SDL_TEXTINPUT:
            return Director::instance().events().queueText(event.text.text);
        case SDL_WINDOWEVENT:
            return handleWindow(event.window);
        case SDL_APP_DIDENTERBACKGROUND:
            return report(Lifecycle::background);
        case SDL_APP_DIDENTERFOREGROUND:
            return report(Lifecycle::foreground);
        // The graphics context is lost with all its textures: the game saves and ends.
        case SDL_RENDER_DEVICE_RESET:
        case SDL_QUIT:
            return report(Lifecycle::closed);
        default:
            return;
    }
}

void WindowView::handleKey(const SDL_KeyboardEvent& key) {
    EventDispatcher& events = Director::instance().events();
    const bool erases = events.getTextTarget() && key.keysym.sym == SDLK_BACKSPACE;
    if (key.repeat && !erases) return;
    events.queueKey(toKeyCode(key.keysym), key.type == SDL_KEYDOWN);
}

void WindowView::handleWindow(const SDL_WindowEvent& window) {
    if (window.event == SDL_WINDOWEVENT_MINIMIZED) report(Lifecycle::background);
    if (window.event == SDL_WINDOWEVENT_RESTORED) report(Lifecycle::foreground);
}

void WindowView::queueMouse(TouchPhase phase, int x, int y) {
    int width = 1, height = 1;
    SDL_GetWindowSize(m_window, &width, &height);
    queueTouch(kMouseFinger, phase,
               {static_cast<float>(x) / static_cast<float>(width),
                static_cast<float>(y) / static_cast<float>(height)});
}

}  // namespace engine
