#include "app/platform/channels/TovixSDKApi.h"

#include "app/platform/PhoneTest.h"
#include "app/platform/channels/ThirdPlugin.h"
#include "app/start/GameIniter.h"
#include "engine/base/Log.h"
#include "record/GameRecord.h"

using namespace Orvanta;
using Lines = std::vector<std::string>;

namespace {

constexpr const char* kSdk = "org/orvanta/mopelrun/TovixSDKApi";
constexpr const char* kAccount = R"({"ac": "me", "pw": "secret"})";

class TovixSDKApiTest : public PhoneTest {
protected:
    void SetUp() override {
        PhoneTest::SetUp();
        answerHttp(
            [this](const HttpRequest&, const HttpClient::Answer& answer) { answers.push_back(answer); });
        bridge.setFunction("org/orvanta/mopelrun/AppActivity", "restartAppWithCommand",
                           "(Ljava/lang/String;)V", [this](const JavaArguments& arguments) {
                               told.push_back("restart " + std::get<std::string>(arguments[0]));
                               return JavaResult();
                           });
        sdk->m_loginHandler = [this](bool ok, const std::string& text) {
            told.push_back((ok ? "ok " : "no ") + text);
        };
    }
    void TearDown() override {
        ThirdPlugin::setInstance(nullptr);
        TovixSDKApi::deleteInstance();
        PhoneTest::TearDown();
    }

    void report(bool ok, const std::string& text) {
        TovixSDKApi::nativeTovIxOnLogin(ok, text);
        step();
    }
    // The account server's answer to the oldest open request.
    void reply(const std::string& text) {
        ASSERT_FALSE(answers.empty());
        answers.front()(200, "", text);
        answers.erase(answers.begin());
        step(2);
    }
    int timesCalled(const char* method) const {
        int count = 0;
        for (const auto& call : bridge.recentCalls()) count += call.method == method;
        return count;
    }
    // A method of the SDK that only has to be there.
    void addMethod(const char* method, const char* signature) {
        bridge.setFunction(kSdk, method, signature, [](const JavaArguments&) { return JavaResult(); });
    }

    TovixSDKApi* sdk = TovixSDKApi::getInstance();
    std::vector<HttpClient::Answer> answers;
    Lines told;
};

TEST_F(TovixSDKApiTest, OneTokenAtATimeBecomesAnAccount) {
    report(false, "cancelled");
    report(true, "token");
    report(true, "another");
    EXPECT_EQ(answers.size(), 1u);
    reply("1005");
    report(true, "token");
    reply(std::string("1000") + kAccount);
    EXPECT_EQ(told, (Lines{"no cancelled", "no 1005", std::string("ok ") + kAccount}));
    // The login screen has its account: nobody waits for another.
    report(true, "token");
    EXPECT_TRUE(answers.empty());
}

TEST_F(TovixSDKApiTest, InTheGameALoginStartsTheGameAgain) {
    sdk->enterGameSuccess();
    report(false, "cancelled");
    EXPECT_TRUE(answers.empty());
    report(true, "token");
    reply(std::string("1000") + kAccount);
    report(true, "token");
    reply("1005");
    TovixSDKApi::nativeTovixOnLogout();
    step();
    EXPECT_EQ(told, (Lines{std::string("restart login:") + kAccount, "restart login", "restart logout"}));

    GameIniter::resetGameState();
    report(false, "cancelled");
    EXPECT_EQ(told.back(), "no cancelled");
}

TEST_F(TovixSDKApiTest, NoLineOfTheLogHasATokenOrAnAccount) {
    Lines lines;
    setLogListener([&](const std::string& line) { lines.push_back(line); });
    report(true, "token-of-mine");
    reply(std::string("1000") + kAccount);
    setLogListener(nullptr);
    for (const std::string& line : lines)
        for (const char* secret : {"token-of-mine", "secret", "\"me\""})
            EXPECT_EQ(line.find(secret), std::string::npos) << line;
}

TEST_F(TovixSDKApiTest, AnUpdateIsAnsweredOnce) {
    for (const auto& [reported, directory] : std::vector<std::pair<std::string, std::string>>{
             {"/download", "/download/"}, {"/download/", "/download/"}, {"", ""}}) {
        told.clear();
        sdk->m_updateHandler = [this](bool, const std::string&, const std::string& folder) {
            told.push_back(folder);
        };
        TovixSDKApi::nativeTovIxOnCheckUpdate(true, "url", reported);
        TovixSDKApi::nativeTovIxOnCheckUpdate(true, "url", reported);
        step();
        EXPECT_EQ(told, Lines{directory});
    }
}

TEST_F(TovixSDKApiTest, PricesAreToldInHundredths) {
    const std::string text = "Ljava/lang/String;";
    std::string signature = "(" + text + text + text + text + "I";
    for (int i = 0; i < 7; ++i) signature += text;
    signature += "II" + text + text + ")V";
    int hundredths = 0;
    bridge.setFunction(kSdk, "TovIxPay2", signature, [&](const JavaArguments& arguments) {
        hundredths = std::get<int>(arguments[4]);
        return JavaResult();
    });
    for (const auto& [price, expected] : std::vector<std::pair<const char*, int>>{
             {"0.01", 1}, {"6", 600}, {"19.99", 1999}, {"1.05", 105}, {"0.53", 53}, {"2.1", 210}}) {
        sdk->tovixPay({{"Product_Price", price}});
        EXPECT_EQ(hundredths, expected);
    }
}

TEST_F(TovixSDKApiTest, WithoutAPayScreenThePaymentFails) {
    sdk->m_payHandler = [this](bool isPaid, const std::string& message) {
        told.push_back((isPaid ? "paid: " : "no: ") + message);
    };
    sdk->tovixPay({{"orderId", "A1"}});
    EXPECT_TRUE(told.empty());
    step();
    EXPECT_EQ(told, Lines{"no: can't find tovix java pay method"});
}

TEST_F(TovixSDKApiTest, ThePlayersNameIsAskedForOnce) {
    addMethod("TovIxRealNameRegister", "()V");
    for (int i = 0; i < 2; ++i) TovixSDKApi::nativeTovixOnAntiAddiction(false, true);
    step();
    EXPECT_EQ(timesCalled("TovIxRealNameRegister"), 1);
    EXPECT_TRUE(GameRecord::getInstance()->getIsOpenAntiAddiction());
    sdk->queryAntiAddiction();
    TovixSDKApi::nativeTovixOnAntiAddiction(false, true);
    TovixSDKApi::nativeTovixOnAntiAddiction(true, true);
    step();
    EXPECT_EQ(timesCalled("TovIxRealNameRegister"), 2);
    EXPECT_FALSE(GameRecord::getInstance()->getIsOpenAntiAddiction());
}

}  // namespace
