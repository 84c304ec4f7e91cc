/*
 * Creates the channel object on first use and supplies the behaviour of a build without a channel.
 * A purchase runs in steps: requestOrder asks the payment server for an order, the reply adds
 * orderId and extension to the parameters, and checkOrder has the payment confirmed.
 * ThirdPluginTovix reuses requestOrder but goes on to its own pay screen.
 */
#include "app/platform/channels/ThirdPlugin.h"

#include "app/platform/channels/PluginFactory.h"
#include "app/platform/channels/TovixSDKApi.h"
#include "app/platform/channels/YSDKInterface.h"
#include "app/platform/java/AndroidHelpers.h"
#include "app/platform/payment/StoreMgr.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "engine/io/FileUtils.h"
#include "record/types/ServerInfo.h"
#include "server/ServerSession.h"
#include "server/functions/WebServersCustom.h"
#include "server/functions/WebServersPayments.h"
#include "server/pending/OpenOrders.h"

namespace Orvanta {
namespace {

constexpr const char* kTestPackage = "http://127.0.0.1:8080/test.apk";

std::unique_ptr<ThirdPlugin> s_instance;

// What the payment server wants to know of a purchase.
ValueMap orderForm(const PayParams& params) {
    ValueMap form;
    // A parameter that the caller left out is sent as an empty text, so the form has every key
    // listed here.
    for (const char* key : {"ItemId", "Role_Id", "Role_Name", "Role_Level", "Server_Id", "Server_Name",
                            "Product_Id", "Product_Name", "Product_Desc", "Product_Price", "Vip_Level",
                            "Ratio", "CoinNum", "CoinName", "PartyName"}) {
        const auto found = params.find(key);
        form[key] = found == params.end() ? "" : found->second;
    }
    const ServerSession& servers = serverSession();
    const ServerInfo* server = servers.getCurrentServerInfo();
    // Repeats a value that the loop above has filled in, so it has to come after it.
    form["level"] = form["Role_Level"];
    form["Record_Id"] = servers.getCurrentRecordId();
    form["GS"] = server ? server->location : "";
    form["pid"] = std::to_string(TovixSDKApi::getInstance()->getCurrFlag());
    form["channel_id"] = ThirdPlugin::getInstance()->getChannelId();
    form["device_info"] = getDeviceInfo();
    form["store_channel"] = StoreMgr::getInstance()->getStoreChannel();
    return form;
}

}  // namespace

ThirdPlugin* ThirdPlugin::getInstance() {
    if (!s_instance) {
        s_instance = PluginFactory::createPluginByType(getPluginType());
        // The object is stored before init runs, so an init that asks for the instance gets this
        // one instead of creating another. A plug-in given to setInstance isn't initialised here.
        s_instance->init();
    }
    return s_instance.get();
}

PluginType ThirdPlugin::getPluginType() {
    return YSDKInterface::isEnabled() ? PluginType::ysdk : PluginType::tovix;
}

void ThirdPlugin::setInstance(std::unique_ptr<ThirdPlugin> plugin) {
    s_instance = std::move(plugin);
}

void ThirdPlugin::login(const TextHandler&, const TextHandler&, bool) {}

void ThirdPlugin::pay(const PayParams& params, const PaySuccess& success, const PayFailure& failure) {
    // Captures the handlers by value, because the order can arrive after pay has returned and its
    // arguments are gone.
    const auto check = [success, failure](const PayParams& order) { checkOrder(order, success, failure); };
    requestOrder(params, check, failure);
}

void ThirdPlugin::requestOrder(const PayParams& params, const OrderHandler& ordered,
                               const PayFailure& failure) {
    const auto onReply = [params, ordered, failure](bool ok, const Value& reply) {
        const ValueMap& order = reply.asMap();
        // A reply that is ok but lacks one of the two keys counts as a failure, too. The at()
        // calls below rely on this check.
        if (!ok || !order.contains("orderId") || !order.contains("extension")) {
            if (failure) failure("get order id failed");
            return;
        }
        // Starts from the caller's parameters, so the later steps get the product and the role
        // together with the order.
        PayParams complete = params;
        for (const char* key : {"orderId", "extension"}) complete[key] = order.at(key).asString();
        complete["useTovix"] = "true";
        ordered(complete);
    };
    // The request isn't sent directly: beginSale gets the sending as a callback, along with the
    // handler for a failure.
    OpenOrders::getInstance()->beginSale(
        params, [=] { WebServersCustom::sendCustomMsg("tovixpay", orderForm(params), onReply, true); },
        failure);
}

void ThirdPlugin::checkOrder(const PayParams& order, const PaySuccess& success, const PayFailure& failure) {
    WebServersPayments::checkPay({0, order, success, failure});
}

bool ThirdPlugin::checkUpdate(const UpdateAnswer& answer) {
    // Goes through the scheduler because callbacks have to come on the main thread. Returning true
    // promises the caller this answer.
    Director::instance().scheduler().runOnMainThread(
        [answer] { answer(true, kTestPackage, FileUtils::instance().writablePath()); });
    return true;
}

bool ThirdPlugin::installApk(const std::string&) {
    return false;
}

std::string ThirdPlugin::getChannelId() {
    return YSDKInterface::isEnabled() ? YSDKInterface::getInstance()->getChannelId() : "windows";
}

bool ThirdPlugin::submitExtraData(const std::string&) {
    return false;
}

bool ThirdPlugin::exitApp() {
    // The qualifier picks the free function; without it the method would call itself endlessly.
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
