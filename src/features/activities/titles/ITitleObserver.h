#pragma once

#include <string>

#include "core/base/Observer.h"

namespace Orvanta {

// Hears when a title is claimed, put on or taken off.
class ITitleObserver : public Observer<ITitleObserver> {
public:
    virtual void OBS_OnRoleTitleChanged(const std::string& titleId) = 0;
};

}  // namespace Orvanta
