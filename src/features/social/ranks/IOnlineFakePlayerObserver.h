#pragma once

#include <string>

#include "core/base/Observer.h"

namespace Orvanta {

// Hears when the details of another player have come.
class IOnlineFakePlayerObserver : public Observer<IOnlineFakePlayerObserver> {
public:
    virtual void OBS_OnGetPlayerDetailInfo(bool /*isOk*/, const std::string& /*accountId*/) {}
};

}  // namespace Orvanta
