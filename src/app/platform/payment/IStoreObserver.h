#pragma once

#include "core/base/Observer.h"

namespace Orvanta {

class IStoreObserver : public Observer<IStoreObserver> {
public:
    // The server has answered what is on sale.
    virtual void OBS_OnRefreshStore() {}
};

}  // namespace Orvanta
