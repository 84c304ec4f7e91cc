#include "server/transport/ServerRequest.h"

#include "core/windows/AlertViewUI.h"
#include "support/ServerTest.h"

namespace Orvanta {
namespace {

class ServerRequestTest : public ServerTest {
protected:
    // How the last request ended for the caller: "told 1000 5".
    CodeDone<int> remember() {
        return [this](const std::string& code, int value) {
            heard.push_back(code + " " + std::to_string(value));
        };
    }
    static void readNumber(const std::string& body, int& value) {
        if (!body.empty()) value = std::stoi(body);
    }
    void ask(Failure failure) {
        ServerRequest("ask", "", failure, readNumber, remember(), {-1}).send();
        waitForReplies();
    }

    std::vector<std::string> heard;
};

}  // namespace

TEST_F(ServerRequestTest, TheCallerGetsWhatTheParserReads) {
    replies["ask"] = "10005";
    ask(Failure::alert);
    replies["ask"] = "1000";
    ask(Failure::alert);
    EXPECT_EQ(heard, (std::vector<std::string>{"1000 5", "1000 -1"}));
    EXPECT_EQ(openAlert(), nullptr);
}

// Each way to fail: whether an alert opens, how often the caller has heard before and after the tap on it,
// and how often the request was sent in the end.
TEST_F(ServerRequestTest, FailuresReachThePlayerAndTheCaller) {
    struct Case {
        Failure failure;
        const char* reply;
        bool hasAlert;
        std::size_t heardBefore;
        std::size_t heardAfter;
        std::size_t timesSent;
    };
    constexpr const char* kRefused = "1001";
    constexpr const char* kBroken = "";
    for (const Case& expected : std::vector<Case>{
             {Failure::silent, kRefused, false, 1, 1, 1},
             {Failure::notice, kRefused, false, 1, 1, 1},
             {Failure::alert, kRefused, true, 1, 1, 1},
             {Failure::retry, kRefused, true, 0, 0, 1},
             {Failure::retryAlways, kRefused, true, 0, 0, 2},
             {Failure::retryAtOnce, kRefused, true, 0, 0, 2},
             {Failure::retryToldAtOnce, kRefused, true, 1, 1, 1},
             {Failure::retryToldOnTap, kRefused, true, 0, 1, 1},
             {Failure::retryToldOnTapIfUnreached, kRefused, true, 0, 0, 1},
             {Failure::retryToldOnTapIfUnreached, kBroken, true, 0, 1, 1},
             {Failure::readAnyway, kRefused, false, 1, 1, 1},
         }) {
        SCOPED_TRACE(static_cast<int>(expected.failure));
        heard.clear();
        sent.clear();
        replies["ask"] = expected.reply;
        ask(expected.failure);
        EXPECT_EQ(openAlert() != nullptr, expected.hasAlert);
        EXPECT_EQ(heard.size(), expected.heardBefore);
        replies["ask"] = "1000";
        const std::size_t before = heard.size();
        if (expected.hasAlert) tapConfirm();
        EXPECT_EQ(heard.size(), expected.heardAfter);
        EXPECT_EQ(openAlert(), nullptr);
        run(2);
        EXPECT_EQ(sent.size(), expected.timesSent);
        EXPECT_EQ(heard.size(), std::max(before, expected.heardAfter) + expected.timesSent - 1);
    }
}

// No tap can tell them any more.
TEST_F(ServerRequestTest, BehindAnotherAlertWhoWaitsForTheTapHearsAtOnce) {
    replies["ask"] = "1001";
    ask(Failure::retry);
    ask(Failure::retry);
    EXPECT_TRUE(heard.empty());
    ask(Failure::retryToldOnTap);
    EXPECT_EQ(heard, std::vector<std::string>{"1001 -1"});
    tapConfirm();
    run(2);
    EXPECT_EQ(openAlert(), nullptr);
    EXPECT_EQ(heard.size(), 1u);
}

// Only a server's own refusal comes back for ever.
TEST_F(ServerRequestTest, WhoIsRefusedForGoodCanGiveUp) {
    for (const Failure failure : {Failure::retryAlways, Failure::retryAtOnce}) {
        heard.clear();
        replies["ask"] = "1001";
        ask(failure);
        tapConfirm();
        run(2);
        ASSERT_TRUE(openAlert());
        tapButton("Btn1");
        run(2);
        EXPECT_EQ(heard, std::vector<std::string>{"1001 -1"});
        EXPECT_EQ(openAlert(), nullptr);

        replies["ask"] = "";
        ask(failure);
        replies["ask"] = "1000";
        tapButton("Btn2");
        run(2);
        EXPECT_EQ(heard.size(), 2u);
    }
}

TEST_F(ServerRequestTest, UnseenRepetitionsEnd) {
    replies["ask"] = "1001";
    ask(Failure::resend);
    EXPECT_EQ(heard, std::vector<std::string>{"1001 -1"});
    EXPECT_EQ(sent.size(), 6u);
    EXPECT_EQ(openAlert(), nullptr);
}

TEST_F(ServerRequestTest, SomeCodesAreAnswersOfTheirOwn) {
    replies["ask"] = "1026";
    std::string taken;
    ServerRequest("ask", "", Failure::alert, readNumber, remember())
        .readFirst([&](const std::string&) { taken += "read, "; })
        .on("1026", [&](const ServerReply& reply) { taken += reply.code; })
        .send();
    waitForReplies();
    EXPECT_EQ(taken, "read, 1026");
    EXPECT_TRUE(heard.empty());

    replies["ask"] = "1099";
    ServerRequest("ask", "", Failure::silent, readNumber, remember()).alertOn("1099", "wrong!").send();
    waitForReplies();
    EXPECT_TRUE(openAlert());
    EXPECT_EQ(heard, std::vector<std::string>{"1099 0"});
}

TEST_F(ServerRequestTest, WhoeverIsBarredGetsOneExitAlertFromAnyRequest) {
    for (const char* code : {"0004", "1053"}) {
        replies["ask"] = code;
        sent.clear();
        int answers = 0;
        const Done<> done = [&answers](bool) { ++answers; };
        for (const Failure failure : {Failure::silent, Failure::resend, Failure::readAnyway, Failure::alert})
            ServerRequest("ask", "", failure, ignoreBody, done).send();
        waitForReplies();
        EXPECT_EQ(answers, 0);
        EXPECT_EQ(sent.size(), 4u);
        EXPECT_EQ(ModuleUI::s_waitingStack.size(), 1u);
        ModuleUI::clearAllWindow();
    }
}

}  // namespace Orvanta
