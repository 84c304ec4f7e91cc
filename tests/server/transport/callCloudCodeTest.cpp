#include "server/transport/callCloudCode.h"

#include "core/files/Cryptor.h"
#include "engine/ui/WebView.h"
#include "record/GameRecord.h"
#include "support/ServerTest.h"

namespace Orvanta {
namespace {

class CallCloudCodeTest : public ServerTest {
protected:
    // Answers this and sees what comes out.
    ServerReply call(long status, const std::string& headers, const std::string& data) {
        answerHttp([=, this](const HttpRequest& request, const HttpClient::Answer& answer) {
            asked = request;
            answer(status, headers, data);
        });
        ServerReply reply{"none", ""};
        callCloudCode([&](const ServerReply& result) { reply = result; }, url, body, "ask");
        waitForReplies();
        return reply;
    }

    struct Asked {
        Asked& operator=(const HttpRequest& request) {
            url = request.url;
            data = request.data;
            tag = request.tag;
            headers = request.headers;
            return *this;
        }
        std::string url, data, tag;
        std::vector<std::string> headers;
    } asked;
    std::string url = "http://host/ask/", body;
};

std::string cipher(const std::string& text) {
    return Cryptor::EncryptForWeb(WebServers::getCompressString(text));
}

}  // namespace

TEST_F(CallCloudCodeTest, RequestsArePackedAndEnciphered) {
    call(200, "", "1000");
    EXPECT_EQ(asked.data, "");
    body = R"({"id":"剑"})";
    call(200, "", "1000");
    EXPECT_EQ(WebServers::getDecompressString(Cryptor::DecryptForWeb(asked.data)), body);
    EXPECT_EQ(asked.url + asked.tag, "http://host/ask/ask");
    EXPECT_EQ(asked.headers,
              (std::vector<std::string>{"SMCoding: 2", "Content-Type: application/json; charset=utf-8"}));
}

TEST_F(CallCloudCodeTest, EveryReplyGivesACode) {
    struct Case {
        long status;
        const char* headers;
        std::string data;
        const char* code;
        std::string body;
        bool hasAlert;
    };
    const std::string large(100000, 'x');
    for (const Case& expected : std::vector<Case>{
             {200, "", "1000{}", "1000", "{}", false},
             {200, "SMCODING: 2\r\n", cipher("1025" + large), "1025", large, false},
             {200, "", "1000", "1000", "", false},
             {200, "", "100x{}", "100x", "", false},
             {200, "", "100", "", "", false},
             {200, "SMCODING: 2\r\n", cipher("10"), "", "", false},
             {200, "SMCODING: 2\r\n", "no cipher at all", "", "", true},
             {500, "", "", "9999", "response failed : ", false},
             {404, "", "<html>", "9999", "response failed : <html>", true},
         }) {
        const ServerReply reply = call(expected.status, expected.headers, expected.data);
        EXPECT_EQ(reply.code, expected.code) << expected.data;
        EXPECT_EQ(reply.body, expected.body) << expected.data;
        EXPECT_EQ(openAlert() != nullptr, expected.hasAlert) << expected.data;
        ModuleUI::clearAllWindow();
    }
}

TEST_F(CallCloudCodeTest, TheLogNamesWhoDoesNotAnswerButNoPassword) {
    struct Case {
        long status;
        const char* url;
        std::string line;
    };
    for (const Case& expected : std::vector<Case>{
             {0, "http://host/ask/", "no answer from http://host/ask/"},
             {404, "http://me:secret/secret@host/ask/", "status 404 from http://host/ask/"},
             {200, "http://host/ask/?who=me@secret/secret", "unreadable answer from http://host/ask/"}}) {
        std::vector<std::string> lines;
        setLogListener([&](const std::string& logged) { lines.push_back(logged); });
        url = expected.url;
        call(expected.status, "", "");
        EXPECT_THAT(lines, testing::Contains(expected.line));
        EXPECT_THAT(lines, testing::Each(testing::Not(testing::HasSubstr("secret"))));
    }
    setLogListener(nullptr);
}

TEST_F(CallCloudCodeTest, ThePageInPlaceOfAReplyCanBeSeen) {
    call(502, "", "<html>down</html>");
    tapButton("Btn3");
    ASSERT_FALSE(ModuleUI::s_waitingStack.empty());
    const auto* view = dynamic_cast<WebView*>(ModuleUI::s_waitingStack.back()->getChildren().front());
    ASSERT_TRUE(view);
    EXPECT_EQ(view->getHTML(), "<html>down</html>");
    run(kAnimation);
    tap(100, 100);
    EXPECT_TRUE(ModuleUI::s_waitingStack.empty());
}

TEST_F(CallCloudCodeTest, NoticesRideOnAnyReply) {
    call(200, "", R"(1001{"notifyInfoMap": {"chargeUserCount": "7"}})");
    EXPECT_EQ(GameRecord::getInstance()->getServerUserChargeCount(), 7);
}

TEST_F(CallCloudCodeTest, FailuresAreKeptOnlyWhereTheirFolderExists) {
    std::filesystem::remove_all(writablePath() + "networkLog");
    call(500, "", "");
    EXPECT_FALSE(std::filesystem::exists(writablePath() + "networkLog"));
    std::filesystem::create_directory(writablePath() + "networkLog");
    call(500, "", "");
    EXPECT_FALSE(std::filesystem::is_empty(writablePath() + "networkLog"));
}

TEST_F(CallCloudCodeTest, WhatInflatesBeyond64MBIsBroken) {
    for (const std::size_t size : {64 << 20, (64 << 20) + 1}) {
        const std::string packed = WebServers::getCompressString(std::string(size, ' '));
        EXPECT_EQ(WebServers::getDecompressString(packed).size(), size == 64 << 20 ? size : 0);
    }
}

}  // namespace Orvanta
