#include "server/pending/CacheWebserversData.h"

#include <filesystem>

#include "engine/io/FileUtils.h"
#include "support/ServerTest.h"

namespace Orvanta {
namespace {

class CacheWebserversDataTest : public ServerTest {
protected:
    void TearDown() override {
        CacheWebserversData::deleteInstance();
        ServerTest::TearDown();
    }
    static CacheWebserversData& waiting() { return *CacheWebserversData::getInstance(); }
    // Everything that waits, as the player's file has it.
    static std::string stored(const std::string& account) {
        WebServers::getInstance()->saveACCache(account, "", false);
        waiting().load();
        std::string changes;
        for (const OperInfo& operation : waiting().m_operList)
            changes += operation.type + operation.param + " ";
        return changes;
    }
};

}  // namespace

TEST_F(CacheWebserversDataTest, KeepsTheLatestOfAKindOrAll) {
    waiting().insertOper("equip", "1", false);
    waiting().insertOper("guide", "1", false);
    waiting().insertOper("guide", "2", false);
    waiting().setOper("guide", "3", false);
    waiting().setOper("time", "4", true);
    EXPECT_EQ(stored(""), "equip1 guide3 guide2 time4 ");
}

TEST_F(CacheWebserversDataTest, EachPlayerHasAFile) {
    for (const char* account : {"an", "../an/x"}) {
        EXPECT_EQ(stored(account), "");
        waiting().insertOper("equip", account, true);
    }
    EXPECT_EQ(stored("an"), "equipan ");
    EXPECT_EQ(stored("../an/x"), "equip../an/x ");
    EXPECT_TRUE(FileUtils::instance().fileExists("rd_-1_ancacheWebservers.rd"));
}

TEST_F(CacheWebserversDataTest, ALateChangeGoesToWhoMadeIt) {
    stored("an");
    WebServers::getInstance()->setAccountName("ben");
    waiting().insertOper("equip", "1", true);
    EXPECT_EQ(stored("ben"), "");
    EXPECT_EQ(stored("an"), "equip1 ");
}

TEST_F(CacheWebserversDataTest, NoOlderTutorialComesBackBesideTheLatest) {
    waiting().setOper(OPTYPE_GUIDE_MAP, "1", true);
    waiting().insertOper("equip", "1", true);
    const std::vector<OperInfo> refused = waiting().takeOpers();
    waiting().setOper(OPTYPE_GUIDE_MAP, "2", true);
    waiting().putBackOpers(refused);
    waiting().setOper(OPTYPE_GUIDE_MAP, "3", true);
    EXPECT_EQ(stored(""), "equip1 guideMap3 ");
}

TEST_F(CacheWebserversDataTest, ADamagedFileGivesWhatIsWhole) {
    stored("an");
    for (const char* change : {"1", "2", "3"}) waiting().insertOper("equip", change, true);
    const std::string path = writablePath() + "rd_-1_ancacheWebservers.rd";
    std::filesystem::resize_file(path, std::filesystem::file_size(path) - 2);
    EXPECT_EQ(stored("an"), "equip1 equip2 ");
}

}  // namespace Orvanta
