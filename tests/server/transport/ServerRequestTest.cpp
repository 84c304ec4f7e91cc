#include "server/transport/ServerRequest.h"

#include "config/LocaleManager.h"
#include "core/windows/AlertViewUI.h"
#include "core/windows/CommonAlerts.h"
#include "player/money/Payment.h"
#include "record/GameRecord.h"
#include "record/json/parsers/Reply.h"
#include "server/pending/CacheWebserversData.h"
#include "server/pending/WaitingChanges.h"
#include "server/pending/WaitingProgress.h"
#include "server/record/deed.h"
#include "server/transport/NetworkAlerts.h"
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
        ServerRequest("ask", "", {failure, harmless}, readNumber, remember(), {-1}).send();
        waitForReplies();
    }

    std::vector<std::string> heard;
};

// A request that buys something for gold: the record shows whether it has arrived.
class DeedTest : public ServerRequestTest {
protected:
    void SetUp() override {
        ServerRequestTest::SetUp();
        JsonParser::replaceRecord("{}");
        record().m_saveGold = 100;
        replies["getAllRecord"] = kUnpaid;
    }
    void TearDown() override {
        CacheWebserversData::deleteInstance();
        ServerRequestTest::TearDown();
    }
    void beginWith100() {
        record().m_saveGold = 100;
        record().statistics_totalCostGold = 0;
        WaitingProgress::deleteInstance();
    }
    static GameRecord& record() { return *GameRecord::getInstance(); }
    ServerRequest purchase(Failure failure, const std::string& body = "{}") {
        const Done<> done = [this](bool isOk) { heard.push_back(isOk ? "bought" : "failed"); };
        return ServerRequest("buy", body, {failure, [] { return record().m_saveGold; }}, ignoreBody, done);
    }
    void buy(Failure failure) {
        purchase(failure).send();
        run(2);
    }
    std::string functions() {
        std::string names;
        for (const Sent& request : std::exchange(sent, {})) names += request.function + " ";
        return names;
    }

    Button* addButton() {
        Button* button = Button::create("UI/Common/round_plus.png");
        director().runningScene()->addChild(button);
        button->setPosition(300, 300);
        button->addClickEventListener([this](Ref*) { ++taps; });
        return button;
    }

