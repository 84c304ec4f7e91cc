#pragma once

#include <string>

#include "core/base/ObservesOnStage.h"
#include "core/windows/ModuleUI.h"
#include "features/activities/activities/ActivityMgr.h"
#include "features/activities/activities/ActivityRef.h"

namespace Orvanta {

// Base of the windows about one activity. While it shows, it hears how the claims of that activity end.
class ClaimingWindow : public ObservesOnStage<ModuleUI, ActivityMgr, IActivityObserver> {
public:
    virtual void onClaimed(int step, bool isOk, const std::string& text) = 0;

    void OBS_OnClaimActivity(const std::string& id, int step, bool isOk, const std::string& text) override;

protected:
    ActivityRef m_activity;
};

}  // namespace Orvanta
