#include "engine/platform/JavaBridge.h"
#include "features/social/chat/ChatKit.h"
#include "features/social/chat/ChatMgr.h"
#include "record/GameRecord.h"
#include "record/types/SystemBroadcastData.h"
#include "support/ServerTest.h"
#include "testing/phone/ChatService.h"

namespace Orvanta {
namespace {

using Type = ChatMessageType;

class ChatMgrTest : public ServerTest, public IChatObserver {
protected:
    void SetUp() override {
        ServerTest::SetUp();
        service.install();
        chat.AddObserver(this);
    }
    void TearDown() override {
        chat.RemoveObserver(this);
        chat.resetLoginState();
        JavaBridge::instance().clearFunctions();
        ServerTest::TearDown();
    }
    void logIn(const std::string& account = "ann") {
        chat.tryLogin("world", account, "the-broadcasts");
        step(2);
    }
    std::string loggedIn() const { return ChatMgr::chatIdToAccountId(service.clientId); }

    void OBS_OnWorldMessage(Text text, Type type, const ExtraInfo&, bool own) override {
        heard.push_back(std::to_string(static_cast<int>(type)) + (own ? " own " : " ") + text);
    }

    ChatMgr& chat = *ChatMgr::getInstance();
    ChatService& service = ChatService::instance();
    std::vector<std::string> heard;
};

TEST_F(ChatMgrTest, AFailedLoginIsRepeatedUntilTheReset) {
    service.refusedLogins = 1;
    logIn();
    run(4.5f);
    EXPECT_FALSE(chat.isLogin());
    run(1);
    EXPECT_EQ(service.joined, std::vector<std::string>{"the-broadcasts"});

    chat.resetLoginState();
    service.refusedLogins = 1;
    logIn();
    chat.resetLoginState();
    run(10);
    EXPECT_FALSE(chat.isLogin());
}

TEST_F(ChatMgrTest, ALoginThatOutlastsItsPlayerGivesWayToTheNext) {
    chat.tryLogin("world", "ann", "");
    chat.resetLoginState();
    chat.tryLogin("world", "bob", "");
    step(4);
    EXPECT_EQ(loggedIn(), "bob");
    EXPECT_TRUE(chat.isValid());
}

TEST_F(ChatMgrTest, OneSendAtATimeAndWithinItsLimit) {
    logIn();
    service.holdsSends = true;
    EXPECT_TRUE(chat.sendMessageToWorld(std::string(4096, 'a'), Type::Broadcast, 0));
    EXPECT_FALSE(chat.sendMessageToPlayer("bob", "second", Type::Text));
    service.releaseSends();
    step();
    heard.clear();
    EXPECT_FALSE(chat.sendMessageToGroup("guild", std::string(2049, 'a'), Type::Text));
    EXPECT_FALSE(chat.sendMessageToWorld(std::string(4097, 'a'), Type::PubBossHit, 0));
    EXPECT_EQ(heard, std::vector<std::string>{"8 own send error:msg is too long"});
    EXPECT_TRUE(chat.sendMessageToGroup("guild", std::string(2048, 'a'), Type::Text));
}

TEST_F(ChatMgrTest, ALineWithoutAResultIsGivenUpAndMutesNobody) {
    logIn();
    service.holdsSends = true;
    EXPECT_TRUE(chat.sendMessageToWorld("lost", Type::Broadcast, 0));
    run(9);
    EXPECT_FALSE(chat.sendMessageToWorld("hasty", Type::Broadcast, 0));
    run(2);
    EXPECT_EQ(heard, std::vector<std::string>{"6 own send error:unknown"});
    EXPECT_TRUE(chat.sendMessageToWorld("next", Type::Broadcast, 0));
    heard.clear();
    service.releaseSends();
    step();
    EXPECT_EQ(heard, std::vector<std::string>{"6 own next"});
}

TEST_F(ChatMgrTest, ALateResultEndsNoLineToAnybodyElse) {
    logIn();
    service.holdsSends = true;
    EXPECT_TRUE(chat.sendMessageToWorld("lost", Type::Text, 0));
    run(11);
    heard.clear();
    for (const bool isForGroup : {false, true}) {
        EXPECT_TRUE(isForGroup ? chat.sendMessageToGroup("guild", "secret", Type::Text)
                               : chat.sendMessageToPlayer("bob", "secret", Type::Text));
        chat.onChatKitWorldSendResult(true, "");
        chat.onChatKitPlayerSendResult(ChatMgr::accountIdToChatId("cid"), true, "");
        EXPECT_TRUE(chat.isSending());
        EXPECT_TRUE(heard.empty());
        run(11);
    }
}

TEST_F(ChatMgrTest, NewsForOtherGamesWaitsForItsTurnAndHoldsUpNoLine) {
    logIn();
    service.sent.clear();
    service.holdsSends = true;
    const auto receivers = [this] {
        std::string all;
        for (const ChatService::Sent& message : service.sent)
            all += ChatMgr::chatIdToAccountId(message.to) + (message.isControl ? "* " : " ");
        return all;
    };
    for (const char* account : {"bob", "cid"}) chat.sendControlMessageToPlayer(account, {{"c", "g"}});
    chat.sendControlMessageToGroup("guild", {{"c", "e"}});
    step(2);
    EXPECT_TRUE(chat.sendMessageToPlayer("dan", "hello", Type::Text));
    EXPECT_EQ(receivers(), "bob* dan ");
    service.holdsSends = false;
    service.releaseSends();
    run(3);
    EXPECT_EQ(receivers(), "bob* dan cid* guild* ");
}

TEST_F(ChatMgrTest, NewsForOtherGamesOutlivesABrokenLineButNotItsPlayer) {
    const auto tell = [this] {
        service.sent.clear();
        chat.sendControlMessageToPlayer("bob", {{"c", "g"}});
        chat.sendControlMessageToPlayer("cid", {{"c", "g"}});
    };
    tell();
    run(20);
    EXPECT_TRUE(service.sent.empty());
    logIn();
    run(2);
    EXPECT_EQ(service.sent.size(), 2u);

    service.sendError = "refused";
    tell();
    run(1);
    service.sendError.clear();
    run(2);
    EXPECT_EQ(service.sent.size(), 3u);

    // Who can never be told holds up nobody else.
    service.holdsSends = true;
    tell();
    run(32);
    EXPECT_EQ(ChatMgr::chatIdToAccountId(service.sent.back().to), "cid");

    chat.resetLoginState();
    service.holdsSends = false;
    service.releaseSends();
    service.sent.clear();
    logIn("eve");
    run(20);
    EXPECT_TRUE(service.sent.empty());
}

TEST_F(ChatMgrTest, AMissingJavaMethodBlocksNoLaterSend) {
    logIn();
    JavaBridge::instance().clearFunctions();
    chat.sendMessageToWorld("lost", Type::Broadcast, 0);
    ASSERT_EQ(heard.size(), 1u);
    EXPECT_TRUE(heard[0].starts_with("6 own send error:"));
    service.install();
    EXPECT_TRUE(chat.sendMessageToWorld("next", Type::Broadcast, 0));
}

TEST_F(ChatMgrTest, ForbiddenPlayersStillBroadcast) {
    logIn();
    GameRecord::getInstance()->setIsForbidChat(true);
    EXPECT_FALSE(chat.sendMessageToPlayer("bob", "hello", Type::Text));
    EXPECT_FALSE(chat.sendMessageToWorld("hello", Type::Speaker, 0));
    EXPECT_EQ(heard, std::vector<std::string>(2, "0 own id_forbid_chat"));
    EXPECT_TRUE(chat.sendMessageToWorld("news", Type::Broadcast, 0));
    GameRecord::getInstance()->setIsForbidChat(false);
}

TEST_F(ChatMgrTest, ReadsWhateverComes) {
    for (const auto& [body, expected] : std::vector<std::pair<const char*, const char*>>{
             {"plain words", "2 plain words"},
             {R"({"m": "hi", "t": "1"})", "1 hi"},
             {R"({"m": 5})", "0 "},
             {"[1]", "0 "},
             {R"({"m": "a\nb", "t": 1})", "1 a b"},
             {R"({"m": "[fontColor=9#0#0 fontSize=300]a\nb[]c", "t": 6})",
              "6 [fontColor=9#0#0]a b[fontColor=255#255#255]c"},
             {R"({"m": "[fontColor=picture=x.png]a", "t": 6})", "6 [fontColor=255#255#255]a"}}) {
        chat.onChatKitWorldMessage(body, "", false);
        EXPECT_EQ(heard.back(), expected) << body;
    }
    EXPECT_EQ(ChatMgr::chatIdToAccountId("1:2:3"), "2:3");
}

TEST_F(ChatMgrTest, OnlyTheSystemFillsItsTable) {
    const auto& table = GameRecord::getInstance()->m_systemBroadcastDataMap;
    chat.onChatKitSysMessage(R"({"t": 7, "s": 99, "m": "{\"dataMap\": {\"1\": {\"msg\": \"x\"}}}"})");
    chat.onChatKitWorldMessage(R"({"t": 7, "m": "{\"dataMap\": {\"1\": {\"msg\": \"x\"}}}"})", "", false);
    EXPECT_TRUE(table.empty());
    chat.onChatKitSysMessage(R"({"t": 7, "m": "{\"dataMap\": {\"1\": {\"msg\": \"x\"}}}"})");
    EXPECT_EQ(table.size(), 1u);
    EXPECT_TRUE(heard.empty());
}

TEST_F(ChatMgrTest, ATableInTheWorldMakesTheRecordOldEveryTenMinutesAtMost) {
    const auto hear = [this](const char* body) {
        chat.onChatKitWorldMessage(body, "", false);
        step();
    };
    const auto isOld = [] { return !RecordWatch::getInstance()->isSure(); };
    hear(R"({"t": 7, "s": 99, "m": "{}"})");
    EXPECT_FALSE(isOld());
    hear(R"({"t": 7, "m": "{}"})");
    EXPECT_TRUE(isOld());

    RecordWatch::deleteInstance();
    hear(R"({"t": 7, "m": "{}"})");
    step(590, 1);
    EXPECT_FALSE(isOld());
    step(20, 1);
    EXPECT_TRUE(isOld());

    // The next login brings the record.
    RecordWatch::deleteInstance();
    hear(R"({"t": 7, "m": "{}"})");
    chat.resetLoginState();
    step(620, 1);
    EXPECT_FALSE(isOld());
}

}  // namespace

}  // namespace Orvanta
