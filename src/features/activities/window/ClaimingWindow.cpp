#include "features/activities/window/ClaimingWindow.h"

namespace Orvanta {

void ClaimingWindow::OBS_OnClaimActivity(const std::string& id, int step, bool isOk,
                                         const std::string& text) {
    if (id == m_activity.id()) onClaimed(step, isOk, text);
}

}  // namespace Orvanta
