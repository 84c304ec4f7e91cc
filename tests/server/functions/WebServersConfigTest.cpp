#include "record/GameRecord.h"
#include "record/json/JsonReader.h"
#include "support/ServerTest.h"

namespace Orvanta {
namespace {

class WebServersConfigTest : public ServerTest {
protected:
    Done<> remember() {
        return [this](bool isOk) { heard += isOk ? "yes " : "no "; };
    }

    std::string heard;
};

}  // namespace

// The start waits for the configuration: it must hear of a failure.
TEST_F(WebServersConfigTest, TheConfigurationIsAskedForUntilItComes) {
    replies["initConfig"] = "";
    WebServers::updateNetworkConfigData(remember());
    for (const char* next : {"1001", "x", "1000{}"}) {
        waitForReplies();
        replies["initConfig"] = next;
        tapConfirm();
    }
    waitForReplies();
    EXPECT_EQ(heard, "yes ");
    EXPECT_FALSE(JsonReader::shouldParseStrUpperLowerCheck);
}

TEST_F(WebServersConfigTest, UnlockedFunctionsGoUpByTheirNumber) {
    GameRecord::getInstance()->m_funcUnlockStatusMap = {{static_cast<FuncUIType>(3), true}};
    WebServers::uploadFuncUnlockStatusMap(remember());
    waitForReplies();
    EXPECT_EQ(sent.back().body, R"({"funcUnlockStatusMap":{"3":true}})");
    EXPECT_EQ(heard, "yes ");
}

TEST_F(WebServersConfigTest, ANewCharacterComesWithTheRecord) {
    int instanceId = -1;
    const auto done = [&](int id) { instanceId = id; };
    replies["role/add"] = "1104";
    WebServers::unlockRole("ASSA_1", done);
    waitForReplies();
    EXPECT_EQ(instanceId, -1);
    EXPECT_EQ(openAlert(), nullptr);
    replies["role/add"] = R"(1000{"ID": 8})";
    WebServers::unlockRole("ASSA_1", done);
    waitForReplies();
    EXPECT_EQ(instanceId, 8);
}

}  // namespace Orvanta
