#include <regex>
#include <utility>

#include "app/platform/channels/TovixSDKApi.h"
#include "app/platform/java/AppActivity.h"
#include "app/start/GameIniter.h"
#include "app/title/CoverTest.h"
#include "app/title/PublisherLogin.h"
#include "engine/io/FileUtils.h"
#include "engine/layout/LayoutLoader.h"

namespace Orvanta {
namespace {

// Remembers how often it was asked to log in, and answers when the test does.
class Publisher : public ThirdPlugin {
public:
    bool useOrvantaLoginSystem() override { return false; }
    bool isThirdSDKInited() override { return isReady; }
    bool hasSwitchFunc() override { return true; }
    bool manualInitThirdSDK() override {
        isReady = std::exchange(isNextStartGood, true);
        if (const auto handler = initHandler) handler(isReady);
        return true;
    }
    bool setThirdSDKInitHandler(const std::function<void(bool)>& handler) override {
        initHandler = handler;
        return true;
    }
    bool setLogoutInLoginPhaseHandler(const std::function<void()>& handler) override {
        logoutHandler = handler;
        return true;
    }
    void login(const TextHandler& onSuccess, const TextHandler& onFailure, bool switchAccount) override {
        ++(switchAccount ? switches : logins);
        success = onSuccess;
        failure = onFailure;
    }

    bool isReady = true;
    bool isNextStartGood = true;
    int logins = 0;
    int switches = 0;
    TextHandler success;
    TextHandler failure;
    std::function<void(bool)> initHandler;
    std::function<void()> logoutHandler;
};

class PublisherLoginTest : public CoverTest {
protected:
    void SetUp() override {
        CoverTest::SetUp();
        auto created = std::make_unique<Publisher>();
        publisher = created.get();
        ThirdPlugin::setInstance(std::move(created));
        replies["quenmarks/login"] = R"(1000{"lastId":1,"servers":{"1":{"id":1,"name":"East"}}})";
    }
    void TearDown() override {
        getRestartAppCommand().clear();
        GameIniter::getInstance()->setEnableRelogin(0);
        CoverTest::TearDown();
    }

    // The login's own first step comes a frame later.
    void showLogin() {
        cover->showLoginUI(true, false);
        step(2);
    }

