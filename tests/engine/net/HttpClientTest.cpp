#include "engine/net/HttpClient.h"

#include <gtest/gtest.h>

#include <thread>

#include "engine/base/Clock.h"
#include "support/EngineTest.h"
#include "testing/server/LoopbackServer.h"

using namespace engine;
using Orvanta::LoopbackServer;

namespace {

// What a handler saw, by the request's tag.
struct Seen {
    int times = 0;
    bool transferred = false;
    long status = 0;
    std::string error, data, headers;
};

class HttpClientTest : public EngineTest {
protected:
    void TearDown() override {
        client.shutdown();
        EngineTest::TearDown();
    }

    HttpRequest* ask(const std::string& url, const std::string& tag = "") {
        HttpRequest* request = HttpRequest::create();
        request->url = url;
        request->tag = tag;
        request->handler = [this](HttpClient*, HttpReply* reply) {
            Seen& one = seen[reply->request->tag];
            one = {one.times + 1, reply->transferred, reply->status,
                   reply->error,  reply->data,        reply->headers};
        };
        return request;
    }

    // Frames until the tag's handler has run. Its request ends by its own time-outs at the latest.
    bool waitFor(const std::string& tag = "") {
        while (!seen[tag].times) {
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
            step(1, 0.01f);
        }
        return seen[tag].times == 1;
    }

    bool exchange(const LoopbackServer& server, const std::string& tag,
                  HttpRequest::Method method = HttpRequest::Method::post) {
        HttpRequest* request = ask(server.url(), tag);
        request->method = method;
        client.send(request);
        return waitFor(tag) && seen[tag].transferred;
    }

