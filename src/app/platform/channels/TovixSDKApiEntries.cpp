/*
 * Moves the SDK's reports from Java's threads to the main thread in two steps. An exported JNI
 * function converts its arguments with enterFromJava and calls the static method of the same name.
 * That method logs and queues a lambda, which runs the matching private handler on the singleton
 * in a later turn. The handlers' results therefore never go back to Java.
 */
#include "app/platform/channels/TovixSDKApi.h"
#include "app/platform/java/JavaEntry.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"

namespace Orvanta {
namespace {

// What Java's threads report is handled in the next turn.
template <class Handler>
void post(const char* line, Handler handler) {
    // Logged at once on the calling thread, so the log shows when Java reported, not when the
    // handler ran.
    log(line);
    // The handler is copied into the lambda because post returns before it runs. The singleton is
    // fetched inside, on the main thread.
    Director::instance().scheduler().runOnMainThread([handler] { handler(*TovixSDKApi::getInstance()); });
}

}  // namespace

void TovixSDKApi::nativeTovIxOnLogin(bool ok, const std::string& text) {
    // Captures by value: the text belongs to a temporary of enterFromJava and is gone once the
    // entry returns.
    post("native nativeTovIxOnLogin", [=](TovixSDKApi& sdk) { sdk.onTovixLoginResult(ok, text); });
}

void TovixSDKApi::nativeTovixOnLogout() {
    post("native nativeTovixOnLogout", [](TovixSDKApi& sdk) { sdk.onTovixLogout(); });
}

void TovixSDKApi::nativeTovIxOnInit(bool ok) {
    post("native nativeTovIxOnInit", [=](TovixSDKApi& sdk) { sdk.onTovixInit(ok); });
}

void TovixSDKApi::nativeTovixOnAntiAddiction(bool isFree, bool askRealName) {
    post("native nativeTovixOnAntiAddiction",
         [=](TovixSDKApi& sdk) { sdk.onTovixAntiAddiction(isFree, askRealName); });
}

void TovixSDKApi::nativeTovIxOnCheckUpdate(bool hasUpdate, const std::string& packageUrl,
                                           const std::string& localDirectory) {
    std::string directory = localDirectory;
    // The handler gets a directory to which a file name can be appended: "/data/x" becomes
    // "/data/x/", while "/data/x/" stays. An empty one stays empty, as a slash would turn it into
    // the root.
    if (!directory.empty() && !directory.ends_with('/')) directory += '/';
    // The joined text is a temporary that lives until post returns, which is enough because only
    // the immediate log reads it.
    post(("native nativeTovIxOnCheckUpdate:" + directory).c_str(),
         [=](TovixSDKApi& sdk) { sdk.onTovixCheckUpdateResult(hasUpdate, packageUrl, directory); });
}

void TovixSDKApi::nativeTovIxOnPayResult(int code, const std::string& message) {
    log("PAY_LOG: ret code:" + std::to_string(code));
    log("PAY_LOG: onPayResult, " + message);
    post("tovix nativePayResult", [=](TovixSDKApi& sdk) { sdk.onAndroidPayResult(code, message); });
}

}  // namespace Orvanta

using Orvanta::enterFromJava;
using Orvanta::TovixSDKApi;

JAVA_ENTRY(APP_PACKAGE, TovixSDKApi, nativeTovIxOnLogin)(JNIEnv* java, jclass, jboolean ok, jstring text) {
    enterFromJava(java, TovixSDKApi::nativeTovIxOnLogin, ok, text);
}

JAVA_ENTRY(APP_PACKAGE, TovixSDKApi, nativeTovixOnLogout)(JNIEnv* java, jclass) {
    enterFromJava(java, TovixSDKApi::nativeTovixOnLogout);
}

JAVA_ENTRY(APP_PACKAGE, TovixSDKApi, nativeTovIxOnInit)(JNIEnv* java, jclass, jboolean ok) {
    enterFromJava(java, TovixSDKApi::nativeTovIxOnInit, ok);
}

JAVA_ENTRY(APP_PACKAGE, TovixSDKApi, nativeTovixOnAntiAddiction)
(JNIEnv* java, jclass, jboolean isFree, jboolean askRealName) {
    enterFromJava(java, TovixSDKApi::nativeTovixOnAntiAddiction, isFree, askRealName);
}

JAVA_ENTRY(APP_PACKAGE, TovixSDKApi, nativeTovIxOnCheckUpdate)
(JNIEnv* java, jclass, jboolean hasUpdate, jstring packageUrl, jstring localDirectory) {
    enterFromJava(java, TovixSDKApi::nativeTovIxOnCheckUpdate, hasUpdate, packageUrl, localDirectory);
}

JAVA_ENTRY(APP_PACKAGE, TovixSDKApi, nativeTovIxOnPayResult)
(JNIEnv* java, jclass, jint code, jstring message) {
    enterFromJava(java, TovixSDKApi::nativeTovIxOnPayResult, code, message);
}
