#include "server/transport/SingleRequest.h"

#include "support/ServerTest.h"

namespace Orvanta {
namespace {

using SingleRequestTest = ServerTest;
using Turn = std::shared_ptr<SingleRequest>;

}  // namespace

// Whatever becomes of a request, the player can ask again.
TEST_F(SingleRequestTest, EndsWithItsAnswerItsHandlerOrThePlayersVisit) {
    for (const auto& end : std::vector<std::function<void(Turn&)>>{
             [](Turn& turn) { turn->noteAnswer(); }, [](Turn& turn) { turn = nullptr; },
             [](Turn&) { PlayerScoped::forgetAll(); }}) {
        Turn turn = SingleRequest::begin("list");
        EXPECT_FALSE(SingleRequest::begin("list"));
        EXPECT_TRUE(SingleRequest::begin("another list"));
        end(turn);
        const Turn next = SingleRequest::begin("list");
        EXPECT_TRUE(next);
        // An answer from before says nothing of this one.
        if (turn) turn->noteAnswer();
        EXPECT_TRUE(SingleRequest::isUnderWay("list"));
    }
}

TEST_F(SingleRequestTest, WhatTheGameAsksByItselfHindersNoPlayer) {
    const Turn unseen = [nobodyWaits = std::make_unique<AskedUnseen>()] {
        return SingleRequest::begin("list");
    }();
    const Turn players = SingleRequest::begin("list");
    EXPECT_TRUE(players);
    EXPECT_FALSE(SingleRequest::begin("list"));
}

// Such a failure tells nobody.
TEST_F(SingleRequestTest, EndsWithAFailureThatTheCallerNeverHearsOf) {
    replies["getList"] = "1001";
    ServerRequest("getList", "", {Failure::alertOnly, harmless}, ignoreBody,
                  std::function([turn = SingleRequest::begin("list")](bool) { FAIL(); }))
        .send();
    waitForReplies();
    tapConfirm();
    run(2);
    EXPECT_FALSE(SingleRequest::isUnderWay("list"));
}

}  // namespace Orvanta
