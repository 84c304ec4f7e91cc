#include "features/characters/collection/showEntHandbook.h"

#include "core/windows/FrontWindow.h"
#include "features/characters/collection/EntHandbookUI.h"
#include "server/transport/ScreenWait.h"

namespace Orvanta {

void showEntHandbook(int roleType, const std::string& roleId, GuideHelper* guide,
                     const std::function<void()>& opened) {
    EntHandbookUI* handbook = EntHandbookUI::getInstance();
    if (handbook->m_isPreloading) return;
    // The guide may go while the window loads; its children then forget it.
    handbook->m_parentGuideHelper = guide;
    const auto show = [wait = ScreenWait(), opened, asker = FrontWindow()](EntHandbookUI* window) {
        if (!asker.isStillInFront()) return;
        window->m_openSound = "char_open";
        showWindow(window)->attachToGuideParent(window->m_parentGuideHelper);
        if (opened) opened();
    };
    handbook->showAsync(show, roleType, roleId);
}

}  // namespace Orvanta
