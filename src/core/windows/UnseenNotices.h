#pragma once

#include <deque>

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// While one lives the player is told nothing: notices are dropped, and windows that open meanwhile close with
// it.
class UnseenNotices {
public:
    UnseenNotices();
    ~UnseenNotices();
    UnseenNotices(const UnseenNotices&) = delete;
    UnseenNotices& operator=(const UnseenNotices&) = delete;

    static bool areDropped();

private:
    const std::deque<RefPtr<ModuleUI>> m_windows = ModuleUI::s_waitingStack;
};

}  // namespace Orvanta