    static constexpr const char* kResult = R"({"ac":"hero","pw":"token"})";
    Publisher* publisher = nullptr;
};

TEST_F(PublisherLoginTest, AfterARefusalATapLogsIn) {
    showLogin();
    EXPECT_EQ(publisher->logins, 1);
    publisher->failure("cancelled");
    tapPart("sdk-login-btn");
    step(2);
    EXPECT_EQ(publisher->logins, 2);
    publisher->success(kResult);
    EXPECT_FALSE(part("sdk-login-btn")->isVisible());
    EXPECT_EQ(textOf("version-label").substr(0, 5), "hero_");
    waitForReplies();
    EXPECT_TRUE(part("ServerSelectNode")->isVisible());
    EXPECT_EQ(WebServerWaitUI::getUI()->getRequestCount(), 0);
}

TEST_F(PublisherLoginTest, ALoginWithoutAnAccountCanBeRepeated) {
    showLogin();
    for (const char* result : {"no JSON", "{}", R"({"ac":7})"}) {
        publisher->success(result);
        EXPECT_TRUE(part("sdk-login-btn")->isVisible()) << result;
    }
    EXPECT_TRUE(sent.empty());
}

TEST_F(PublisherLoginTest, AnSDKThatFailsToStartIsStartedAgain) {
    publisher->isReady = publisher->isNextStartGood = false;
    showLogin();
    EXPECT_EQ(publisher->logins, 0);
    tapPart("sdk-login-btn");
    step(2);
    EXPECT_EQ(publisher->logins, 0);
    tapPart("sdk-login-btn");
    step(2);
    EXPECT_EQ(publisher->logins, 1);
}

TEST_F(PublisherLoginTest, AnAccountThatTheServerRefusesLeadsBackToTheLogin) {
    replies["quenmarks/login"] = "1005";
    showLogin();
    publisher->success(kResult);
    waitForReplies();
    tapConfirm();
    run(2);
    EXPECT_EQ(publisher->logins, 1);
    run(1);
    EXPECT_EQ(publisher->logins, 2);
}

TEST_F(PublisherLoginTest, WhenNoAccountComesForATokenThePlayerReadsWhy) {
    replies["quenmarks/loginTovix"] = "1013";
    TovixSDKApi::getInstance()->m_loginHandler = [](bool, const std::string&) {};
    TovixSDKApi::nativeTovIxOnLogin(true, "token");
    waitForReplies();
    EXPECT_TRUE(isRead(WebServers::getErrorCodeDesc("1013")));
    TovixSDKApi::deleteInstance();
}

TEST_F(PublisherLoginTest, WhoLeavesTheServersIsNotLoggedInAgainByItself) {
    WebServers::getInstance()->saveACCache("hero", "digest", true);
    cover->showSelectUI();
    tapPart("ServerSelectNode/back-btn");
    run(1);
    EXPECT_TRUE(part("sdk-login-btn")->isShown());
    EXPECT_EQ(publisher->logins, 0);
    tapPart("sdk-login-btn");
    step(2);
    EXPECT_EQ(publisher->logins, 1);
}

TEST_F(PublisherLoginTest, ALogoutLeadsBackAlsoAfterAServerCouldNotBeEntered) {
    replies["loginServer"] = "1001";
    WebServers::getInstance()->saveACCache("hero", "digest", true);
    cover->showSelectUI();
    tapPart("ServerSelectNode/StartBtn");
    waitForReplies();
    publisher->logoutHandler();
    run(1);
    EXPECT_FALSE(part("ServerSelectNode")->isVisible());
    EXPECT_TRUE(part("sdk-login-btn")->isShown());
}

TEST_F(PublisherLoginTest, TheActivityCanOrderTheNextLogin) {
    struct Case {
        std::string command;
        int relogin, logins, switches, requests;
    };
    for (const auto& [command, relogin, logins, switches, requests] :
         {Case{"logout", 0, 0, 1, 0}, Case{"login:", 2, 1, 0, 0}, Case{"login", 2, 1, 0, 0},
          Case{std::string("login:") + kResult, 0, 1, 0, 0},
          Case{std::string("login:") + kResult, 2, 0, 0, 1}}) {
        publisher->logins = publisher->switches = 0;
        sent.clear();
        getRestartAppCommand() = command;
        GameIniter::getInstance()->setEnableRelogin(relogin);
        showLogin();
        step();
        EXPECT_EQ(publisher->logins, logins) << command;
        EXPECT_EQ(publisher->switches, switches) << command;
        EXPECT_EQ(countSent("quenmarks/login"), requests) << command;
        getRestartAppCommand().clear();
        waitForReplies();
        cover->showLoginLoadingFlower(false);
    }
}

TEST_F(PublisherLoginTest, TheOtherChannelLogsInToo) {
    cover->publisherLogin().showLoginYSDKUI(false, false);
    step(2);
    EXPECT_TRUE(part("YSDK-node")->isVisible());
    tapPart("YSDK-node/qq-btn");
    cover->showLoginLoadingFlower(false);
    cover->publisherLogin().onYSDKQQBtnClicked();
    EXPECT_EQ(WebServerWaitUI::getUI()->getRequestCount(), 1);
}

TEST_F(PublisherLoginTest, ALayoutMayDoWithoutTheButtonsOfAChannel) {
    constexpr char kFile[] = "CoverUI/LoadingCoverLayer.csb";
    const FileUtils& files = FileUtils::instance();
    files.createDirectory("CoverUI");
    files.writeFile(
        kFile, std::regex_replace(files.readFile(kFile), std::regex("sdk-login-btn|YSDK-node"), "other"));
    layout_loader::clearCache();
    openCover();
    showLogin();
    publisher->failure("cancelled");
    run(6);
    EXPECT_EQ(publisher->logins, 2);
    cover->publisherLogin().showLoginYSDKUI(false, false);
    EXPECT_TRUE(isRead("fatal error ysdk node missed"));
    layout_loader::clearCache();
}

}  // namespace
}  // namespace Orvanta
