/*
 * Links the game with the app's activity in both directions. Requests go out through s_activity
 * and tell whether the method exists. A restart command comes in on Java's thread and is queued,
 * so the shared string is written on the main thread and must be read and emptied there too.
 */
#include "app/platform/java/AppActivity.h"

#include "app/platform/java/JavaEntry.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"

namespace Orvanta {
namespace {

const JavaClass s_activity = JavaClass::ofApp("AppActivity");

}  // namespace

bool restartAppWithCommand(const std::string& command) {
    return s_activity.call("restartAppWithCommand", command);
}

bool removeLaunchImage() {
    return s_activity.call("removeLaunchImage");
}

std::string& getRestartAppCommand() {
    static std::string command;
    return command;
}

void nativeOnRestartAppCommand(const std::string& command) {
    log("tovix nativeOnRestartAppCommand");
    // Copies the command, as the reference ends with the entry. A newer command replaces one that
    // nobody has acted on yet.
    Director::instance().scheduler().runOnMainThread([command] { getRestartAppCommand() = command; });
}

bool KF_startChat() {
    return s_activity.call("startChat");
}

void KF_setNickname(const std::string& name) {
    s_activity.call("setNickname", name);
}

}  // namespace Orvanta

JAVA_ENTRY(APP_PACKAGE, AppActivity, nativeOnRestartAppCommand)(JNIEnv* java, jclass, jstring command) {
    Orvanta::enterFromJava(java, Orvanta::nativeOnRestartAppCommand, command);
}
