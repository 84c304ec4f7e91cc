#pragma once

#include "app/platform/PayParams.h"

namespace Orvanta {

// Purchases in an app store: hands their receipts to the payment server until it has them.
class IOSIapMgr {
public:
    static IOSIapMgr* getInstance();

    void init() {}
    void pay(const PayParams& params, const PaySuccess& success, const PayFailure& failure);
};

}  // namespace Orvanta
