#pragma once

#include "core/base/Observer.h"

namespace Orvanta {

// Hears that the window of the tower's sweep has closed.
class ITowerSweepModelObserver : public Observer<ITowerSweepModelObserver> {
public:
    virtual void OBS_OnSweepUIClosed() {}
};

}  // namespace Orvanta
