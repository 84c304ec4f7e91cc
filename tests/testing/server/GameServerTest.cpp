#include "testing/server/GameServer.h"

#include <thread>

#include "app/platform/channels/ThirdPlugin.h"
#include "app/platform/channels/TovixSDKApi.h"
#include "app/platform/payment/StoreMgr.h"
#include "app/start/ServerSettings.h"
#include "engine/io/FileUtils.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "record/types/CharacterData.h"
#include "server/WebServers.h"
#include "server/downloads/CurlDown.h"
#include "server/downloads/CurlDownDelegate.h"
#include "server/pending/CacheWebserversData.h"
#include "server/transport/callCloudCode.h"
#include "support/WindowTest.h"
#include "testing/phone/PublisherSdk.h"
#include "testing/server/JsonText.h"

namespace Orvanta {
namespace {

constexpr int kServer = 3;

class NoDelegate : public CurlDownDelegate {
    void onError(int) override {}
    void onProgress(double, const CurlDown&, const std::string&) override {}
    void onSuccess(const std::string&) override {}
};

// The game's own client against the stand-in, over the network.
class GameServerTest : public WindowTest {
protected:
    void SetUp() override {
        WindowTest::SetUp();
        startServer();
        WebServers::deleteInstance();
        StoreMgr::deleteInstance();
        GameRecord::deleteInstance();
    }
    void TearDown() override {
        HttpClient::instance().shutdown();
        server.reset();
        JavaBridge::instance().clearFunctions();
        ThirdPlugin::setInstance(nullptr);
        TovixSDKApi::deleteInstance();
        WindowTest::TearDown();
        SERVER::readSettingsAgain();
    }

    void startServer() {
        server.reset();
        server.emplace(writablePath() + "server");
        server->writeSettings(writablePath());
        SERVER::readSettingsAgain();
    }

    // Calls with a completion that keeps the outcome, and waits for it.
    template <class Outcome, class Call>
    Outcome outcomeOf(const Call& call) {
        const auto outcome = std::make_shared<std::optional<Outcome>>();
        call([outcome](const Outcome& result, const auto&...) { *outcome = result; });
        for (int i = 0; i < 1000 && !*outcome; ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
            step();
        }
        return outcome->value();
    }

    std::string signUp(const std::string& account) {
        return outcomeOf<std::string>([&](auto done) { servers().registAccount(account, "secret", done); });
    }
    std::string logIn(const std::string& account, const std::string& password = "secret") {
        return outcomeOf<std::string>([&](auto done) { servers().login(account, password, done); });
    }
    bool enter() {
        return outcomeOf<bool>([&](auto done) { servers().enterGame(kServer, done); });
    }
    void play(const std::string& account) {
        signUp(account);
        logIn(account);
        ASSERT_TRUE(enter());
    }
    // To one with these cookies; answers those of the former.
    std::string changeDevice(const std::string& cookies) {
        const std::string file = writablePath() + "cookieFile.txt";
        HttpClient::instance().shutdown();
        const std::string former = FileUtils::instance().readFile(file);
        FileUtils::instance().writeFile(file, cookies);
        ServerSession::beginCookies();
        return former;
    }
    ServerReply ask(const std::string& function, const std::string& body) {
        return outcomeOf<ServerReply>(
            [&](auto done) { callCloudCode(done, servers().getHttpsURL(function), body, function); });
    }

    // Downloads a file of the server, and answers what the device has then.
    std::string download(const std::string& name) {
        std::string address = SERVER::GetAccountServerPre();
        address.replace(address.find("account/"), std::string::npos, "files/" + name);
        NoDelegate delegate;
        CurlDown download(address, writablePath());
        download.setDelegate(&delegate);
        download.downloadControler();
        return FileUtils::instance().readFile(writablePath() + name);
    }

    static WebServers& servers() { return *WebServers::getInstance(); }
    static GameRecord& record() { return *GameRecord::getInstance(); }

