#pragma once

#include <string>

#include "core/base/Observer.h"

namespace Orvanta {

class IActivityObserver : public Observer<IActivityObserver> {
public:
    // The end of a claim; after a failure the text says why.
    virtual void OBS_OnClaimActivity(const std::string& id, int index, bool isOk,
                                     const std::string& text) = 0;
    virtual void OBS_OnStatusChanged(const std::string& /*id*/, int /*status*/) {}
};

}  // namespace Orvanta
