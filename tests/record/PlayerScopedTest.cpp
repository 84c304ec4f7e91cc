#include "record/PlayerScoped.h"

#include "record/GameRecord.h"
#include "record/RecordHelper.h"
#include "support/ServerTest.h"

namespace Orvanta {
namespace {

using PlayerScopedTest = ServerTest;

TEST_F(PlayerScopedTest, ManagersGoWithTheRecord) {
    RecordHelper::getInstance();
    PlayerScoped::setOwner("former");
    GameRecord::clearAll();
    EXPECT_EQ(RecordHelper::m_self, nullptr);
    EXPECT_EQ(PlayerScoped::getOwner(), "");
}

TEST_F(PlayerScopedTest, AReplyToTheFormerPlayerChangesNothing) {
    replies["late"] = R"(1000{"notifyInfoMap": {"notify_newMail": "for the former one"}})";
    int heard = 0;
    const auto hear = [&heard](const ServerReply&) { ++heard; };
    ServerRequest("late", "", {Failure::silent, harmless}, hear, hear).send();
    GameRecord::clearAll();
    waitForReplies();
    EXPECT_EQ(heard, 0);
    EXPECT_EQ(GameRecord::getInstance()->getWebserverNotifyInfoByType("notify_newMail"), "");
    EXPECT_EQ(WebServerWaitUI::getUI()->getRequestCount(), 0);

    ServerRequest("late", "", {Failure::silent, harmless}, hear, hear).send();
    waitForReplies();
    EXPECT_EQ(heard, 1);
    EXPECT_EQ(GameRecord::getInstance()->getWebserverNotifyInfoByType("notify_newMail"),
              "for the former one");
}

}  // namespace
}  // namespace Orvanta
