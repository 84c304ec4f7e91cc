/*
 * Declares the popup that tells a room's yield and sells nothing, for taps that just ask about the
 * room.
 */
#pragma once

#include "modes/pve/study/StudyRoomPopup.h"

namespace Orvanta {

// What a study room yields.
class StudyRoomSimpleInfoUI : public StudyRoomPopup {
public:
    static StudyRoomSimpleInfoUI* create(const StudyRoomData& room) {
        return createObject<StudyRoomSimpleInfoUI>(room);
    }
    using ModuleUI::init;
    bool init(const StudyRoomData& room);
};

}  // namespace Orvanta
