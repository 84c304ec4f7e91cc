#include "features/activities/v3/ActivityAdvanceNoticeUI.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool ActivityAdvanceNoticeUI::init() {
    return NOT_BUILT_WINDOW("ActivityAdvanceNoticeUI");
}

}  // namespace Orvanta
