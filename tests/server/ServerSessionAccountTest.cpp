/*
 * Drives account handling in WebServers against canned replies: registering, logging in, the
 * account cache on disk and the server list that a login brings. A test fills replies, starts a
 * request and calls waitForReplies() before it looks at the result code or at the bodies in sent.
 * What is remembered gets checked by throwing the WebServers instance away and loading the cache
 * again, so that only what reached the disk counts.
 */
#include "engine/base/Log.h"
#include "engine/io/FileUtils.h"
#include "server/pending/CacheWebserversData.h"
#include "server/pending/OpenOrders.h"
#include "server/pending/WaitingBattles.h"
#include "server/pending/WaitingChanges.h"
#include "support/FullDisk.h"
#include "support/ServerTest.h"

namespace Orvanta {
namespace {

class ServerSessionAccountTest : public ServerTest {
protected:
    static WebServers& servers() { return *WebServers::getInstance(); }
    CodeDone<> remember() {
        return [this](const std::string& result) { code = result; };
    }
    // What the device would offer after a new start.
    static std::string rememberedAccount() {
        // The old instance has to go first, or getAccountName() could answer from memory and hide
        // a save that failed. Whatever else that instance held, such as the login info, is gone
        // afterwards.
        WebServers::deleteInstance();
        servers().loadACCache();
        return servers().getAccountName();
    }

