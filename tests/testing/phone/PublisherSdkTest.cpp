#include "testing/phone/PublisherSdk.h"

#include "app/platform/channels/ThirdPlugin.h"
#include "app/platform/channels/TovixSDKApi.h"
#include "support/FilesTest.h"

using namespace Orvanta;

namespace {

class PublisherSdkTest : public FilesTest {
protected:
    void SetUp() override {
        FilesTest::SetUp();
        answerHttp([](const HttpRequest&, const HttpClient::Answer& answer) { answer(200, "", "1000{}"); });
        sdk.install();
        step();
    }
    void TearDown() override {
        JavaBridge::instance().clearFunctions();
        ThirdPlugin::setInstance(nullptr);
        TovixSDKApi::deleteInstance();
        FilesTest::TearDown();
    }

    PublisherSdk sdk;
    std::vector<std::string> told;
};

TEST_F(PublisherSdkTest, TheFirstLoginOfARunIsRefused) {
    ThirdPlugin& plugin = *ThirdPlugin::getInstance();
    ASSERT_TRUE(plugin.isThirdSDKInited());
    const auto tell = [this](const std::string& text) { told.push_back(text); };
    for (int i = 0; i < 2; ++i) {
        plugin.login(tell, tell, false);
        step(5);
    }
    EXPECT_EQ(told, (std::vector<std::string>{"cancelled", "{}"}));
}

TEST_F(PublisherSdkTest, PaymentsFollowTheScript) {
    TovixSDKApi::getInstance()->m_payHandler = [this](bool isPaid, const std::string& message) {
        told.push_back((isPaid ? "ok " : "no ") + message);
    };
    TovixSDKApi::getInstance()->tovixPay({});
    sdk.payCode = 1;
    sdk.payMessage = "no money";
    TovixSDKApi::getInstance()->tovixPay({});
    step();
    EXPECT_EQ(told, (std::vector<std::string>{"ok paid", "no no money"}));
}

}  // namespace
