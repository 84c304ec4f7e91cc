/*
 * Counts the living guards, and at the end of each closes the windows that weren't open at its
 * start.
 */
#include "core/windows/UnseenNotices.h"

#include <algorithm>

namespace Orvanta {
namespace {

int s_count = 0;

}  // namespace

UnseenNotices::UnseenNotices() {
    ++s_count;
}

// Counted down first, so that the closing windows no longer count under this guard.
UnseenNotices::~UnseenNotices() {
    --s_count;
    // A copy, since closing a window may change the stack during the loop.
    const std::deque<RefPtr<ModuleUI>> windows = ModuleUI::s_waitingStack;
    for (const auto& window : windows)
        if (std::ranges::count(m_windows, window) == 0) window->closeWindowAtOnce();
}

bool UnseenNotices::areDropped() {
    return s_count > 0;
}

}  // namespace Orvanta
