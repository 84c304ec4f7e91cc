#pragma once

#include "core/windows/ModuleUI.h"
#include "engine/director/Director.h"

namespace Orvanta {

// Of the scene that windows open above: each has another one.
int getHostNumber();

// Where the player stood when he asked for something. An answer that opens a window or leads to another scene
// asks whether he still does: meanwhile a second tap may have opened that window, or he has gone on.
class FrontWindow {
public:
    bool isStillInFront() const {
        return m_window == find() && m_host == getHostNumber() &&
               !Director::instance().isSceneChangePending();
    }

private:
    static RefPtr<ModuleUI> find() {
        return ModuleUI::s_waitingStack.empty() ? nullptr : ModuleUI::s_waitingStack.back();
    }

    RefPtr<ModuleUI> m_window = find();
    int m_host = getHostNumber();
};

// For an answer that does nothing else: it comes to nothing once the player has gone on.
template <class Open>
auto ifStillHere(Open open) {
    return [asker = FrontWindow(), open = std::move(open)](auto&&... answer) {
        if (asker.isStillInFront()) open(std::forward<decltype(answer)>(answer)...);
    };
}

}  // namespace Orvanta
