#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/platform/payment/PayParams.h"
#include "engine/base/Value.h"
#include "server/transport/Done.h"
#include "server/transport/ReturnCodes.h"

namespace Orvanta {

struct StoreProductData;

// Payments.
class WebServersPayments : public ReturnCodes {
public:
    static void uploadIOSIapPayResult(const ValueMap& values, const std::function<void(int status)>& done);
    static void queryYSDKPayResult(const ValueMap& values, const Done<const ValueMap&>& done);
    static void queryYSDKPayPreCheck(const ValueMap& values, const Done<const ValueMap&>& done);
    static void queryYSDKPayCheckMoney(const ValueMap& values, const Done<const ValueMap&>& done);
    static void getShopSellInfo(const std::string& channelId,
                                const Done<const std::vector<StoreProductData>&>& done);
    static void pay(const PayParams& order, const PaySuccess& onPaid, const PayFailure& onFailed);
    static void checkPay(const PayCheckInfo& order);
    static void checkPayIsOk(const std::string& orderId, const Done<>& done);
    // The same for who has to know why it isn't.
    static void askForOrder(const std::string& orderId, const CodeDone<>& done);
    static void payVerify(int payType, const std::string& receipt, const CodeDone<int>& done);
};

}  // namespace Orvanta