    // The result of the latest request that was given remember(). Nothing clears it between
    // requests, so it may be read only after waitForReplies().
    std::string code;
};

}  // namespace

TEST_F(ServerSessionAccountTest, PasswordsLeaveTheGameAsDigestsOnly) {
    // A fixed value, because the checks below call the same function and would pass with a changed
    // digest too.
    EXPECT_EQ(getPasswordDigest("an", "secret"), "c315a6b11804c392b59aaea4d450c2c2");
    std::string lines;
    // Has to listen before the two requests start, so that what they log on their way out is
    // caught as well.
    setLogListener([&](const std::string& line) { lines += line + "\n"; });
    servers().registAccount("an", "secret", remember());
    servers().login("an", "secret", remember());
    waitForReplies();
    EXPECT_EQ(sent.size(), 2u);
    for (const Sent& request : sent) {
        EXPECT_EQ(request.body.find("secret"), std::string::npos) << request.function;
        EXPECT_NE(request.body.find(getPasswordDigest("an", "secret")), std::string::npos)
            << request.function;
    }
    EXPECT_EQ(lines.find("secret"), std::string::npos);
    EXPECT_EQ(lines.find(getPasswordDigest("an", "secret")), std::string::npos);
}

TEST_F(ServerSessionAccountTest, TheLastGoodAccountIsRemembered) {
    servers().registAccount("an", "secret", remember());
    waitForReplies();
    EXPECT_EQ(code, "1000");
    EXPECT_EQ(rememberedAccount(), "an");

    // The callback hears of any code, but one other than 1000 must leave the cache as it was, with
    // "an".
    replies["quenmarks/sign"] = "1022";
    servers().registAccount("other", "secret", remember());
    waitForReplies();
    EXPECT_EQ(code, "1022");
    EXPECT_EQ(rememberedAccount(), "an");

    // The remembered digest logs in without the password.
    WebServers::s_isUseCachePW = true;
    // The password is empty and rememberedAccount() has just made a new instance from the disk, so
    // the digest in the request can come only from the cache. The flag is static and would hold
    // for later logins too, hence it is reset at once.
    servers().login("an", "", remember());
    WebServers::s_isUseCachePW = false;
    waitForReplies();
    EXPECT_NE(sent.back().body.find(getPasswordDigest("an", "secret")), std::string::npos);
}

TEST_F(ServerSessionAccountTest, ANewPlayerInheritsNothingFromAnEarlierOneOfThatName) {
    replies["loginServer"] = "1000{}";
    // Sets the account without a login. enterGame() looks the server up in m_loginInfo, so number
    // 2 needs an entry there first.
    const auto enter = [](const std::string& account) {
        servers().setAccountName(account);
        servers().m_loginInfo.servers[2] = {.id = 2};
        servers().enterGame(2, [](bool) {});
    };
    CacheWebserversData& waiting = *CacheWebserversData::getInstance();
    // The names are chosen to be confused: a record id of "2_an" on server 2, record_2_2_an, ends
    // just like record_2_an, which belongs to "an". Forgetting by the end of a name would hit
    // both.
    for (const char* account : {"an", "2_an"}) {
        enter(account);
        waitForReplies();
        waiting.insertOper(OPTYPE_SKILL_LEV_UP, "{}", true);
        OpenOrders::getInstance()->awaitAnswer({0, {{"ItemId", "gold60"}, {"orderId", "A1"}}});
        waiting.save();
        WaitingBattles::getInstance()->keep({.function = "stage/success", .body = "{}"});
    }
    // Registering is what makes the name a new player; entering again under "an" must then find
    // all three stores empty.
    servers().registAccount("an", "secret", remember());
    waitForReplies();
    enter("an");
    EXPECT_TRUE(WaitingChanges::getInstance()->list().empty() && OpenOrders::getInstance()->list().empty());
    EXPECT_TRUE(WaitingBattles::getInstance()->list().empty());
    enter("2_an");
    EXPECT_EQ(OpenOrders::getInstance()->list().size(), 1u) << "another player";
    CacheWebserversData::deleteInstance();
}

TEST_F(ServerSessionAccountTest, TheServerCanThinkUpAnAccount) {
    // A reply is a code with the JSON right behind it. Here ac and pw reach the callback, and the
    // account goes into the cache.
    replies["quenmarks/oneKeySign"] = R"(1000{"ac": "u17", "pw": "abc"})";
    std::string heard;
    const auto done = [&](const std::string& result, const std::string& account,
                          const std::string& password) { heard = result + account + password; };
    servers().registOneKeyAccount(done);
    waitForReplies();
    EXPECT_EQ(heard, "1000u17abc");
    EXPECT_EQ(rememberedAccount(), "u17");

    // An empty reply becomes 9999, with account and password empty, so the joined string is the
    // code alone.
    replies["quenmarks/oneKeySign"] = "";
    servers().registOneKeyAccount(done);
    waitForReplies();
    EXPECT_EQ(heard, "9999");
    // Even a refused reply passes its names on to the callback, but u18 must not replace u17 in
    // the cache.
    replies["quenmarks/oneKeySign"] = R"(1022{"ac": "u18", "pw": "def"})";
    servers().registOneKeyAccount(done);
    waitForReplies();
    EXPECT_EQ(heard, "1022u18def");
    EXPECT_EQ(rememberedAccount(), "u17");
}

TEST_F(ServerSessionAccountTest, ADamagedFileIsNoAccount) {
    servers().saveACCache("an", "secret", false);
    FileUtils& files = FileUtils::instance();
    // Leaves the first nine bytes, like a file whose writing broke off.
    files.writeFile("account.cache", files.readFile("account.cache").substr(0, 9));
    EXPECT_EQ(rememberedAccount(), "");

    files.removeFile("account.cache");
    // A directory under the file's name exists and still can't be read, which is a different case
    // from a missing file.
    files.createDirectory("account.cache");
    EXPECT_EQ(rememberedAccount(), "") << "nothing that can be read";
}

TEST_F(ServerSessionAccountTest, AFullDiskForgetsNoAccount) {
    servers().saveACCache("an", "secret", false);
    {
        // The save of "ben" fails within this block. It must not have emptied or cut the file that
        // holds "an" before it noticed.
        const FullDisk disk;
        servers().saveACCache("ben", "secret", false);
    }
    EXPECT_EQ(rememberedAccount(), "an");
}

// The list of servers comes with the login.
TEST_F(ServerSessionAccountTest, ALoginBringsTheServers) {
    replies["quenmarks/login"] =
        R"(1000{"lastId": 2, "servers": {"2": {"id": 2, "name": "West", "location": "host:81"}}})";
    servers().login("an", "secret", remember());
    waitForReplies();
    EXPECT_EQ(code, "1000");
    EXPECT_EQ(servers().m_loginInfo.lastId, 2);
    EXPECT_EQ(servers().m_loginInfo.servers.at(2).location, "host:81");
    // Neither lastId nor the list selects a server: both are filled here and the current one is
    // still null.
    EXPECT_EQ(servers().getCurrentServerInfo(), nullptr);
}

}  // namespace Orvanta
