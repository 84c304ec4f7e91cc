/*
 * Checks how changes made in play reach the server, and whose they are when an upload fails.
 * CacheWebserversData takes a change in, WaitingChanges lists it until the server has accepted it,
 * and an upload sends the list, followed by the counters in WaitingProgress. The tests let replies
 * fail or stay away, switch between accounts, log out or quit in the middle, and then read from
 * sent what went up, in which order and for whom.
 */
#include "app/start/GameIniter.h"
#include "config/ConfigDataManager.h"
#include "record/GameRecord.h"
#include "record/json/JsonParser.h"
#include "record/types/MailData.h"
#include "server/pending/CacheWebserversData.h"
#include "server/pending/WaitingChanges.h"
#include "server/pending/WaitingProgress.h"
#include "server/record/RecordWatch.h"
#include "support/ServerTest.h"
#include "town/hub/PlayTimeCounter.h"

namespace Orvanta {
namespace {

class ServerSessionProgressTest : public ServerTest {
protected:
    // The singleton outlives a test, and what waits in it would turn up in the requests of the
    // next one.
    void TearDown() override {
        CacheWebserversData::deleteInstance();
        ServerTest::TearDown();
    }
    static CacheWebserversData& waiting() { return *CacheWebserversData::getInstance(); }
    // An empty change inserts nothing and only asks for an upload of what waits already. The
    // callback holds its own copy of the name, as the caller's string is gone when the reply
    // comes; it adds the name and a space, so "" leaves a single space in heard.
    void upload(const std::string& change) {
        if (!change.empty()) waiting().insertOper(OPTYPE_UNLOCK_MAP, change, true);
        WebServers::getInstance()->uploadCacheWebserversOper([=, this](bool) { heard += change + " "; });
    }
    // Server 2 is put into the list by hand, after the login's reply has been handled, because
    // enterGame() needs an entry for it. When this returns, the login and the entering have both
    // been answered.
    void enterAs(const std::string& account) {
        WebServers& servers = *WebServers::getInstance();
        servers.login(account, "secret", nullptr);
        waitForReplies();
        servers.m_loginInfo.servers[2] = {.id = 2};
        servers.enterGame(2, [](bool) {});
        waitForReplies();
    }
    // The changes in the order in which they were sent.
    std::string sentChanges() const {
        std::string changes;
        // Looks only at how a param begins, and tries a, b and c in this order for each request.
        // The order is thus exact between requests, but a body with b before a would also give
        // "ab".
        for (const Sent& request : sent)
            for (const char* change : {"a", "b", "c"})
                if (request.body.find(std::string("\"param\":\"") + change) != std::string::npos)
                    changes += change;
        return changes;
    }

    // Each name is followed by a space, the last one too, so expected strings end with one.
    std::string functions() const {
        std::string names;
        for (const Sent& request : sent) names += request.function + " ";
        return names;
    }

