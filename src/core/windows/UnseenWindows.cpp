/*
 * Adds up the time in which some window is invisible while no reply is awaited, and closes the
 * lowest such window after half a second.
 */
#include "core/windows/UnseenWindows.h"

#include "core/windows/ModuleUI.h"

namespace Orvanta {

void UnseenWindows::closeForgotten(float seconds, bool isAnythingAwaited) {
    // Between a reply and what the window makes of it.
    constexpr float kLongestUnseen = 0.5f;
    const auto isUnseen = [](const auto& window) { return !window->isVisible(); };
    const auto window = std::ranges::find_if(ModuleUI::s_waitingStack, isUnseen);
    const bool isForgotten = !isAnythingAwaited && window != ModuleUI::s_waitingStack.end();
    // One moment without such a window, or with a reply awaited, starts the count again. Calls 0.2
    // s apart give 0.2, 0.4 and 0.6, so the third one closes.
    m_seconds = isForgotten ? m_seconds + seconds : 0;
    // Held, because closing may take the window out of the stack that the iterator points into.
    if (m_seconds > kLongestUnseen) RefPtr(*window)->closeWindowAtOnce();
}

}  // namespace Orvanta
