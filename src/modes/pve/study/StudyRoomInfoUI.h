#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "modes/pve/study/StudyRoomPopup.h"

namespace Orvanta {

// What a study room yields, and its next level for a price.
class StudyRoomInfoUI : public StudyRoomPopup, public GuideHelper {
public:
    static StudyRoomInfoUI* create(const StudyRoomData& room) { return createObject<StudyRoomInfoUI>(room); }
    using ModuleUI::init;
    bool init(const StudyRoomData& room);
    void registerNeedToGuideNode() override;

private:
    void close();
};

}  // namespace Orvanta
