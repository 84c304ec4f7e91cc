/*
 * Receives CopperTreeMgr's notices; the empty defaults let an observer override just what it
 * needs.
 */
#pragma once

#include "core/base/Observer.h"

namespace Orvanta {

class ICopperTreeObserver : public Observer<ICopperTreeObserver> {
public:
    virtual void OBS_OnChestOpened(int /*index*/) {}
    virtual void OBS_OnRefreshBuyCopperData(bool /*isOk*/) {}
};

}  // namespace Orvanta
