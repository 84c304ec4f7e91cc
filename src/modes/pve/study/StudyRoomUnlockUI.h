#pragma once

#include "modes/pve/study/StudyRoomPopup.h"

namespace Orvanta {

// The price of a locked study room.
class StudyRoomUnlockUI : public StudyRoomPopup {
public:
    static StudyRoomUnlockUI* create(const StudyRoomData& room) {
        return createObject<StudyRoomUnlockUI>(room);
    }
    using ModuleUI::init;
    bool init(const StudyRoomData& room);

private:
    void addOtherLinks(ItemReverseLinkUI& window, const std::string& itemId) override;
};

}  // namespace Orvanta
