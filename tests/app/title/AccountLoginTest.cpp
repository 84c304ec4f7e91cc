#include "app/title/CoverTest.h"
#include "config/LocaleManager.h"
#include "core/text/KeywordStringVerifier.h"

namespace Orvanta {
namespace {

class AccountLoginTest : public CoverTest {
protected:
    void SetUp() override {
        CoverTest::SetUp();
        replies["quenmarks/login"] = R"(1000{"lastId":1,"servers":{"1":{"id":1,"name":"East"}}})";
    }
    static WebServers& servers() { return *WebServers::getInstance(); }
    std::string sentDigest() const {
        const std::string& body = sent.back().body;
        const std::size_t start = body.find("\"pw\":\"") + 6;
        return body.substr(start, body.find('"', start) - start);
    }
};

TEST_F(AccountLoginTest, AnAccountAndItsPasswordLeadToTheServers) {
    cover->showLoginUI(true, false);
    typeInto("LoginNode/ac", "hero");
    typeInto("LoginNode/pw", "secret");
    tapPart("LoginNode/login");
    tapPart("LoginNode/login");
    EXPECT_EQ(countSent("quenmarks/login"), 1) << "one login at a time";
    waitForReplies();
    EXPECT_EQ(sentDigest(), getPasswordDigest("hero", "secret"));
    EXPECT_FALSE(part("LoginNode")->isVisible());
    EXPECT_TRUE(part("ServerSelectNode")->isVisible());
}

TEST_F(AccountLoginTest, ARefusedLoginCanBeTriedAgain) {
    replies["quenmarks/login"] = "1005";
    cover->showLoginUI(true, false);
    typeInto("LoginNode/ac", "hero");
    for (int attempt = 1; attempt <= 2; ++attempt) {
        typeInto("LoginNode/pw", "x");
        tapPart("LoginNode/login");
        waitForReplies();
        EXPECT_EQ(countSent("quenmarks/login"), attempt);
        EXPECT_TRUE(part("LoginNode")->isShown());
    }
}

TEST_F(AccountLoginTest, TheRememberedAccountNeedsNoTyping) {
    servers().saveACCache("hero", "digest", true);
    servers().loadACCache();
    cover->showLoginUI(true, false);
    EXPECT_EQ(textOf("autoLoginNode/ac"), "hero");
    EXPECT_FALSE(part("LoginNode")->isVisible());
    tapPart("autoLoginNode/loginBtn");
    waitForReplies();
    EXPECT_EQ(countSent("quenmarks/login"), 1);
    EXPECT_TRUE(part("ServerSelectNode")->isVisible());
}

TEST_F(AccountLoginTest, OtherAccountsNeedAPassword) {
    servers().saveACCache("hero", "digest", true);
    cover->showLoginUI(true, false);
    tapPart("autoLoginNode/moreBtn");
    tapPart("LoginNode/login");
    EXPECT_TRUE(isRead(localized("InputAC")));
    typeInto("LoginNode/ac", "villain");
    tapPart("LoginNode/login");
    EXPECT_TRUE(isRead(localized("InputPW")));
    EXPECT_TRUE(sent.empty());

    tapPart("LoginNode/return");
    EXPECT_TRUE(part("autoLoginNode")->isVisible());
}

TEST_F(AccountLoginTest, ARefusedLoginLeavesTheRememberedAccount) {
    servers().saveACCache("hero", "secret", false);
    cover->showLoginUI(true, false);
    tapPart("autoLoginNode/moreBtn");
    replies["quenmarks/login"] = "1005";
    typeInto("LoginNode/ac", "hera");
    typeInto("LoginNode/pw", "secret");
    tapPart("LoginNode/login");
    waitForReplies();
    tapPart("LoginNode/return");
    EXPECT_EQ(textOf("autoLoginNode/ac"), "hero");
    tapPart("autoLoginNode/loginBtn");
    waitForReplies();
    EXPECT_EQ(sentDigest(), getPasswordDigest("hero", "secret"));
}

TEST_F(AccountLoginTest, TheFormsStayAboveTheKeyboard) {
    cover->showLoginUI(true, false);
    const float before = part("LoginNode")->getPositionY();
    tapPart("LoginNode/ac");
    EXPECT_EQ(part("LoginNode")->getPositionY(), before + 320);
    tapPart("LoginNode/pw");
    run(1);
    EXPECT_EQ(part("LoginNode")->getPositionY(), before + 320) << "the next field keeps it open";
    tap(5, 5);
    run(1);
    EXPECT_EQ(part("LoginNode")->getPositionY(), before);
}

TEST_F(AccountLoginTest, ASignupTellsWhatToMend) {
    KeywordStringVerifier::getInstance()->resetKeywords({"badword"});
    cover->showLoginUI(true, false);
    tapPart("LoginNode/signup");
    struct Case {
        const char *account, *password, *repeated, *notice;
    };
    for (const auto& [account, password, repeated, notice] :
         {Case{"", "pw", "pw", "InputAC"}, Case{"a_b@c", "pw", "pw", "id_dont_have_at"},
          Case{"a_b", "pw", "pw", "id_dont_have_underline"}, Case{"ab", "", "", "InputPW"},
          Case{"ab", "pw1", "pw2", "ConfirmPW"}, Case{"abadword", "pw", "pw", "id_illegal_words"}}) {
        part<TextNode>("signupNode/ac")->setString(account);
        part<TextNode>("signupNode/pw")->setString(password);
        part<TextNode>("signupNode/repw")->setString(repeated);
        tapPart("signupNode/signup");
        EXPECT_TRUE(isRead(localized(notice))) << notice;
    }
    EXPECT_TRUE(sent.empty());
    KeywordStringVerifier::deleteInstance();
}

TEST_F(AccountLoginTest, ANewAccountLogsInAtOnce) {
    cover->showLoginUI(true, false);
    tapPart("LoginNode/signup");
    typeInto("signupNode/ac", "he[ro");
    typeInto("signupNode/pw", "secret");
    typeInto("signupNode/repw", "secret");
    tapPart("signupNode/signup");
    waitForReplies();
    EXPECT_TRUE(isRead("[]" + localized("Account:") + "he[]]ro")) << "a bracket is no markup";
    tapButton("Btn3");
    EXPECT_FALSE(part("signupNode")->isVisible());
    EXPECT_EQ(textOf("autoLoginNode/ac"), "he[ro");
    run(kAnimation);
    tapPart("autoLoginNode/loginBtn");
    waitForReplies();
    EXPECT_EQ(sentDigest(), getPasswordDigest("he[ro", "secret"));
}

TEST_F(AccountLoginTest, HastyTapsSignUpOnceAndALostAnswerLeavesTheNextTry) {
    servers().saveACCache("hero", "digest", true);
    cover->showLoginUI(false, false);
    tapPart("LoginNode/signup");
    for (const char* field : {"signupNode/ac", "signupNode/pw", "signupNode/repw"}) typeInto(field, "hera");
    // A broken connection takes a moment to fail.
    replies["quenmarks/sign"] = replies["quenmarks/oneKeySign"] = "";
    for (std::size_t tries = 1; tries <= 2; ++tries) {
        for (const char* button : {"onkeySignup", "onkeySignup", "signup"})
            tapPart(std::string("signupNode/") + button);
        EXPECT_EQ(sent.size(), tries);
        waitForReplies();
        tapConfirm();
        run(kAnimation);
    }
    tapPart("signupNode/signup");
    tapPart("signupNode/return");
    tapPart("autoLoginNode/loginBtn");
    EXPECT_EQ(sent.size(), 3u);
}

TEST_F(AccountLoginTest, TheServerCanInventAnAccount) {
    replies["quenmarks/oneKeySign"] = R"(1000{"ac":"guest7","pw":"pw7"})";
    cover->showLoginUI(true, false);
    tapPart("LoginNode/signup");
    tapPart("signupNode/onkeySignup");
    waitForReplies();
    EXPECT_TRUE(isRead(localized("Account:") + "guest7"));
    EXPECT_TRUE(isRead(localized("PassWord:") + "pw7"));
    tapButton("Btn3");
    EXPECT_EQ(textOf("autoLoginNode/ac"), "guest7");
}

}  // namespace
}  // namespace Orvanta
