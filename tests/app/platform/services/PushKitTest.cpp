#include "app/platform/services/PushKit.h"

#include "app/platform/PhoneTest.h"

using Orvanta::PushKit;

namespace {

class PushKitTest : public PhoneTest {};

TEST_F(PushKitTest, TheLastCommandWaitsUntilItIsTaken) {
    PushKit::nativeOnNewPushCommand("first");
    PushKit::nativeOnNewPushCommand("second");
    EXPECT_EQ(PushKit::getInstance()->fetchCacheCommand(), "");
    step();
    EXPECT_EQ(PushKit::getInstance()->fetchCacheCommand(), "second");
    EXPECT_EQ(PushKit::getInstance()->fetchCacheCommand(), "");
}

TEST_F(PushKitTest, AnEmptyCommandOnlyForgetsTheLast) {
    PushKit kit;
    int calls = 0;
    kit.setHandler([&](const std::string&) { ++calls; });
    kit.firePushCommand("shop");
    kit.firePushCommand("");
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(kit.fetchCacheCommand(), "");
}

}  // namespace
