/*
 * Holds the process's one ThirdPlugin and the default behaviour of its methods. The first
 * getInstance call asks getPluginType for a type, lets PluginFactory build the plugin and runs
 * init on it; later calls return the same object. Several defaults do nothing or answer false.
 */
#include "app/platform/ThirdPlugin.h"

#include "app/platform/AndroidHelpers.h"
#include "app/platform/PluginFactory.h"
#include "app/platform/YSDKInterface.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "engine/io/FileUtils.h"

namespace Orvanta {
namespace {

constexpr const char* kTestPackage = "http://127.0.0.1:8080/test.apk";

std::unique_ptr<ThirdPlugin> s_instance;

}  // namespace

ThirdPlugin* ThirdPlugin::getInstance() {
    if (!s_instance) {
        s_instance = PluginFactory::createPluginByType(getPluginType());
        s_instance->init();
    }
    return s_instance.get();
}

PluginType ThirdPlugin::getPluginType() {
    return YSDKInterface::isEnabled() ? PluginType::ysdk : PluginType::tovix;
}

// Destroys the plugin held so far, so pointers from earlier getInstance calls go stale. The new
// plugin is not given an init call here; null makes the next getInstance build a fresh one.
void ThirdPlugin::setInstance(std::unique_ptr<ThirdPlugin> plugin) {
    s_instance = std::move(plugin);
}

void ThirdPlugin::login(const TextHandler&, const TextHandler&, bool) {}

void ThirdPlugin::pay(const PayParams& params, const PaySuccess& success, const PayFailure& failure) {
    // Copies both handlers, so that the check can still reach them if the order arrives after pay
    // has returned.
    const auto check = [success, failure](const PayParams& order) { checkOrder(order, success, failure); };
    requestOrder(params, check, failure);
}

void ThirdPlugin::requestOrder(const PayParams&, const OrderHandler&, const PayFailure&) {
    NOT_BUILT("ThirdPlugin::requestOrder");
}

void ThirdPlugin::checkOrder(const PayParams&, const PaySuccess&, const PayFailure&) {
    NOT_BUILT("ThirdPlugin::checkOrder");
}

bool ThirdPlugin::checkUpdate(const UpdateAnswer& answer) {
    Director::instance().scheduler().runOnMainThread(
        [answer] { answer(true, kTestPackage, FileUtils::instance().writablePath()); });
    return true;
}

bool ThirdPlugin::installApk(const std::string&) {
    return false;
}

// Without YSDK the channel is always "windows".
std::string ThirdPlugin::getChannelId() {
    return YSDKInterface::isEnabled() ? YSDKInterface::getInstance()->getChannelId() : "windows";
}

bool ThirdPlugin::submitExtraData(const std::string&) {
    return false;
}

bool ThirdPlugin::exitApp() {
    // The namespace is needed: a bare exitApp() would find this method first and call itself
    // without end.
    Orvanta::exitApp();
    return true;
}

bool ThirdPlugin::setThirdSDKInitHandler(const std::function<void(bool)>&) {
    return false;
}

bool ThirdPlugin::setLogoutInLoginPhaseHandler(const std::function<void()>&) {
    return false;
}

bool ThirdPlugin::enableLogoutInLoginPhaseHandler(bool) {
    return false;
}

}  // namespace Orvanta
