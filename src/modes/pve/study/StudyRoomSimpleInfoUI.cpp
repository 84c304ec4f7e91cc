/*
 * Loads its layout with a close button, then lets the base fill in the yield; no price is shown.
 */
#include "modes/pve/study/StudyRoomSimpleInfoUI.h"

namespace Orvanta {

bool StudyRoomSimpleInfoUI::init(const StudyRoomData& room) {
    if (!initWithRoom(room, "UI/StudyRoomUI/RoomSimpleInfo.csb",
                      {onTap("closeBtn", [this] { closeIfOnTop(); })}))
        return false;
    showYield();
    return true;
}

}  // namespace Orvanta
