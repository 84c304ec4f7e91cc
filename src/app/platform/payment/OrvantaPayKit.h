/*
 * Common interface of the pay kits, so that callers needn't know which one serves the channel. The
 * handlers are kept in the base because results arrive later, through callbacks of the service.
 */
#pragma once

#include <functional>
#include <string>

#include "app/platform/payment/PayParams.h"

namespace Orvanta {

// A login and payment service for channels with plug-ins of their own.
class OrvantaPayKit {
public:
    using TextHandler = std::function<void(const std::string&)>;

    virtual ~OrvantaPayKit() = default;
    virtual void loadPlugins(const TextHandler& success, const TextHandler& failure) = 0;
    virtual void login(const TextHandler& success, const TextHandler& failure) = 0;
    virtual void logout() = 0;
    virtual void pay(const PayParams& params, const PaySuccess& success, const PayFailure& failure) = 0;
    // Optional: a kit without this way to pay ignores the call and both handlers.
    virtual void payWX(const PayParams&, const PaySuccess&, const PayFailure&) {}
    virtual std::string getChannelId() = 0;

protected:
    TextHandler m_loginSuccess;
    TextHandler m_loginFailure;
    PaySuccess m_paySuccess;
    PayFailure m_payFailure;
};

}  // namespace Orvanta
