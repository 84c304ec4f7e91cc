#include "stages/chapters/ChapterScroll.h"

#include "core/base/FindRecord.h"
#include "core/layout/ArmatureHelpers.h"
#include "engine/armature/Armature.h"

namespace Orvanta {

ChapterScrollStatus getChapArmStatus(const Armature& scroll) {
    using enum ChapterScrollStatus;
    static const std::map<std::string, ChapterScrollStatus> kByMovement{
        {"Idle1", Closed}, {"Idle2", Open}, {"ScrollClose", Closing}, {"ScrollOpen", Opening}};
    const ChapterScrollStatus* status =
        findRecord(kByMovement, scroll.getAnimation()->getCurrentMovementName());
    return status ? *status : Other;
}

void changeChapArmToDisable(Armature& scroll, bool isDisabled) {
    scroll.getAnimation()->play(isDisabled ? "Disable" : "Idle1");
}

void unrollChapArm(Armature& scroll, const std::function<void()>& opened) {
    playToEnd(scroll, "ScrollOpen", [&scroll, opened] {
        scroll.getAnimation()->play("Idle2");
        if (opened) opened();
    });
}

void rollUpChapArm(Armature& scroll) {
    playToEnd(scroll, "ScrollClose", [&scroll] { scroll.getAnimation()->play("Idle1"); });
}

}  // namespace Orvanta
