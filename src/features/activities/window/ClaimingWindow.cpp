#include "features/activities/window/ClaimingWindow.h"

#include "features/activities/activities/ActivityMgr.h"

namespace Orvanta {

void ClaimingWindow::onEnter() {
    ModuleUI::onEnter();
    ActivityMgr::getInstance()->AddObserver(this);
}

void ClaimingWindow::onExit() {
    ActivityMgr::getInstance()->RemoveObserver(this);
    ModuleUI::onExit();
}

void ClaimingWindow::OBS_OnClaimActivity(const std::string& id, int step, bool isOk,
                                         const std::string& text) {
    if (id == m_activity.id()) onClaimed(step, isOk, text);
}

}  // namespace Orvanta
