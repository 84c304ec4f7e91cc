#include "modes/pve/study/StudyRoomMainUI.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool StudyRoomMainUI::init() {
    return NOT_BUILT_WINDOW("StudyRoomMainUI");
}

}  // namespace Orvanta
