#pragma once

#include <functional>

#include "core/windows/ModuleUI.h"

namespace Orvanta {

class GuideHelper;

// The steps by which the town opens windows. Those that take a window answer it, and let null pass.

// The town's name for the analytics.
inline constexpr char kTownPage[] = "MainTownScene";

void attachToTownGuide(GuideHelper& window);
void makeTownHost();
// What takes a moment to build: the waiting indicator shows first. Nothing opens when the page has gone.
void openBehindWait(Node& page, std::function<void()> open);

template <class Window>
void openNew() {
    showWindow(Window::create());
}

template <class Window>
Window* withSound(Window* window, const char* sound = "char_open") {
    if (window) window->m_openSound = sound;
    return window;
}

// The town's tutorial reaches into it.
template <class Window>
Window* guidedByTown(Window* window) {
    if (window) attachToTownGuide(*window);
    return window;
}

// For what was loaded in the background.
template <class Window>
Window* showOverTown(Window* window) {
    makeTownHost();
    return guidedByTown(showWindow(window));
}

}  // namespace Orvanta
