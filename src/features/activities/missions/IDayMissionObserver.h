#pragma once

#include "core/base/Observer.h"

namespace Orvanta {

// Hears when the server has answered the request for a new day.
class IDayMissionObserver : public Observer<IDayMissionObserver> {
public:
    virtual void OBS_OnRefreshDayMissionData(bool isOk) = 0;
};

}  // namespace Orvanta
