#pragma once

#include <string>

#include "app/platform/channels/AnySdk.h"
#include "app/platform/payment/PayParams.h"
#include "core/base/Singleton.h"

namespace Orvanta {

// Payments through WeChat, whose pay screen the app's Java side opens.
class IAPWX_android : public Singleton<IAPWX_android> {
public:
    using Listener = anysdk::framework::PayResultListener;

    static std::string getPluginId() { return "orvanta_iap_wx_single"; }

    // Not owned.
    void setResultListener(Listener* listener);
    Listener* getPayListener() const { return m_listener; }

    void payForProduct(const PayParams& params);
    void resetPayState() {}
    // The order that WeChat told last.
    const std::string& getOrderId() const { return m_orderId; }

    // The app's handler reports: -1 brings the order's id, 0 a payment, others a failure. Called on Java's
    // thread.
    static void onAndroidPayResult(int code, const std::string& text);

private:
    void takeResult(int code, const std::string& text);
    void report(int code, const std::string& message) const;

    Listener* m_listener = nullptr;
    PayParams m_params;
    std::string m_orderId;
};

}  // namespace Orvanta