    HttpClient& client = HttpClient::instance();
    std::map<std::string, Seen> seen;
};

TEST_F(HttpClientTest, SendsHeadersAndBytesAsGivenAndHandsBackTheRawHeaderBlock) {
    std::string received;
    const LoopbackServer server([&](const std::string& request) {
        received = request;
        return LoopbackServer::ok(std::string("a\0b", 3), "SMCODING: 2\r\nx-Odd:  kept\r\n");
    });
    HttpRequest* request = ask(server.url("/call"));
    request->method = HttpRequest::Method::post;
    request->data = std::string("\x01\0\x02", 3);
    request->headers = {"SMCoding: 2", "Content-Type: application/json; charset=utf-8"};
    client.send(request);
    EXPECT_EQ(seen[""].times, 0);
    ASSERT_TRUE(waitFor());

    EXPECT_TRUE(received.starts_with("POST /call HTTP/1.1\r\n")) << received;
    EXPECT_NE(received.find("SMCoding: 2\r\nContent-Type: application/json; charset=utf-8\r\n"),
              std::string::npos);
    EXPECT_EQ(received.find("Expect"), std::string::npos);
    EXPECT_TRUE(received.ends_with(std::string("\r\n\r\n\x01\0\x02", 7)));
    EXPECT_EQ(seen[""].data, std::string("a\0b", 3));
    EXPECT_EQ(
        seen[""].headers,
        "HTTP/1.1 200 OK\r\nSMCODING: 2\r\nx-Odd:  kept\r\nContent-Length: 3\r\nConnection: close\r\n\r\n");
}

TEST_F(HttpClientTest, EveryStatusIsATransfer) {
    const LoopbackServer server(
        [](const std::string&) { return "HTTP/1.1 500 Oh\r\nContent-Length: 2\r\n\r\nno"; });
    client.send(ask(server.url()));
    ASSERT_TRUE(waitFor());
    EXPECT_TRUE(seen[""].transferred);
    EXPECT_EQ(seen[""].status, 500);
    EXPECT_EQ(seen[""].data, "no");
}

TEST_F(HttpClientTest, FailuresAreReportedOnceAndNotBeforeHalfASecond) {
    const LoopbackServer server(
        [](const std::string&) { return "HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\npart"; });
    const std::map<std::string, std::string> urls{{"refused", "http://127.0.0.1:1/"},
                                                  {"no url", ""},
                                                  {"scheme", "file:///etc/hostname"},
                                                  {"cut off", server.url()}};
    for (const auto& [tag, url] : urls) client.send(ask(url, tag));
    const double sentAt = uptime();
    for (const auto& [tag, url] : urls) {
        ASSERT_TRUE(waitFor(tag)) << tag;
        EXPECT_GE(uptime(), sentAt + 0.5) << tag;
        EXPECT_FALSE(seen[tag].transferred) << tag;
        EXPECT_FALSE(seen[tag].error.empty()) << tag;
    }
    EXPECT_EQ(seen["cut off"].data, "part");
    for (int i = 0; i < 5; ++i) step();
    for (const auto& [tag, one] : seen) EXPECT_EQ(one.times, 1) << tag;
}

TEST_F(HttpClientTest, AReplyWithoutEndIsAFailure) {
    const LoopbackServer server([&](const std::string&) {
        return LoopbackServer::ok(std::string(HttpClient::kLongestReply + 1, 'a'));
    });
    client.send(ask(server.url()));
    ASSERT_TRUE(waitFor());
    EXPECT_FALSE(seen[""].transferred);
    EXPECT_LE(seen[""].data.size(), HttpClient::kLongestReply);
}

TEST_F(HttpClientTest, ASlowReplyHoldsUpNoOtherAndRunsIntoTheTimeOutOfItsSend) {
    const LoopbackServer server([](const std::string& request) {
        return request.starts_with("GET /slow") ? "" : LoopbackServer::ok("fast");
    });
    client.setReadTimeout(1);
    client.send(ask(server.url("/slow"), "slow"));
    client.setReadTimeout(90);
    client.send(ask(server.url("/fast"), "fast"));
    ASSERT_TRUE(waitFor("fast"));
    EXPECT_EQ(seen["slow"].times, 0);
    ASSERT_TRUE(waitFor("slow"));
    EXPECT_FALSE(seen["slow"].transferred);
}

TEST_F(HttpClientTest, GetFollowsRedirectsAndPostDoesNot) {
    const LoopbackServer server([](const std::string& request) -> std::string {
        if (request.find(" /old ") == std::string::npos) return LoopbackServer::ok("new");
        return "HTTP/1.1 302 Found\r\nLocation: /new\r\nContent-Length: 0\r\n\r\n";
    });
    client.send(ask(server.url("/old"), "get"));
    HttpRequest* post = ask(server.url("/old"), "post");
    post->method = HttpRequest::Method::post;
    client.send(post);
    ASSERT_TRUE(waitFor("get") && waitFor("post"));
    EXPECT_EQ(seen["get"].data, "new");
    EXPECT_EQ(seen["get"].headers.find("302"), std::string::npos);
    EXPECT_EQ(seen["post"].status, 302);
}

TEST_F(HttpClientTest, WhatIsPostedArrivesOnceThoughAKeptConnectionBreaks) {
    std::atomic<int> posts = 0, gets = 0;
    const LoopbackServer server([&](const std::string& request) {
        const bool isPost = request.starts_with("POST");
        if (++(isPost ? posts : gets) == 2) return std::string(LoopbackServer::kHangUp);
        return LoopbackServer::ok("", "Connection: keep-alive\r\n");
    });
    EXPECT_TRUE(exchange(server, "page", HttpRequest::Method::get));
    EXPECT_TRUE(exchange(server, "the page again", HttpRequest::Method::get));
    EXPECT_EQ(gets, 3);
    EXPECT_TRUE(exchange(server, "deed"));
    EXPECT_FALSE(exchange(server, "next deed"));
    EXPECT_EQ(posts, 2);
    EXPECT_TRUE(exchange(server, "the deed after"));
}

// The server may close it just then.
TEST_F(HttpClientTest, WhatIsPostedTrustsNoIdleConnection) {
    const LoopbackServer server([](const std::string&) {
        thread_local bool isKept = false;
        return std::exchange(isKept, true) ? std::string(LoopbackServer::kHangUp)
                                           : LoopbackServer::ok("", "Connection: keep-alive\r\n");
    });
    EXPECT_TRUE(exchange(server, "deed"));
    std::this_thread::sleep_for(std::chrono::milliseconds(3100));
    EXPECT_TRUE(exchange(server, "deed after a pause"));
}

TEST_F(HttpClientTest, CookiesSurviveARestart) {
    std::string received;
    const LoopbackServer server([&](const std::string& request) {
        received = request;
        return LoopbackServer::ok("", "Set-Cookie: session=42; Path=/\r\n");
    });
    client.enableCookies("cookieFile.txt");
    client.send(ask(server.url(), "first"));
    ASSERT_TRUE(waitFor("first"));
    EXPECT_EQ(received.find("Cookie"), std::string::npos);

    client.shutdown();
    client.enableCookies("cookieFile.txt");
    client.send(ask(server.url(), "second"));
    ASSERT_TRUE(waitFor("second"));
    EXPECT_NE(received.find("Cookie: session=42\r\n"), std::string::npos) << received;
}

TEST_F(HttpClientTest, ALateAnswerBringsBackNoFormerCookies) {
    std::atomic<bool> isFormerAsked = false, isFormerAnswered = false;
    std::string received;
    const LoopbackServer server([&](const std::string& request) {
        if (request.starts_with("GET /former")) {
            for (isFormerAsked = true; !isFormerAnswered;) std::this_thread::yield();
            return LoopbackServer::ok("", "Set-Cookie: session=1; Path=/\r\n");
        }
        received = request;
        return LoopbackServer::ok("", "Set-Cookie: session=2; Path=/\r\n");
    });
    client.enableCookies("cookieFile.txt");
    client.send(ask(server.url("/former"), "former"));
    while (!isFormerAsked) std::this_thread::yield();
    client.enableCookies("cookieFile.txt");
    client.send(ask(server.url(), "login"));
    const bool isLoggedIn = waitFor("login");
    isFormerAnswered = true;
    ASSERT_TRUE(isLoggedIn && waitFor("former"));
    client.send(ask(server.url(), "next"));
    ASSERT_TRUE(waitFor("next"));
    EXPECT_NE(received.find("Cookie: session=2\r\n"), std::string::npos) << received;
}

TEST_F(HttpClientTest, ATestTransportAnswersAtOnceLateOrNotAtAll) {
    HttpClient::Answer late;
    client.setReadTimeout(20);
    client.setTransport([&](const HttpRequest& request, HttpClient::Answer answer) {
        if (request.tag == "at once") answer(200, "", "data");
        if (request.tag == "late") late = answer;
    });
    for (const char* tag : {"at once", "late", "never"}) client.send(ask("http://server/", tag));
    EXPECT_EQ(seen["at once"].times, 0);
    step();
    EXPECT_EQ(seen["at once"].data, "data");

    late(0, "", "no route");
    step();
    EXPECT_EQ(seen["late"].times, 0);
    step(1, 0.5f);
    EXPECT_EQ(seen["late"].error, "no route");

    step(1, 19);
    EXPECT_EQ(seen["never"].times, 0);
    step(1, 1);
    step();
    EXPECT_EQ(seen["never"].times, 1);
    EXPECT_FALSE(seen["never"].transferred);
}

TEST_F(HttpClientTest, AHandlerMaySendAgain) {
    int asked = 0;
    client.setTransport([&](const HttpRequest&, const HttpClient::Answer& answer) {
        ++asked;
        answer(200, "", "");
    });
    HttpRequest* request = ask("http://server/");
    request->handler = [&](HttpClient* http, HttpReply* reply) {
        if (asked < 2) http->send(reply->request);
    };
    client.send(request);
    step();
    EXPECT_EQ(asked, 2);
    step();
    EXPECT_EQ(asked, 2);
}

}  // namespace
