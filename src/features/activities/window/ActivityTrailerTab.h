#pragma once

#include "features/activities/window/ActivityTab.h"

namespace Orvanta {

// Stands in for the tab of an activity that is announced but has not begun.
class ActivityTrailerTab : public ActivityTab {
public:
    static ActivityTrailerTab* create(const ActivityInfo* activity) {
        return createObject<ActivityTrailerTab>(activity);
    }
    bool init(const ActivityInfo* activity) override;

    bool isShowAttachInfo() const override { return false; }
    bool isTrailer() const override { return true; }
    bool isInTrailer() const override { return m_activity->isInTrailer(); }
};

}  // namespace Orvanta
