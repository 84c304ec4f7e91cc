#include "engine/io/AsyncLoader.h"

#include "support/EngineTest.h"

using namespace engine;

namespace {

class AsyncLoaderTest : public EngineTest {};

}  // namespace

TEST_F(AsyncLoaderTest, WhatAReplyAsksForIsAnsweredInALaterTurnHoweverSoonItIsDone) {
    answerHttp([](const HttpRequest&, const HttpClient::Answer& answer) { answer(200, "", ""); });
    bool isAsked = false, isAnswered = false;
    HttpRequest* request = HttpRequest::create();
    request->handler = [&](HttpClient*, HttpReply*) {
        isAsked = true;
        AsyncLoader::instance().load(nullptr, [&](const AsyncLoader::Result&) { isAnswered = true; });
        AsyncLoader::instance().waitUntilIdle();
    };
    HttpClient::instance().send(request);
    step();
    EXPECT_TRUE(isAsked);
    EXPECT_FALSE(isAnswered);
    step();
    EXPECT_TRUE(isAnswered);
}