    int taps = 0;
    static constexpr char kUnpaid[] = R"(1000{"gold": 100})";
    static constexpr char kPaid[] = R"(1000{"gold": 90})";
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
             {Failure::alertOnly, kRefused, true, 0, 0, 1},
             {Failure::retryAlways, kRefused, true, 0, 0, 2},
             {Failure::retryAtOnce, kRefused, true, 0, 0, 2},
             {Failure::alertToldAtOnce, kRefused, true, 1, 1, 1},
             {Failure::alertToldOnTap, kRefused, true, 0, 1, 1},
             {Failure::alertToldOnTapIfUnreached, kRefused, true, 0, 0, 1},
             {Failure::alertToldOnTapIfUnreached, kBroken, true, 0, 1, 1},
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

// The second answer holds, whatever it says.
TEST_F(ServerRequestTest, AnAnswerFromBeforeTheNewsIsAskedForAgain) {
    struct Case {
        Harmless question;
        Harmless meanwhile;
        const char* next;
        std::string heard;
    };
    for (const Case& expected : std::vector<Case>{{upToDate, harmless, "10006", "1000 5"},
                                                  {harmless, finalValue, "10006", "1000 5"},
                                                  {upToDate, finalValue, "10006", "1000 6"},
                                                  {upToDate, finalValue, "1001", "1001 -1"},
                                                  {upToDate, finalValue, "", "9999 -1"}}) {
        heard.clear();
        replies["ask"] = "10005";
        const ServerRequest question("ask", "", {Failure::silent, expected.question}, readNumber, remember(),
                                     {-1});
        question.send();
        ServerRequest("tell", "", {Failure::silent, expected.meanwhile}, ignoreBody, Done<>()).send();
        replies["ask"] = expected.next;
        waitForReplies();
        EXPECT_EQ(heard, std::vector{expected.heard});
    }
}

// No tap can tell them any more.
TEST_F(ServerRequestTest, BehindAnotherAlertWhoWaitsForTheTapHearsAtOnce) {
    replies["ask"] = "1001";
    ask(Failure::alertOnly);
    ask(Failure::alertOnly);
    EXPECT_TRUE(heard.empty());
    ask(Failure::alertToldOnTap);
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
    EXPECT_EQ(pausesOf("ask", 10), std::vector(5, 1));
    EXPECT_EQ(heard, std::vector<std::string>{"1001 -1"});
    EXPECT_EQ(openAlert(), nullptr);
}

TEST_F(DeedTest, AfterSilenceTheRecordTellsWhetherItIsDone) {
    for (const char* silence : {"", "100", "1000{\"cut"}) {
        SCOPED_TRACE(silence);
        record().m_saveGold = 100;
        replies["buy"] = silence;
        replies["getAllRecord"] = kUnpaid;
        buy(Failure::alert);
        EXPECT_EQ(heard, std::vector<std::string>{"failed"});
        EXPECT_EQ(functions(), "buy getAllRecord ");
        tapConfirm();

        replies["getAllRecord"] = kPaid;
        buy(Failure::alert);
        EXPECT_EQ(heard.back(), "bought");
        EXPECT_EQ(functions(), "buy getAllRecord ");
        EXPECT_EQ(openAlert(), nullptr);
        heard.clear();
    }
    // A refusal has done nothing.
    replies["buy"] = "1001";
    buy(Failure::silent);
    EXPECT_EQ(functions(), "buy ");
}

// While nobody can tell, the next try asks again before it sends anything.
TEST_F(DeedTest, WhatNoRecordHasAnotherFunctionTells) {
    const auto isRaised = [](const std::string& guild) { return Reply(guild).get("hall", 0) == 2; };
    const Done<> done = [this](bool isOk) { heard.push_back(isOk ? "raised" : "failed"); };
    const Silence raised = shownBy("getGuild", "", isRaised);
    replies["raise"] = "";
    for (const auto& [guild, outcome] :
         {std::pair(R"(1000{"hall": 1})", "failed"), {R"(1000{"hall": 2})", "raised"}, {"", "failed"}}) {
        replies["getGuild"] = guild;
        ServerRequest("raise", "", {Failure::retryAlways, raised}, ignoreBody, done).send();
        run(2);
        EXPECT_EQ(functions(), "raise getAllRecord getGuild ") << guild;
        if (openAlert()) tapButton(*guild ? "Btn1" : "Btn3");
        replies["getGuild"] = R"(1000{"hall": 2})";
        run(2);
        EXPECT_EQ(heard.back(), *guild ? outcome : "raised") << guild;
        EXPECT_EQ(functions(), *guild ? "" : "getAllRecord getGuild ") << guild;
    }
}

TEST_F(DeedTest, WhatTheCallerAddsToARecordThatHasItAlreadyGoesAgain) {
    replies["buy"] = "";
    replies["getAllRecord"] = kPaid;
    const Done<> pay = [](bool isOk) { record().m_saveGold -= isOk ? 10 : 0; };
    ServerRequest("buy", "", {Failure::silent, [] { return record().m_saveGold; }}, ignoreBody, pay).send();
    run(2);
    EXPECT_EQ(record().m_saveGold, 90);
}

// Also when the player has no more than the price, nobody hears of it, or only the next deed asks.
TEST_F(DeedTest, APriceCountsOnceThoughItsAnswerIsLost) {
    static constexpr char kPoor[] = R"(1000{"gold": 40})";
    const Done<> pays = [](bool isOk) {
        if (isOk) pay(60, CoinType::Gold);
    };
    const auto spentBy = [this](const ServerRequest& request) {
        beginWith100();
        replies["getAllRecord"] = kPoor;
        request.send();
        run(2);
        return record().statistics_totalCostGold;
    };
    replies["buy"] = "";
    EXPECT_EQ(spentBy(ServerRequest("buy", "", {Failure::silent, deed}, ignoreBody, pays)), 60);
    EXPECT_EQ(spentBy(ServerRequest("buy", "", {Failure::silent, deed}, readNumber, remember())), 60);

    beginWith100();
    replies["getAllRecord"] = "";
    ServerRequest("buy", "1", {Failure::silent, deed}, ignoreBody, pays).send();
    run(2);
    EXPECT_EQ(record().statistics_totalCostGold, 0);
    replies["getAllRecord"] = kPoor;
    replies["buy"] = "1001";
    ServerRequest("buy", "2", {Failure::silent, deed}, ignoreBody, pays).send();
    run(2);
    EXPECT_EQ(record().statistics_totalCostGold, 60);
    EXPECT_EQ(record().m_saveGold, 40);
}

// Whoever needs what the lost answer said tidies up unseen. The player is told that it is done, and sees it
// in what opens anew.
TEST_F(DeedTest, ALostAnswerWithValuesIsNoSuccessAndNoFailure) {
    replies["buy"] = "";
    replies["getAllRecord"] = kPaid;
    showWindow(ModuleUI::createDummy());
    const CodeDone<int> complain = [this](const std::string& code, int) {
        heard.push_back(code);
        showNotice("Nothing was bought.");
        showAlert("Try again!");
        showNetworkAlert("", code, nullptr, true);
    };
    ServerRequest("buy", "", {Failure::alert, [] { return record().m_saveGold; }}, readNumber, complain)
        .send();
    run(1);
    EXPECT_EQ(heard, std::vector<std::string>{"9997"});
    EXPECT_TRUE(ModuleUI::s_waitingStack.empty());
    EXPECT_FALSE(shows("Nothing was bought."));
    EXPECT_TRUE(shows(localized("NetworkError_9997")));
}

TEST_F(DeedTest, WhileNobodyAnswersItIsNotSentAgain) {
    replies["buy"] = replies["getAllRecord"] = "";
    buy(Failure::retryAlways);
    EXPECT_EQ(functions(), "buy getAllRecord ");
    tapButton("Btn3");
    run(3);
    EXPECT_EQ(functions(), "getAllRecord ");
    EXPECT_TRUE(heard.empty());

    // The player can go on; the next one, which is another, first asks what is true.
    tapButton("Btn1");
    EXPECT_EQ(heard, std::vector<std::string>{"failed"});
    replies["getAllRecord"] = kUnpaid;
    replies["buy"] = "1000";
    purchase(Failure::silent, R"({"id": 2})").send();
    run(2);
    EXPECT_EQ(functions(), "getAllRecord buy ");
    EXPECT_EQ(heard.back(), "bought");
    buy(Failure::silent);
    EXPECT_EQ(functions(), "buy ");
}

TEST_F(DeedTest, WhoTriesAgainMayFindItDone) {
    replies["buy"] = replies["getAllRecord"] = "";
    buy(Failure::retryAlways);
    replies["getAllRecord"] = kPaid;
    tapButton("Btn3");
    run(2);
    EXPECT_EQ(functions(), "buy getAllRecord getAllRecord ");
    EXPECT_EQ(heard, std::vector<std::string>{"bought"});
}

// A tap is meant for what the player sees.
TEST_F(DeedTest, AfterAnOutageATapOnAnOldPriceOnlyShowsWhatIsTrue) {
    replies["buy"] = replies["getAllRecord"] = "";
    buy(Failure::silent);
    replies["getAllRecord"] = kPaid;
    buy(Failure::silent);
    EXPECT_EQ(functions(), "buy getAllRecord getAllRecord ");
    EXPECT_EQ(heard, (std::vector<std::string>{"failed", "failed"}));
    EXPECT_TRUE(shows(localized("NetworkError_9996")));
    replies["buy"] = "1000";
    buy(Failure::silent);
    EXPECT_EQ(functions(), "buy ");
}

// What the player did at once, and the server hears of later, is no trace of a deed.
TEST_F(DeedTest, UploadsAskFirstToo) {
    CacheWebserversData& waiting = *CacheWebserversData::getInstance();
    replies["buy"] = replies["getAllRecord"] = "";
    buy(Failure::silent);
    GameRecord::getInstance()->m_characterDataMap[1];
    waiting.insertOper(OPTYPE_EQUIP_CHANGE, R"({"id": "1", "equipMap": {}})", false);
    WebServers::getInstance()->uploadCacheWebserversOper(nullptr);
    run(2);
    EXPECT_EQ(functions(), "buy getAllRecord getAllRecord ");
    replies["getAllRecord"] = kUnpaid;
    replies["buy"] = "1000";
    buy(Failure::silent);
    EXPECT_EQ(functions(), "getAllRecord uploadCacheWebserversOper buy ");
    EXPECT_EQ(heard, (std::vector<std::string>{"failed", "bought"}));
}

// They go first, as the reply would undo them.
TEST_F(DeedTest, ChangesThatTheServerNeverAcceptsBlockNothing) {
    CacheWebserversData& waiting = *CacheWebserversData::getInstance();
    waiting.insertOper(OPTYPE_GUIDE_MAP, "{}", false);
    waiting.insertOper(OPTYPE_EQUIP_CHANGE, "{}", false);
    replies["uploadCacheWebserversOper"] = "1001";
    for (int i = 0; i < 4; ++i) buy(Failure::silent);
    EXPECT_EQ(heard, (std::vector<std::string>{"failed", "failed", "failed", "bought"}));
    ASSERT_EQ(WaitingChanges::getInstance()->list().size(), 1u);
    EXPECT_EQ(WaitingChanges::getInstance()->list()[0].type, OPTYPE_GUIDE_MAP);
}

// Or one that was started anew, and knows no login.
TEST_F(DeedTest, ChangesOutliveAServerInTrouble) {
    CacheWebserversData& waiting = *CacheWebserversData::getInstance();
    waiting.insertOper(OPTYPE_EQUIP_CHANGE, "{}", false);
    for (const char* trouble : {ReturnCodes::RET_REDIS_NOT_PING, ReturnCodes::RET_LOGIN_OUT_OF_DATA}) {
        replies["uploadCacheWebserversOper"] = trouble;
        for (int i = 0; i < 4; ++i) buy(Failure::silent);
    }
    EXPECT_EQ(heard, std::vector<std::string>(8, "failed"));
    EXPECT_EQ(WaitingChanges::getInstance()->list().size(), 1u);
}

// A server that was started anew is reached, but not by whoever has logged in before.
TEST_F(DeedTest, WhoseLoginIsOutOfDateReadsSoAfterASilence) {
    replies["buy"] = "";
    replies["getAllRecord"] = ReturnCodes::RET_LOGIN_OUT_OF_DATA;
    buy(Failure::retryAlways);
    tapButton("Btn3");
    run(3);
    EXPECT_TRUE(shows(localized("NetworkError_1008")));
    tapButton("Btn1");
    buy(Failure::alert);
    EXPECT_TRUE(shows(localized("NetworkError_1008")));
}

TEST_F(DeedTest, OneGoesAfterTheOtherAndTapsWait) {
    Button* button = addButton();
    purchase(Failure::silent, "1").send();
    purchase(Failure::silent, "2").send();
    EXPECT_EQ(functions(), "buy ");
    tapOn(button);
    EXPECT_EQ(taps, 0);
    run(1);
    EXPECT_EQ(functions(), "buy ");
    EXPECT_EQ(heard.size(), 2u);
    tapOn(button);
    EXPECT_EQ(taps, 1);
}

TEST_F(DeedTest, WhatAFingerHoldsMeanwhileIsLetGo) {
    addButton();
    press(300, 300);
    purchase(Failure::silent).send();
    run(2);
    release(300, 300);
    EXPECT_EQ(taps, 0);
    tap(300, 300);
    EXPECT_EQ(taps, 1);
}

// The alert's button is all that is left.
TEST_F(DeedTest, WhoMayNotGoOnCanTapWhicheverReplySaysSo) {
    addButton();
    for (const char* barring : {"buy", "getAllRecord", "uploadCacheWebserversOper"}) {
        SCOPED_TRACE(barring);
        WebServers::deleteInstance();
        RecordWatch::deleteInstance();
        CacheWebserversData::getInstance()->insertOper(OPTYPE_EQUIP_CHANGE, "{}", false);
        replies = {{"buy", ""}};
        replies[barring] = "1053";
        purchase(Failure::alert).send();
        purchase(Failure::alert).send();
        run(3);
        EXPECT_EQ(ModuleUI::s_waitingStack.size(), 1u);
        ModuleUI::clearAllWindow();
        run(1);
        taps = 0;
        tap(300, 300);
        EXPECT_EQ(taps, 1);
        EXPECT_TRUE(heard.empty());
    }
}

TEST_F(ServerRequestTest, SomeCodesAreAnswersOfTheirOwn) {
    replies["ask"] = "1026";
    std::string taken;
    ServerRequest("ask", "", {Failure::alert, harmless}, readNumber, remember())
        .readFirst([&](const std::string&) { taken += "read, "; })
        .on("1026", [&](const ServerReply& reply) { taken += reply.code; })
        .send();
    waitForReplies();
    EXPECT_EQ(taken, "read, 1026");
    EXPECT_TRUE(heard.empty());

    replies["ask"] = "1099";
    ServerRequest("ask", "", {Failure::silent, harmless}, readNumber, remember())
        .alertOn("1099", "wrong!")
        .send();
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
            ServerRequest("ask", "", {failure, harmless}, ignoreBody, done).send();
        waitForReplies();
        EXPECT_EQ(answers, 0);
        EXPECT_EQ(sent.size(), 4u);
        EXPECT_EQ(ModuleUI::s_waitingStack.size(), 1u);
        ModuleUI::clearAllWindow();
    }
}

}  // namespace Orvanta
