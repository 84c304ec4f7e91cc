#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The rooms in which characters study.
class StudyRoomMainUI : public ModuleUI, public GuideHelper {
public:
    static StudyRoomMainUI* create() { return createObject<StudyRoomMainUI>(); }
    bool init() override;
};

}  // namespace Orvanta
