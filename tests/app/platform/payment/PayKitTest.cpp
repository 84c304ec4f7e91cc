#include "app/platform/payment/PayKit.h"

#include <list>

#include "app/platform/PhoneTest.h"
#include "app/platform/payment/IAPWX_android.h"
#include "app/platform/payment/PayModel.h"

using namespace Orvanta;
using Lines = std::vector<std::string>;
namespace sdk = anysdk::framework;

namespace {

// Write down what they are asked for.
struct User : sdk::UserPlugin {
    explicit User(Lines& calls) : calls(calls) {}
    void setActionListener(sdk::UserActionListener* wanted) override { listener = wanted; }
    void login() override { calls.push_back("login"); }
    bool isFunctionSupported(const std::string& name) override { return name == "logout"; }
    void callFunction(const std::string& name) override { calls.push_back(name); }

    Lines& calls;
    sdk::UserActionListener* listener = nullptr;
};

struct Store : sdk::IapPlugin {
    Store(std::string id, Lines& calls) : id(std::move(id)), calls(calls) {}
    void setResultListener(sdk::PayResultListener* wanted) override { listener = wanted; }
    void payForProduct(const sdk::ProductInfo& info) override {
        calls.push_back(id + " sells " + info.at("Product_Id"));
    }
    std::string getOrderId() override { return "order of " + id; }

    std::string id;
    Lines& calls;
    sdk::PayResultListener* listener = nullptr;
};

struct Agent : sdk::AgentManager {
    sdk::UserPlugin* getUserPlugin() override { return &user; }
    std::map<std::string, sdk::IapPlugin*> getIapPlugins() override {
        std::map<std::string, sdk::IapPlugin*> plugins;
        for (Store& store : stores) plugins[store.id] = &store;
        return plugins;
    }
    std::string getChannelId() override { return channel; }

    Lines calls;
    User user{calls};
    std::list<Store> stores;
    std::string channel = "c1";
};

class PayKitTest : public PhoneTest {
protected:
    void SetUp() override {
        PhoneTest::SetUp();
        auto made = std::make_unique<Agent>();
        agent = made.get();
        sdk::AgentManager::setInstance(std::move(made));
    }
    void TearDown() override {
        PayModel::deleteInstance();
        PayKit::deleteInstance();
        IAPWX_android::deleteInstance();
        sdk::AgentManager::setInstance(nullptr);
        PhoneTest::TearDown();
    }

    void load(const Lines& stores) {
        for (const std::string& id : stores) agent->stores.emplace_back(id, agent->calls);
        EXPECT_TRUE(PayModel::getInstance()->init());
    }

    Agent* agent = nullptr;
    Lines told;
    OrvantaPayKit::TextHandler yes = [this](const std::string& text) { told.push_back("yes " + text); };
    OrvantaPayKit::TextHandler no = [this](const std::string& text) { told.push_back("no " + text); };
    PaySuccess paid = [this](const std::string& text, const PayParams& params) {
        told.push_back(text + " " + params.at("orderId"));
    };
    const PayParams gold = {{"Product_Id", "gold"}, {"Product_Name", "60 gold"}, {"Product_Price", "2.5"}};
};

TEST_F(PayKitTest, ALoginEndsOnce) {
    load({});
    for (const auto& [code, expected] : std::vector<std::pair<int, Lines>>{
             {2, {"yes me"}}, {3, {"no me"}}, {5, {"no me"}}, {6, {"no me"}}, {4, {}}, {7, {}}}) {
        told.clear();
        PayModel::getInstance()->login(yes, no);
        for (int i = 0; i < 2; ++i) agent->user.listener->onActionResult(code, "me");
        EXPECT_EQ(told, expected) << code;
    }
    agent->calls.clear();
    PayModel::getInstance()->logout();
    EXPECT_EQ(agent->calls, Lines{"logout"});
}

TEST_F(PayKitTest, TheOnlyStoreSells) {
    load({"s1"});
    PayModel::getInstance()->pay(gold, paid, no);
    EXPECT_EQ(agent->calls, Lines{"s1 sells gold"});
    sdk::PayResultListener& listener = *agent->stores.front().listener;
    listener.onPayResult(0, "paid", {});
    agent->channel = "000724";
    listener.onPayResult(0, "paid", {});
    listener.onPayResult(1, "refused", {});
    listener.onPayResult(3, "cancelled", {});
    EXPECT_EQ(told, (Lines{"paid order of s1", "paid 00000000", "no refused", "no cancelled"}));
}

TEST_F(PayKitTest, AmongSeveralStoresThePlayerChooses) {
    load({"s1", "s2"});
    PayKit::getInstance()->pay(gold, paid, no);
    EXPECT_EQ(agent->calls, Lines{});
    PayKit::getInstance()->payMode("s2");
    PayKit::getInstance()->payMode("s3");
    EXPECT_EQ(agent->calls, Lines{"s2 sells gold"});
}

TEST_F(PayKitTest, TheMainStoreSellsItsOwnProductAndItsBuyerHearsOfIt) {
    load({"500026", "s1"});
    sdk::PayResultListener& listener = *agent->stores.front().listener;
    listener.onRequestResult(0, "", {{"1", {{"Product_Id", "main"}}}});
    PayKit::getInstance()->pay(gold, paid, no);
    EXPECT_EQ(agent->calls, Lines{"500026 sells main"});
    listener.onPayResult(1, "refused", {});
    EXPECT_EQ(told, Lines{"no refused"});
}

TEST_F(PayKitTest, WeChatBringsItsOrderAlong) {
    load({"s1"});
    Lines bills;
    const auto open = [&](const JavaArguments& arguments) {
        bills.push_back(std::get<std::string>(arguments[1]) + " " + std::get<std::string>(arguments[2]));
        return std::get<float>(arguments[0]) == 2.5f;
    };
    bridge.setFunction("org/orvanta/mopelrun/wxapi/WXPayHandler", "pay",
                       "(FLjava/lang/String;Ljava/lang/String;)Z", open);
    PayKit::getInstance()->payWX(gold, paid, no);
    EXPECT_EQ(bills, Lines{"gold 60 gold"});
    IAPWX_android::onAndroidPayResult(-1, "W1");
    IAPWX_android::onAndroidPayResult(0, "paid");
    IAPWX_android::onAndroidPayResult(-2, "cancelled");
    EXPECT_EQ(told, Lines{});
    step();
    EXPECT_EQ(told, (Lines{"paid W1", "no cancelled"}));
}

TEST_F(PayKitTest, WithoutWeChatThePaymentFails) {
    load({});
    PayKit::getInstance()->payWX(gold, paid, no);
    EXPECT_EQ(told, Lines{});
    step();
    EXPECT_EQ(told, Lines{"no paying"});
}

}  // namespace
