#include "app/platform/services/PushKit.h"

#include <utility>

#include "app/platform/java/JavaEntry.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"

namespace Orvanta {

PushKit* PushKit::getInstance() {
    static PushKit instance;
    return &instance;
}

void PushKit::firePushCommand(const std::string& command) {
    m_command = command;
    if (!command.empty() && m_handler) m_handler(command);
}

std::string PushKit::fetchCacheCommand() {
    return std::exchange(m_command, "");
}

void PushKit::setUniqueAlias(const std::string& alias) {
    JavaClass::ofApp("AppActivity").call("setMiPushAlis", alias);
}

void PushKit::nativeOnNewPushCommand(const std::string& command) {
    log("native nativeOnNewPushCommand");
    log(command);
    Director::instance().scheduler().runOnMainThread([command] { getInstance()->firePushCommand(command); });
}

}  // namespace Orvanta

JAVA_ENTRY(APP_PACKAGE, AppActivity, nativeOnNewPushCommand)(JNIEnv* java, jclass, jstring command) {
    Orvanta::enterFromJava(java, Orvanta::PushKit::nativeOnNewPushCommand, command);
}

// A tap on a notification only opens the game.
JAVA_ENTRY(APP_PACKAGE, AppActivity, OnNotifyClick)(JNIEnv*, jclass) {}
