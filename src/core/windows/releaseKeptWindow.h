#pragma once

namespace Orvanta {

// Lets a singleton window go, so that its next use builds it anew. A reply may still hold the old one.
template <class Window>
void releaseKeptWindow() {
    if (Window* window = Window::m_self.exchange(nullptr)) window->release();
}

}  // namespace Orvanta
