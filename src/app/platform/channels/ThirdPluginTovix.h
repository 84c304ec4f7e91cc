/*
 * Declares a ThirdPlugin that sends login, payment, updates, menus and exit through the SDK bridge
 * instead of using the base class's defaults. The object itself keeps just the two inherited login
 * handlers; those for payment, updates, initialisation and logout are stored in the bridge.
 */
#pragma once

#include "app/platform/channels/ThirdPlugin.h"

namespace Orvanta {

// The publisher's channel. Its state is kept by the bridge to its SDK.
class ThirdPluginTovix : public ThirdPlugin {
public:
    bool useOrvantaLoginSystem() override { return false; }
    void login(const TextHandler& success, const TextHandler& failure, bool switchAccount) override;
    void logout() override;

    void pay(const PayParams& params, const PaySuccess& success, const PayFailure& failure) override;

    bool checkUpdate(const UpdateAnswer& answer) override;
    bool installApk(const std::string& path) override;
    std::string getChannelId() override;
    bool submitExtraData(const std::string& json) override;

    bool hasLogoutFunc() override;
    bool hasSwitchFunc() override;
    bool showFloatMenu() override;
    bool queryAntiAddiction() override;
    bool enterGameSuccess() override;

    // The SDK asks the player before the game ends, so a caller needs no question of its own.
    bool hasExitUI() override { return true; }
    bool exitApp() override;

    bool isThirdSDKInited() override;
    bool manualInitThirdSDK() override;
    bool setThirdSDKInitHandler(const std::function<void(bool)>& handler) override;
    bool setLogoutInLoginPhaseHandler(const std::function<void()>& handler) override;
    bool enableLogoutInLoginPhaseHandler(bool enabled) override;

private:
    // Takes the bridge's login answers. Failures can come several times for one login call, until
    // a success clears the handlers.
    void finishLogin(bool ok, const std::string& text);
    // Opens the SDK's pay screen.
    static void onGetTovixPayOrder(const PayParams& order, const PaySuccess& success,
                                   const PayFailure& failure);
};

}  // namespace Orvanta
