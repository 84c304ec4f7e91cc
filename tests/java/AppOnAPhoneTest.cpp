#include "app/platform/channels/ThirdPlugin.h"
#include "app/platform/channels/TovixSDKApi.h"
#include "app/platform/java/AppActivity.h"
#include "app/platform/java/JavaClass.h"
#include "app/platform/payment/PayModel.h"
#include "app/platform/services/PushKit.h"
#include "features/social/chat/ChatKit.h"
#include "java/StartJava.h"
#include "record/json/JsonParser.h"
#include "support/FilesTest.h"
#include "support/MatchListener.h"

using namespace Orvanta;

namespace {

// The game within an app: Java calls its library, and the game calls Java.
class AppOnAPhoneTest : public FilesTest {
protected:
    static void SetUpTestSuite() {
        const std::string activity = JavaClass::ofApp("AppActivity").path();
        ASSERT_TRUE(javaOfThread()->FindClass(activity.c_str()));
        JavaBridge::instance().useJavaVm(startJava(), activity);
    }
    static void TearDownTestSuite() { JavaBridge::instance().releaseJavaVm(); }

    void TearDown() override {
        ThirdPlugin::setInstance(nullptr);
        TovixSDKApi::deleteInstance();
        FilesTest::TearDown();
    }

    const JavaClass sdk = JavaClass::ofApp("TovixSDKApi");
    const JavaClass activity = JavaClass::ofApp("AppActivity");
    std::vector<std::string> told;
};

TEST_F(AppOnAPhoneTest, ThePublishersLoginBecomesAnAccountOfTheGame) {
    ThirdPlugin& plugin = *ThirdPlugin::getInstance();
    plugin.manualInitThirdSDK();
    step();
    EXPECT_TRUE(plugin.isThirdSDKInited());
    EXPECT_EQ(plugin.getChannelId(), "channel");

    answerHttp([this](const HttpRequest& request, const HttpClient::Answer& answer) {
        told.push_back(request.url.substr(request.url.rfind("quenmarks")));
        answer(200, "", R"(1000{"ac": "me", "pw": "secret"})");
    });
    plugin.login([this](const std::string& account) { told.push_back(account); },
                 [this](const std::string& reason) { told.push_back("failed:" + reason); }, false);
    EXPECT_TRUE(told.empty());
    step(5);
    EXPECT_EQ(told, (std::vector<std::string>{"failed:", "quenmarks/loginTovix/",
                                              R"({"ac": "me", "pw": "secret"})"}));
}

TEST_F(AppOnAPhoneTest, TheChatServiceTakesAndAnswersEveryCall) {
    ChatKit& kit = *ChatKit::getInstance();
    const auto note = [this](const auto&... parts) {
        std::ostringstream line;
        ((line << parts << ' '), ...);
        told.push_back(line.str());
    };
    kit.setWorldMessageHandler(note);
    kit.setSysMessageHandler(note);
    kit.setPlayerMessageHandler(note);
    kit.setGroupMessageHandler(note);
    kit.setKickedHandler(note);
    kit.setStatusHandler(note);
    kit.setSendWorldMessageResultHandler(note);
    kit.setSendPlayerMessageResultHandler(note);
    kit.setSendGroupMessageResultHandler(note);

    kit.login("world", "1:ann", note);
    kit.login("world", "1:ann", note);
    step();
    kit.joinConversation("news");
    kit.sendMessageToWorld("a\U0001F600");
    kit.sendMessageToPlayer("1:bob", "hi", true);
    kit.sendMessageToGroup("guild", "all", false);
    kit.sendMessageToPvpPlayer("match", "go", false);
    kit.logout();
    step();
    EXPECT_EQ(told, (std::vector<std::string>{"0 alerady login or logging ", "1 world/1:ann ", "news ", "1  ",
                                              "a\U0001F6002 ", "1:bob 1 player ", "1:bob hi ",
                                              "guild 0 group ", "guild 1:bob all ", "match go ", "0 "}));
}

TEST_F(AppOnAPhoneTest, TheMatchServiceCarriesFramesBothWays) {
    const MatchListener listener;
    MultiPlayerMatchKit& kit = *MultiPlayerMatchKit::s_self;
    kit.hostMatch();
    kit.hostMatch();
    Protocols::ReadyToStart::send(1, true);
    kit.disconnect();
    Protocols::StartGame::send();
    EXPECT_TRUE(MatchListener::told.empty());

    step();
    EXPECT_EQ(MatchListener::told,
              (MatchListener::Lines{"failed", "host", "connected", "1", "2", "lost", "disconnected"}));
    EXPECT_EQ(JavaClass::ofApp("BluetoothMatchService").askText("getWritten", ""), "0700000062000100000001");
}

TEST_F(AppOnAPhoneTest, AnOrderIsPaidOnThePublishersScreenAndConfirmed) {
    answerHttp([this](const HttpRequest& request, const HttpClient::Answer& answer) {
        told.push_back(request.url.substr(request.url.rfind('/', request.url.size() - 2)));
        answer(200, "", R"(1000{"result": {"orderId": "A1", "extension": "x"}})");
    });
    const PayParams purchase = {{"Product_Id", "gold60"}, {"Product_Name", "60 gold"},
                                {"Product_Desc", "d"},    {"Product_Price", "2.10"},
                                {"Role_Id", "me"},        {"Role_Name", "Ann"},
                                {"Role_Level", "9"},      {"Vip_Level", "1"},
                                {"Server_Id", "3"},       {"Server_Name", "\u6b66"},
                                {"Ratio", "10"},          {"CoinNum", "55"},
                                {"CoinName", "coins"},    {"PartyName", "none"}};
    ThirdPlugin::getInstance()->pay(
        purchase,
        [this](const std::string& message, const PayParams& order) {
            told.push_back(message + ", " + order.at("orderId"));
        },
        [this](const std::string& reason) { told.push_back("failed: " + reason); });
    step(10);
    EXPECT_EQ(sdk.askText("lastBill", ""), "A1|gold60|60 gold|d|210|me|3|\u6b66|Ann|9|1|x|10|55|coins|none");
    EXPECT_EQ(told, (std::vector<std::string>{"/tovixpay/", "/checkPay/", "success, A1"}));
}

TEST_F(AppOnAPhoneTest, APaymentGoesThroughWeChat) {
    const auto paid = [this](const std::string& message, const PayParams& order) {
        told.push_back(message + ", " + order.at("orderId"));
    };
    PayModel::getInstance();
    PayKit::getInstance()->payWX(
        {{"Product_Id", "gold60"}, {"Product_Name", "60 gold"}, {"Product_Price", "2.5"}}, paid, nullptr);
    EXPECT_TRUE(told.empty());
    step();
    EXPECT_EQ(told, std::vector<std::string>{"60 gold for 2.5, order of gold60"});
}

TEST_F(AppOnAPhoneTest, TheActivityStartsTheGameAgainWithACommand) {
    EXPECT_TRUE(restartAppWithCommand("logout"));
    activity.call("start", std::string("gift"));
    step();
    EXPECT_EQ(getRestartAppCommand(), "logout");
    EXPECT_EQ(PushKit::getInstance()->fetchCacheCommand(), "gift");
}

}  // namespace
