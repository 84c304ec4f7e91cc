/*
 * Declares a channel that relies on YSDKInterface for payment and its channel id.
 */
#pragma once

#include "app/platform/channels/ThirdPlugin.h"

namespace Orvanta {

class ThirdPluginYSDK : public ThirdPlugin {
public:
    bool useOrvantaLoginSystem() override { return false; }
    // The login screen starts this channel's logins itself.
    void login(const TextHandler& success, const TextHandler& failure, bool switchAccount) override;
    void pay(const PayParams& params, const PaySuccess& success, const PayFailure& failure) override;
    // False tells the caller that no answer will come, and keeps the base class from offering its
    // test package.
    bool checkUpdate(const UpdateAnswer&) override { return false; }
    std::string getChannelId() override;
    bool enterGameSuccess() override;
};

}  // namespace Orvanta
