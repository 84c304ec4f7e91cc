#include "engine/platform/JavaBridge.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

constexpr const char* kClass = "org/test/Phone";
constexpr const char* kTextToText = "(Ljava/lang/String;)Ljava/lang/String;";

class JavaBridgeTest : public testing::Test {
protected:
    void TearDown() override {
        bridge.clearFunctions();
        bridge.clearCalls();
    }
    JavaBridge& bridge = JavaBridge::instance();
};

TEST_F(JavaBridgeTest, TheTableAnswersAndAMissingMethodGivesTheDefault) {
    bridge.setFunction(kClass, "greet", kTextToText, [](const JavaArguments& arguments) -> JavaResult {
        return "hello " + std::get<std::string>(arguments[0]);
    });
    EXPECT_TRUE(bridge.has(kClass, "greet", kTextToText));
    EXPECT_FALSE(bridge.has(kClass, "greet", "()V"));
    EXPECT_EQ(bridge.callText(kClass, "greet", kTextToText, {"you"}, "none"), "hello you");
    EXPECT_EQ(bridge.callText(kClass, "greet", "()Ljava/lang/String;", {}, "none"), "none");
    EXPECT_EQ(bridge.callInt(kClass, "getMemory", "()I", {}, 1025), 1025);
    EXPECT_TRUE(bridge.callBool(kClass, "isMusicOn", "()Z", {}, true));
}

TEST_F(JavaBridgeTest, ACallWhoseKindsDontFitItsSignatureIsNotMade) {
    bridge.setFunction(kClass, "size", "(I)I", [](const JavaArguments&) -> JavaResult { return 7; });
    EXPECT_EQ(bridge.callInt(kClass, "size", "(I)I", {true}, -1), -1);
    EXPECT_EQ(bridge.callText(kClass, "size", "(I)I", {1}, "none"), "none");
    EXPECT_EQ(bridge.callInt(kClass, "size", "(I)I", {1}, -1), 7);
    EXPECT_EQ(bridge.recentCalls().size(), 1u);
}

TEST_F(JavaBridgeTest, TheNewestThousandCallsAreKept) {
    for (int i = 0; i < 1001; ++i) bridge.callVoid(kClass, "log", "(I)V", {i});
    const std::vector<JavaBridge::Call> calls = bridge.recentCalls();
    ASSERT_EQ(calls.size(), 1000u);
    EXPECT_EQ(std::get<int>(calls.front().arguments[0]), 1);
    EXPECT_EQ(std::get<int>(calls.back().arguments[0]), 1000);
}

}  // namespace
