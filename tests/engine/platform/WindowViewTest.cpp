#include "engine/platform/WindowView.h"

#include <SDL.h>

#include <cstdlib>

#include "engine/events/EventDispatcher.h"
#include "engine/events/KeyListener.h"
#include "engine/events/TouchListener.h"
#include "engine/scene/Scene.h"
#include "support/EngineTest.h"

using namespace engine;

namespace {

// An invisible window, with the events that a real one would send.
class WindowViewTest : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        // Never given back: an unloaded driver looks like a leak.
        SDL_InitSubSystem(SDL_INIT_VIDEO);
        SDL_GL_LoadLibrary(nullptr);
        director().setView(View::create(View::Kind::window, "test", {}));
        ASSERT_EQ(director().getView()->kind(), View::Kind::window);
        listen(runScene());
    }
    void TearDown() override {
        EngineTest::TearDown();
        unsetenv("SDL_VIDEODRIVER");
    }

    void listen(Scene* scene) {
        TouchListener* touches = TouchListener::create();
        const auto note = [this](const char* phase) {
            return [this, phase](Touch* touch, Event*) {
                const Vec2 at = touch->getLocation();
                heard +=
                    phase + std::to_string(std::lround(at.x)) + "," + std::to_string(std::lround(at.y)) + " ";
                return true;
            };
        };
        touches->onTouchBegan = note("down ");
        touches->onTouchMoved = note("move ");
        touches->onTouchEnded = note("up ");
        Node::events().addListener(touches, scene);
        KeyListener* keys = KeyListener::create();
        keys->onKeyPressed = [this](KeyCode key, Event*) {
            heard += "key " + std::to_string(int(key)) + " ";
        };
        Node::events().addListener(keys, scene);
    }

    void sendMouse(unsigned type, int x, int y) {
        SDL_Event event{};
        event.type = type;
        if (type == SDL_MOUSEMOTION) {
            event.motion.state = SDL_BUTTON_LMASK;
            event.motion.x = x;
            event.motion.y = y;
        } else {
            event.button.button = SDL_BUTTON_LEFT;
            event.button.x = x;
            event.button.y = y;
        }
        SDL_PushEvent(&event);
    }

    void sendKey(unsigned type, SDL_Keycode key, bool repeat = false) {
        SDL_Event event{};
        event.type = type;
        event.key.keysym.sym = key;
        event.key.repeat = repeat;
        SDL_PushEvent(&event);
    }

    std::string poll() {
        heard.clear();
        director().getView()->pollInput();
        step();
        return heard;
    }

    std::string heard;
};

TEST_F(WindowViewTest, TheMouseIsAFinger) {
    sendMouse(SDL_MOUSEBUTTONDOWN, 100, 40);
    sendMouse(SDL_MOUSEMOTION, 110, 60);
    sendMouse(SDL_MOUSEBUTTONUP, 110, 60);
    EXPECT_EQ(poll(), "down 100,600 move 110,580 up 110,580 ");

    director().setWinSize({568, 640});  // half as wide: bars of 284 pixels on both sides
    sendMouse(SDL_MOUSEBUTTONDOWN, 284, 640);
    EXPECT_EQ(poll(), "down 0,0 ");
}

TEST_F(WindowViewTest, KeysHaveTheGamesNumbers) {
    for (const auto& [key, number] : std::vector<std::pair<SDL_Keycode, int>>{{SDLK_ESCAPE, 6},
                                                                              {SDLK_AC_BACK, 6},
                                                                              {SDLK_BACKSPACE, 7},
                                                                              {SDLK_RETURN, 10},
                                                                              {SDLK_LEFT, 26},
                                                                              {SDLK_RIGHT, 27},
                                                                              {SDLK_F1, 47},
                                                                              {SDLK_F12, 58},
                                                                              {SDLK_0, 76},
                                                                              {SDLK_9, 85},
                                                                              {SDLK_a, 124},
                                                                              {SDLK_f, 129},
                                                                              {SDLK_z, 149}}) {
        sendKey(SDL_KEYDOWN, key);
        sendKey(SDL_KEYDOWN, key, true);
        sendKey(SDL_KEYUP, key);
        EXPECT_EQ(poll(), "key " + std::to_string(number) + " ");
    }
}

TEST_F(WindowViewTest, AMinimisedWindowIsTheBackground) {
    std::vector<View::Lifecycle> changes;
    director().getView()->setLifecycleHandler([&](View::Lifecycle change) { changes.push_back(change); });
    for (const unsigned char change : {SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_RESTORED}) {
        SDL_Event event{};
        event.type = SDL_WINDOWEVENT;
        event.window.event = change;
        SDL_PushEvent(&event);
    }
    SDL_Event quit{};
    quit.type = SDL_QUIT;
    SDL_PushEvent(&quit);
    poll();
    using enum View::Lifecycle;
    EXPECT_EQ(changes, (std::vector{background, foreground, closed}));
}

}  // namespace
