#pragma once

#include "core/base/Observer.h"

namespace Orvanta {

// Hears of the formation's slots.
class IPolicyRuleObserver : public Observer<IPolicyRuleObserver> {
public:
    // The server has opened it.
    virtual void OBS_OnPolicySlotChanged(int slotIndex) = 0;
};

}  // namespace Orvanta
