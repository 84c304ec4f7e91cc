#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "engine/ui/Widget.h"
#include "features/activities/missions/MissionRow.h"

namespace Orvanta {

// What both rows of an achievement share: the claim, and the stamp that tells of it.
class AchievementRow : public MissionRow, public GuideHelper {
public:
    void setMission(Mission* mission, bool hasGot) override;
    void onClaimeBtnPressed(Ref* sender, Widget::TouchEventType type);

private:
    void onClaimed(int type, const ClaimedCallback& callback);
};

}  // namespace Orvanta
