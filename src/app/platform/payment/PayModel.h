#pragma once

#include "app/platform/payment/PayKit.h"
#include "core/base/Singleton.h"

namespace Orvanta {

// Starts the pay kit and passes logins and payments on to it.
class PayModel : public Singleton<PayModel> {
public:
    PayModel() { init(); }

    bool init() {
        m_kit->loadPlugins(nullptr, nullptr);
        return true;
    }
    void login(const OrvantaPayKit::TextHandler& success, const OrvantaPayKit::TextHandler& failure) {
        m_kit->login(success, failure);
    }
    void logout() { m_kit->logout(); }
    void pay(const PayParams& params, const PaySuccess& success, const PayFailure& failure) {
        m_kit->pay(params, success, failure);
    }

private:
    OrvantaPayKit* m_kit = PayKit::getInstance();
};

}  // namespace Orvanta
