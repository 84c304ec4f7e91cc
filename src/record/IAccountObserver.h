#pragma once

#include "core/base/Observer.h"

namespace Orvanta {

class IAccountObserver : public Observer<IAccountObserver> {
public:
    // The server's record was applied.
    virtual void OBS_OnRecoardLoaded() {}
};

}  // namespace Orvanta
