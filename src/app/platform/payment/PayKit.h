#pragma once

#include <map>
#include <string>

#include "app/platform/channels/AnySdk.h"
#include "app/platform/payment/OrvantaPayKit.h"
#include "core/base/Singleton.h"

namespace Orvanta {

// Logs in and pays through the plug-ins of the channel framework, or through WeChat.
class PayKit : public Singleton<PayKit>,
               public OrvantaPayKit,
               public anysdk::framework::PayResultListener,
               public anysdk::framework::UserActionListener {
public:
    // Calls neither handler.
    void loadPlugins(const TextHandler& success, const TextHandler& failure) override;
    bool isFunctionSupported(const std::string& name) const;
    // Nothing happens, and nobody hears, without a plug-in for players.
    void login(const TextHandler& success, const TextHandler& failure) override;
    void logout() override;

    // With several payment plug-ins the player chooses one: `payMode` goes on with it.
    void pay(const PayParams& params, const PaySuccess& success, const PayFailure& failure) override;
    void payMode(const std::string& pluginId);
    void payWX(const PayParams& params, const PaySuccess& success, const PayFailure& failure) override;
    std::string getChannelId() override;

    void onActionResult(int code, const std::string& message) override;
    void onPayResult(int code, const std::string& message,
                     const anysdk::framework::ProductInfo& info) override;
    void onRequestResult(int code, const std::string& message,
                         const anysdk::framework::ProductTable& products) override;

private:
    void startPurchase(const PayParams& params, const PaySuccess& success, const PayFailure& failure);
    std::string getOrderId(const PayParams& info);

    PayParams m_params;
    std::map<std::string, anysdk::framework::IapPlugin*> m_iapPlugins;
    // The one that is preferred, when it is there.
    anysdk::framework::IapPlugin* m_mainPlugin = nullptr;
    anysdk::framework::ProductTable m_products;
};

}  // namespace Orvanta