    std::string heard;
};

}  // namespace

TEST_F(ServerSessionProgressTest, ChangesGoUpInOrderAndOnce) {
    // With nothing waiting the callback comes at once and no request is made.
    upload("");
    EXPECT_EQ(heard, " ");
    EXPECT_TRUE(sent.empty());
    upload("a");
    // Inserted while the request for "a" is still open. It must neither join that one nor start a
    // second beside it, and its callback waits as well.
    upload("b");
    EXPECT_EQ(heard, " ") << "the second waits for its own request";
    waitForReplies();
    EXPECT_EQ(heard, " a b ");
    EXPECT_EQ(sentChanges(), "ab");
    EXPECT_TRUE(WaitingChanges::getInstance()->list().empty());
}

// Unseen: nobody has asked for it.
TEST_F(ServerSessionProgressTest, WhatFailsGoesUpWithTheNext) {
    // Both ways to fail: the server refuses, or its reply is empty.
    for (const char* failure : {"1001", ""}) {
        heard.clear();
        sent.clear();
        replies["uploadCacheWebserversOper"] = failure;
        upload("a");
        waitForReplies();
        EXPECT_EQ(openAlert(), nullptr) << "nobody has asked for it";
        // The callback of a failed upload isn't called, not even later when the change goes up
        // with "b": heard ends as "b ", without an "a ".
        EXPECT_EQ(heard, "");
        // Replacing the whole map removes the failure and provides a record for whoever asks for
        // one after it.
        replies = {{"getAllRecord", R"(1000{"gold": 5})"}};
        upload("b");
        waitForReplies();
        EXPECT_EQ(heard, "b ");
        // The first "a" is from the failed request; then "a" goes again, ahead of "b".
        EXPECT_EQ(sentChanges(), "aab");
    }
}

TEST_F(ServerSessionProgressTest, ProgressFollowsTheChangesAlsoWhenThoseAreRefused) {
    // Three of the four uploads are refused. uploadAchForDM keeps the default reply, so that one
    // succeeds among them.
    replies["uploadCacheWebserversOper"] = replies["uploadAch"] = replies["uploadStatisticsData"] = "1001";
    WaitingProgress& progress = WaitingProgress::change();
    progress.m_tmpCacheAchMap[2300].processCount = 1;
    progress.m_tmpCacheStatisticsMap["statistics_deadTimes"] = 2;
    progress.m_dayMissions.noteAdvance("stages", {.processCount = 3}, 0);
    upload("a");
    waitForReplies();
    EXPECT_EQ(functions(), "uploadCacheWebserversOper uploadAch uploadStatisticsData uploadAchForDM ");
    // One achievement and one statistic are left, 1 + 1 = 2, since their uploads were refused; the
    // day's mission was accepted and is gone.
    EXPECT_EQ(progress.m_tmpCacheAchMap.size() + progress.m_tmpCacheStatisticsMap.size(), 2u);
    EXPECT_TRUE(progress.m_dayMissions.list().empty());

    sent.clear();
    // Without entries the default replies hold again, and those count as success. The next round
    // sends what was refused and leaves out uploadAchForDM, for which nothing waits any more.
    replies.clear();
    upload("");
    waitForReplies();
    EXPECT_EQ(functions(), "uploadCacheWebserversOper uploadAch uploadStatisticsData ");
    EXPECT_TRUE(progress.m_tmpCacheAchMap.empty() && progress.m_tmpCacheStatisticsMap.empty());
}

// What failed for one player must not end in the file of the next.
TEST_F(ServerSessionProgressTest, WhoeverLogsInInheritsNoUploads) {
    replies["loginServer"] = R"(1000{"gold": 5})";
    replies["uploadCacheWebserversOper"] = "1001";
    enterAs("ayla");
    // Refused, so the change still waits when the next player logs in.
    upload("a");
    waitForReplies();
    enterAs("ben");
    // Still the one "a" of ayla's own failed upload: neither ben's login nor his entering has
    // carried it.
    EXPECT_EQ(sentChanges(), "a");
    EXPECT_TRUE(WaitingChanges::getInstance()->list().empty());
    // Her change was kept for her while ben played and goes out again now, which makes the second
    // "a".
    enterAs("ayla");
    EXPECT_EQ(sentChanges(), "aa");
}

// Both own a piece with this id.
TEST_F(ServerSessionProgressTest, APieceThatWasPutOnStaysThereThoughSomebodyElseHasPlayed) {
    // With empty replies no upload succeeds, so the change of equipment can't reach the server and
    // has to survive on the device.
    replies["uploadCacheWebserversOper"] = "";
    const auto enterWith = [this](const std::string& account, const std::string& piece) {
        replies["loginServer"] = R"(1000{"characterEntMap": {"1": {"id": 1, "infoId": "hero"}},
            "equipMap": {"7": {"id": 7, "chId": -1, "infoId": ")" +
                                 piece + "\"}}}";
        JsonParser::resetLoginState();
        enterAs(account);
    };
    enterWith("ayla", "ring");
    // Character 1 puts on piece 7. The server knows nothing of it and goes on sending chId -1.
    waiting().insertOper(OPTYPE_EQUIP_CHANGE, R"({"id": "1", "equipMap": {"0": 7}})", true);
    enterWith("ben", "axe");
    enterWith("ayla", "ring");
    // The record just received says -1, so the 1 can come only from ayla's waiting change, applied
    // on top of it. Ben's record has the same ids 1 and 7, and applying the change there would
    // have used it up or lost it.
    EXPECT_EQ(GameRecord::getInstance()->m_equipDataMap.at(7).m_equipCharInstanceId, 1);
}

TEST_F(ServerSessionProgressTest, ALessonWhoseUploadFailsIsOfWhoHasLearntIt) {
    replies["loginServer"] = R"(1000{"gold": 5})";
    replies["uploadGuideStatus"] = "";
    enterAs("ayla");
    GameRecord::getInstance()->m_guideStatusMap["first"] = true;
    WebServers::uploadGuideStatusMap(nullptr);
    // ben comes first: the lesson that ayla couldn't upload must not go up under his name, and
    // must still be there when she returns.
    for (const char* account : {"ben", "ayla"}) {
        enterAs(account);
        // After the login's record.
        serverSession().uploadCacheWebserversOper([](bool) {});
        waitForReplies();
        // One check for both: for ben the lesson must be missing, for ayla it must be in the last
        // request. The std::string makes this a comparison of text and not of pointers.
        EXPECT_EQ(sent.back().body.find("first") != std::string::npos, account == std::string("ayla"));
    }
}

TEST_F(ServerSessionProgressTest, TheGameEndsWithoutTheServer) {
    replies["uploadCacheWebserversOper"] = "";
    upload("a");
    waitForReplies();
    // Added after the failed upload, so that quitting finds an old change and a new one.
    waiting().insertOper(OPTYPE_EQUIP_CHANGE, "b", false);
    bool hasEnded = false;
    // Quitting tries once more to upload, so the end comes only with the reply; a failed reply is
    // enough.
    WebServers::getInstance()->uploadBeforeQuit([&] { hasEnded = true; });
    EXPECT_FALSE(hasEnded);
    waitForReplies();
    EXPECT_TRUE(hasEnded);

    // Reads the changes back from the disk. Both must have been saved, in their order, before the
    // game was allowed to end.
    waiting().load();
    ASSERT_EQ(WaitingChanges::getInstance()->list().size(), 2u);
    EXPECT_EQ(WaitingChanges::getInstance()->list()[0].param + WaitingChanges::getInstance()->list()[1].param,
              "ab");
}

TEST_F(ServerSessionProgressTest, TheGameEndsAlsoWhenTheServerIsSilent) {
    // Takes the requests and never answers them, so that only a time limit can end the waiting.
    answerHttp([](const HttpRequest&, const HttpClient::Answer&) {});
    upload("a");
    bool hasEnded = false;
    WebServers::getInstance()->uploadBeforeQuit([&] { hasEnded = true; });
    // Places the limit between 9 and 9 + 2 = 11: long enough for a slow server, yet not endless.
    run(9);
    EXPECT_FALSE(hasEnded);
    run(2);
    EXPECT_TRUE(hasEnded);
    // Giving up is no success: the change was never confirmed and must stay in the list.
    EXPECT_EQ(WaitingChanges::getInstance()->list().size(), 1u);
}

TEST_F(ServerSessionProgressTest, ALogoutLeavesNoUploadUnderWayForGood) {
    replies["loginServer"] = R"(1000{"gold": 5})";
    enterAs("ayla");
    // Asks to quit, lets the open replies come in and tells whether the end was reported by then.
    // An upload that still counts as under way would hold it up.
    const auto endsSoon = [&] {
        bool hasEnded = false;
        WebServers::getInstance()->uploadBeforeQuit([&] { hasEnded = true; });
        waitForReplies();
        return hasEnded;
    };
    // While a record is missing, an upload waits for it before it sends anything. Leaving the game
    // has to end this wait, since no record will come any more.
    RecordWatch::getInstance()->noteUnheard();
    upload("a");
    ServerSession::leaveGame();
    EXPECT_TRUE(endsSoon()) << "it waited for a record";

    enterAs("ayla");
    // Only the requests of "b" and "c" are to be counted below.
    sent.clear();
    upload("b");
    ServerSession::leaveGame();
    // The request for "b" is still open despite the logout, so "c" has to queue behind it.
    upload("c");
    EXPECT_EQ(sent.size(), 1u) << "one goes after the other";
    // The login that follows fails. Neither it nor the request from before the logout may leave an
    // upload marked as running.
    replies["loginServer"] = "";
    enterAs("ayla");
    EXPECT_TRUE(endsSoon()) << "the login has failed";
}

// It would be made for the record of before, or for none.
TEST_F(ServerSessionProgressTest, WhoWantsToLeaveDuringALoginSendsNothing) {
    replies["loginServer"] = R"(1000{"gold": 5})";
    enterAs("ayla");
    waiting().insertOper(OPTYPE_UNLOCK_MAP, "a", true);
    sent.clear();
    // There is no waitForReplies() after this, so the login is still under way when the player
    // quits.
    WebServers::getInstance()->enterGame(2, [](bool) {});
    bool hasEnded = false;
    WebServers::getInstance()->uploadBeforeQuit([&] { hasEnded = true; });
    EXPECT_EQ(functions(), "loginServer ");
    // The end is reported without any reply. The change isn't sent, only the login is.
    EXPECT_TRUE(hasEnded);
}

TEST_F(ServerSessionProgressTest, TheLoginGoesOnWithoutMails) {
    std::string mails;
    // Adds two digits for a result, whether it worked and how many mails came: "11 " is a success
    // with one mail, "00 " a failure with none.
    const auto done = [&](bool isOk, const WebServers::MailMap& map) {
        mails += std::to_string(isOk) + std::to_string(map.size()) + " ";
    };
    replies["getMailData"] = R"(1000{"mailDataMap": {"7": {"title": "Hello"}}})";
    WebServers::getMailData(done);
    waitForReplies();
    replies["getMailData"] = "";
    WebServers::getMailData(done);
    waitForReplies();
    EXPECT_TRUE(openAlert());
    // Closes the alert of the ordinary request, so that the check below sees only what the login's
    // variant opens.
    tapConfirm();
    WebServers::getMailDataForLogin(done);
    waitForReplies();
    EXPECT_EQ(openAlert(), nullptr);
    EXPECT_EQ(mails, "11 00 ");
}

TEST_F(ServerSessionProgressTest, WhatWaitsAtALogoutGoesWithItsPlayersNextLogin) {
    replies["loginServer"] = R"(1000{"gold": 5})";
    enterAs("ayla");
    waiting().insertOper(OPTYPE_UNLOCK_MAP, "a", true);
    GameIniter::resetGameState();
    // Registering makes ben a new player. That may clear what waits under his name, but not what
    // ayla left behind.
    WebServers::getInstance()->registAccount("ben", "secret", nullptr);
    waitForReplies();
    enterAs("ben");
    EXPECT_EQ(sentChanges(), "");
    GameIniter::resetGameState();
    // The change goes up with her entering. The server accepts it there, so the second entering
    // below has nothing left to send.
    enterAs("ayla");
    EXPECT_EQ(sentChanges(), "a");
    enterAs("ayla");
    EXPECT_EQ(sentChanges(), "a") << "once";
}

TEST_F(ServerSessionProgressTest, NobodysPlayTimeIsCountedAtTheLogin) {
    CommonFormulaParam& parameters = ConfigDataManager::getInstance()->m_commonFormulaParam;
    // Switches the counting on, with 1 as the step in which it advances.
    parameters.addParamByKey("switch_antiAddction", 1);
    parameters.addParamByKey("antiAddiction_perSetTime", 1);
    GameRecord::getInstance()->setIsOpenAntiAddiction(true);
    startPlayTimeCounter();
    // 3.5 holds three whole steps, so 3 are counted. They leave one waiting change and not three.
    run(3.5f);
    EXPECT_EQ(GameRecord::getInstance()->getTotalPlayTimeOneDay(), 3);
    EXPECT_EQ(WaitingChanges::getInstance()->list().size(), 1u);
    // After the reset nobody is in the game; the counter still gets time, but must add nothing to
    // the 3.
    GameIniter::resetGameState();
    run(3);
    EXPECT_EQ(GameRecord::getInstance()->getTotalPlayTimeOneDay(), 3);
    // The parameters sit in a singleton, so the counting is switched off again for the tests that
    // follow.
    parameters.addParamByKey("switch_antiAddction", 0);
}

}  // namespace Orvanta
