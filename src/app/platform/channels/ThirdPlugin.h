#pragma once

#include <functional>
#include <memory>
#include <string>

#include "app/platform/payment/PayParams.h"

namespace Orvanta {

// A distribution channel. Any other number is a build without one.
enum class PluginType { none = 0, tovix = 1, tovixSecond = 2, tovixThird = 3, zulk = 4, ysdk = 5 };

// The channel that the game was built for: its login, payment, updates and menus. This class itself is the
// channel of a build without any. Callbacks come on the main thread.
class ThirdPlugin {
public:
    using TextHandler = std::function<void(const std::string&)>;
    using UpdateAnswer =
        std::function<void(bool hasUpdate, const std::string& packageUrl, const std::string& localDirectory)>;

    static ThirdPlugin* getInstance();
    static PluginType getPluginType();
    // For tests; null makes the next use create the build's own.
    static void setInstance(std::unique_ptr<ThirdPlugin> plugin);

    virtual bool init() { return true; }

    // Whether players log in with accounts of the game's own.
    virtual bool useOrvantaLoginSystem() { return true; }
    virtual void login(const TextHandler& success, const TextHandler& failure, bool switchAccount);
    virtual void logout() {}

    virtual void pay(const PayParams& params, const PaySuccess& success, const PayFailure& failure);

    // False: no answer will come.
    virtual bool checkUpdate(const UpdateAnswer& answer);
    virtual bool installApk(const std::string& path);
    virtual std::string getChannelId();
    virtual bool submitExtraData(const std::string& json);

    virtual bool hasLogoutFunc() { return false; }
    virtual bool hasSwitchFunc() { return false; }
    virtual bool showFloatMenu() { return false; }
    virtual bool queryAntiAddiction() { return false; }
    virtual bool enterGameSuccess() { return false; }

    // Whether the channel asks the player itself before the game ends.
    virtual bool hasExitUI() { return false; }
    virtual bool exitApp();

    virtual bool isThirdSDKInited() { return true; }
    virtual bool manualInitThirdSDK() { return true; }
    // These answer false where the channel has no use for a handler.
    virtual bool setThirdSDKInitHandler(const std::function<void(bool)>& handler);
    virtual bool setLogoutInLoginPhaseHandler(const std::function<void()>& handler);
    virtual bool enableLogoutInLoginPhaseHandler(bool enabled);

    virtual ~ThirdPlugin() = default;

protected:
    using OrderHandler = std::function<void(const PayParams& order)>;
    // Orders a purchase from the payment server; the answer has the order in its parameters.
    static void requestOrder(const PayParams& params, const OrderHandler& ordered, const PayFailure& failure);
    // Has the game server confirm that an order is paid.
    static void checkOrder(const PayParams& order, const PaySuccess& success, const PayFailure& failure);

    TextHandler m_loginSuccess;
    TextHandler m_loginFailure;
};

}  // namespace Orvanta
