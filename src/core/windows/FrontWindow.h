#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// What was in front when the player asked for something. An answer that opens a window asks whether it still
// is: meanwhile a second tap may have opened that window, or the player has gone on.
class FrontWindow {
public:
    bool isStillInFront() const { return m_window == find(); }

private:
    static RefPtr<ModuleUI> find() {
        return ModuleUI::s_waitingStack.empty() ? nullptr : ModuleUI::s_waitingStack.back();
    }

    RefPtr<ModuleUI> m_window = find();
};

}  // namespace Orvanta