    std::optional<GameServer> server;
};

}  // namespace

TEST_F(GameServerTest, AnAccountSignsUpLogsInAndEnters) {
    EXPECT_EQ(signUp("ayla"), "1000");
    EXPECT_EQ(signUp("ayla"), "1022");
    EXPECT_EQ(logIn("wen"), "1006");
    EXPECT_EQ(logIn("ayla", "guess"), "1005");
    ASSERT_EQ(logIn("ayla"), "1000");
    EXPECT_EQ(servers().m_loginInfo.servers.size(), 12u);
    EXPECT_EQ(servers().m_loginInfo.lastId, -1);
    ASSERT_TRUE(enter());
    EXPECT_GE(record().getFirstRoleId(), 0);
    ASSERT_EQ(record().m_characterDataMap.size(), 1u);
    EXPECT_GT(record().m_characterDataMap.begin()->second.m_power, 0);
    EXPECT_EQ(server->countCalls("repair"), 0);

    ASSERT_EQ(logIn("ayla"), "1000");
    EXPECT_EQ(servers().m_loginInfo.lastId, kServer);
}

TEST_F(GameServerTest, PlayersAreKeptWhenTheServerStartsAgain) {
    play("ayla");
    const int copper = record().m_saveCopper;
    EXPECT_EQ(ask("sellMaterial", R"({"objId": "Ore_1", "count": 4})").code, "1000");
    EXPECT_EQ(ask("sellMaterial", R"({"objId": "Ore_1", "count": 7})").code, "1051");
    CacheWebserversData::getInstance()->insertOper(OPTYPE_GUIDE_MAP, R"({"guideStatusMap":{"bag":true}})",
                                                   true);

    startServer();
    EXPECT_EQ(ask("getMailData", "").code, "9999");  // on the former port
    ASSERT_EQ(logIn("ayla"), "1000");
    ASSERT_TRUE(enter());
    EXPECT_GT(record().m_saveCopper, copper);
    EXPECT_EQ(record().firstAttr_ownMaterialMap.at("Ore_1"), 6);
    EXPECT_TRUE(record().m_guideStatusMap.at("bag"));
}

TEST_F(GameServerTest, AWonStageBringsThePlayerOn) {
    play("ayla");
    Value entered =
        valueOfJson(ask("stage/enter",
                        R"({"stageName": "stage1", "stageType": "normal", "roleIdType": "0", "roleId": [0]})")
                        .body);
    EXPECT_EQ(entered["energy"], Value(114));
    Value won = valueOfJson(
        ask("stage/success",
            R"({"stageName": "stage1", "stageType": "normal", "stars": 2, "copper": 100, "itemMap": {"Consumables_tea": 1}})")
            .body);
    EXPECT_EQ(won["copper"], Value(20100));
    EXPECT_EQ(won["teamExp"], Value(20));
    EXPECT_EQ(won["isUnlockSection"], Value(false));

    ASSERT_TRUE(enter());
    const StageRecordManager& stages = *StageRecordManager::getInstance();
    EXPECT_EQ(stages.m_stageRecordInfos.at("stage1").passLevel, 2);
    EXPECT_EQ(stages.m_stageRecordInfos.at("stage2").passLevel, -1);
    EXPECT_EQ(stages.getMaxUnlockStageIdx(), 1);
    EXPECT_EQ(record().firstAttr_ownItemMap.at("Consumables_tea"), 1);
}

TEST_F(GameServerTest, PaidGoldIsThePlayers) {
    PublisherSdk::instance().install();
    play("ayla");
    const int gold = record().m_saveGold;
    StoreMgr& store = *StoreMgr::getInstance();
    ASSERT_TRUE(outcomeOf<bool>([&](auto done) { store.reqRefreshStore(done); }));
    ASSERT_TRUE(store.isDoubleForBuy("gold300"));
    const PayParams order = StoreMgr::makePayParams(*store.getProduct("gold300"));
    EXPECT_EQ(outcomeOf<std::string>([&](auto done) { servers().pay(order, done, done); }), "success");
    // Twice the product at its first purchase, and the gift of the limited offer.
    EXPECT_EQ(record().m_saveGold, gold + 2 * 300 + 100);
    EXPECT_FALSE(store.isDoubleForBuy("gold300"));
}

TEST_F(GameServerTest, OnlyOneDevicePlaysForAnAccount) {
    EXPECT_EQ(logIn("ayla"), "1006");
    play("ayla");
    EXPECT_EQ(ask("getMailData", "").code, "1000");
    ASSERT_TRUE(enter());
    EXPECT_EQ(ask("getMailData", "").code, "1000");

    // Another one has no cookie yet.
    const std::string own = changeDevice("");
    EXPECT_EQ(ask("getMailData", "").code, "1008");
    ASSERT_TRUE(enter());
    changeDevice(own);
    EXPECT_EQ(ask("getMailData", "").code, "1053");
}

TEST_F(GameServerTest, FailsInTheWayThatWasOrdered) {
    play("ayla");
    server->setSilence(0.1);
    for (const auto& [text, code] : std::vector<std::pair<std::string, std::string>>{
             {"1025", "1025"},
             {"errorPage", "9999"},
             {"badRange", "9999"},
             {"silent", "9999"},
             {"cutOff", "9999"},
             {"wrongCipher", ""},
             {"emptyBody", "1000"},
             {"emptyReply", ""},
         }) {
        ServerFault fault;
        ASSERT_TRUE(ServerFault::parse(text + ":1", fault)) << text;
        server->fail("mopelCheckTime", fault);
        const ServerReply reply = ask("mopelCheckTime", "");
        EXPECT_EQ(reply.code, code) << text;
        EXPECT_TRUE(reply.body.empty() || code == "9999") << text;
        EXPECT_EQ(ask("mopelCheckTime", "").code, "1000") << text;
        ModuleUI::clearAllWindow();
    }
    ServerFault none;
    for (const char* unreadable :
         {"", "late", "10", "silent:", "silent:x", "silent:0", "silent:2x", "silent:1:2"})
        EXPECT_FALSE(ServerFault::parse(unreadable, none)) << unreadable;
    EXPECT_EQ(ask("fly", "{}").code, "1001");
    server->setPlain(true);
    EXPECT_EQ(ask("mopelCheckTime", "").code, "1000");
}

TEST_F(GameServerTest, FilesCanBeDownloadedInParts) {
    FileUtils::instance().createDirectory("server/files");
    FileUtils::instance().writeFile("server/files/game.apk", "0123456789");
    FileUtils::instance().writeFile("game.apk", "abcd");
    EXPECT_EQ(download("game.apk"), "abcd456789");
    EXPECT_EQ(download("game.apk"), "abcd456789");
    EXPECT_EQ(download("none.apk"), "");
}

TEST_F(GameServerTest, AnAbsurdLevelGivesTheHighestAttributes) {
    play("ayla");
    Value reply = valueOfJson(ask("updateCharLevAndExp", R"({"id": "1", "level": 1e300})").body);
    EXPECT_EQ(reply["charPropsMap"]["1"]["atk"].asInt(), std::numeric_limits<int>::max());
}

}  // namespace Orvanta
