#pragma once

#include <string>

#include "core/base/Observer.h"

namespace Orvanta {

class IVipGiftObserver : public Observer<IVipGiftObserver> {
public:
    // The end of every attempt, also of one that was refused at once; then the message says why.
    virtual void OBS_HaveBuyVipGift(bool /*ok*/, const std::string& /*giftId*/,
                                    const std::string& /*message*/) {}
};

}  // namespace Orvanta
