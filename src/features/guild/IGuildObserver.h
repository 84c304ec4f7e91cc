#pragma once

#include <string>

#include "core/base/Observer.h"

namespace Orvanta {

// Hears the answers to the guild's requests.
class IGuildObserver : public Observer<IGuildObserver> {
public:
    virtual void OBS_OnGetMyGuildInfo(bool /*isOk*/, bool /*isInGuild*/, const std::string& /*error*/) {}
};

}  // namespace Orvanta
