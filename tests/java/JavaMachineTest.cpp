#include <gtest/gtest.h>
#include <jni.h>

#include <thread>

#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "engine/platform/JavaBridge.h"
#include "engine/platform/JavaText.h"
#include "java/StartJava.h"

using namespace engine;

namespace {

constexpr const char* kClass = "org/test/Phone";
const std::string kText = "a\u00e9\u6b66\U0001F600";

std::string s_message;

// What a native method of the game does: copy the arguments, go on in the main thread.
void JNICALL onMessage(JNIEnv* java, jclass, jstring text) {
    Director::instance().scheduler().runOnMainThread([text = textFromJava(java, text)] { s_message = text; });
}

class JavaMachineTest : public testing::Test {
protected:
    static void SetUpTestSuite() {
        JNIEnv* environment = javaOfThread();
        const JNINativeMethod method{const_cast<char*>("onMessage"),
                                     const_cast<char*>("(Ljava/lang/String;)V"),
                                     reinterpret_cast<void*>(onMessage)};
        ASSERT_EQ(environment->RegisterNatives(environment->FindClass(kClass), &method, 1), JNI_OK);
        JavaBridge::instance().useJavaVm(startJava(), kClass);
    }
    static void TearDownTestSuite() { JavaBridge::instance().releaseJavaVm(); }

    JavaBridge& bridge = JavaBridge::instance();
};

TEST_F(JavaMachineTest, EveryKindOfArgumentAndResultCrosses) {
    EXPECT_EQ(bridge.callText(kClass, "describe", "(Ljava/lang/String;IZ[BF)Ljava/lang/String;",
                              {kText, -5, true, JavaBytes{0, 255}, 0.5f}, "none"),
              kText + "|5|-5|true|2:-1|0.5");
    EXPECT_EQ(bridge.callInt(kClass, "twice", "(I)I", {21}, 0), 42);
    EXPECT_TRUE(bridge.callBool(kClass, "not", "(Z)Z", {false}, false));
    bridge.callVoid(kClass, "remember", "(Ljava/lang/String;)V", {kText});
    EXPECT_EQ(bridge.callText(kClass, "remembered", "()Ljava/lang/String;", {}, "none"), kText);
    EXPECT_EQ(bridge.callText(kClass, "nothing", "()Ljava/lang/String;", {}, "none"), "");
}

TEST_F(JavaMachineTest, AMissingOrThrowingMethodGivesTheDefaultAndLeavesNoTrace) {
    EXPECT_FALSE(bridge.has(kClass, "missing", "()I"));
    EXPECT_EQ(bridge.callInt(kClass, "missing", "()I", {}, 3), 3);
    EXPECT_EQ(bridge.callInt("org/test/Missing", "twice", "(I)I", {1}, 4), 4);
    EXPECT_EQ(bridge.callInt(kClass, "fail", "()I", {}, 5), 5);
    EXPECT_TRUE(bridge.has(kClass, "twice", "(I)I"));
    EXPECT_EQ(bridge.callInt(kClass, "twice", "(I)I", {1}, 0), 2);
}

TEST_F(JavaMachineTest, AThreadOfTheGameFindsTheAppsClasses) {
    int result = 0;
    std::thread([&] { result = bridge.callInt(kClass, "twice", "(I)I", {4}, 0); }).join();
    EXPECT_EQ(result, 8);
}

TEST_F(JavaMachineTest, ANativeCallOnAJavaThreadPostsToTheNextTurn) {
    bridge.callVoid(kClass, "reportLater", "(Ljava/lang/String;)V", {kText});
    EXPECT_EQ(s_message, "");
    Director::instance().scheduler().runTasks();
    EXPECT_EQ(s_message, kText);
}

}  // namespace
