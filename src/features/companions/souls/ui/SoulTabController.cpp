/*
 * Passes the question to the window, which answers for its tabs.
 */
#include "features/companions/souls/ui/SoulTabController.h"

#include "features/companions/souls/ui/SoulMainUI.h"

namespace Orvanta {

int SoulTabController::getCurSoulId() const {
    return m_window.getCurSoulId();
}

}  // namespace Orvanta
