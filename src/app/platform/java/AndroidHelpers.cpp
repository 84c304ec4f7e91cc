/*
 * Offers static methods of two Java helper classes as plain functions, with a fallback for the
 * questions that Java can't answer. Methods are found by name and by a signature made from the C++
 * argument types, so changing a type here without the Java side makes the call miss at run time,
 * not at compile time. One path runs the other way: Java reports a bought product, which is queued
 * for the store object on the main thread.
 */
#include "app/platform/java/AndroidHelpers.h"

#include "app/platform/java/JavaEntry.h"
#include "app/platform/payment/InAppStore.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"

namespace Orvanta {
namespace {

constexpr int kUnknownMemory = 1025;
constexpr int kLeastMemory = 257;

const JavaClass s_gameHelper("org/quarrytop/cpp/GameHelper");
const JavaClass s_gameLogic("org/quarrytop/cpp/GameLogicJNI");

}  // namespace

std::string getExternalStorageDirectory() {
    return s_gameHelper.askText("getExternalStorageDirectory", "./");
}

std::string getDeviceInfo() {
    return s_gameHelper.askText("getDeviceInfo", "");
}

std::string getDeviceId() {
    // The fallback is one fixed text, so devices that can't answer share the same id.
    return s_gameHelper.askText("getDeviceId", "NULLAndroidDevice");
}

int getDeviceMemorySize() {
    const int size = s_gameLogic.askInt("getDeviceMemorySize", kUnknownMemory);
    // Small answers, 0 and negative ones included, count as unknown: 256 gives 1025, 257 stays
    // 257.
    return size < kLeastMemory ? kUnknownMemory : size;
}

int getNetworkType() {
    // Falls back to 1 because 0 would mean that there is no network.
    const int type = s_gameLogic.askInt("getNetworkType", 1);
    log("Android====getNetworkType is " + std::to_string(type));
    return type;
}

std::string getAndroidApplicationMetaData(const std::string& key) {
    // The fallback comes before the arguments; only the key is passed to Java.
    return s_gameHelper.askText("getAppMetaDataValue", "", key);
}

void sendEMail(const std::string& subject, const std::string& recipient, const std::string& body,
               const std::string& attachment) {
    log("Send Email");
    s_gameHelper.call("sendMail", subject, recipient, body, attachment);
}

void iosOpenURL(const std::string& url) {
    s_gameHelper.call("openURL", url);
}

bool joinQQGroup(const std::string& key) {
    return s_gameHelper.call("joinQQGroup", key);
}

int getPaySourceId() {
    return s_gameLogic.askInt("getPaySourceId", 1);
}

void buyCoinByID(const std::string& productId) {
    s_gameLogic.call("buyCoin", productId);
}

void buyCoin(const std::string& productId) {
    if (InAppStore::m_self) InAppStore::m_self->buy(productId);
}

bool isShowExitNotice() {
    // Without an answer from Java, the game asks.
    return s_gameLogic.askBool("isNativeShowExitNotice", true);
}

bool isAndroidMusicEnabled() {
    return s_gameLogic.askBool("isAndroidMusicEnabled", true);
}

bool isShareEnabled() {
    return s_gameLogic.askBool("isShareEnabled", true);
}

void exitApp() {
    Director::instance().end();
}

void getMyID(const std::string& productId) {
    log("Java_org_quarrytop_cpp_NativeInfo_getMyID:(" + productId + ")");
    Director::instance().scheduler().runOnMainThread([productId] {
        // Tested when the queued call runs, not when Java reports, since the store may appear or
        // go away in between.
        if (InAppStore::m_self) InAppStore::m_self->onBuyItemSucess(productId);
    });
}

}  // namespace Orvanta

// The package is written out because this class lies outside APP_PACKAGE; underscores stand for
// the dots of its Java name.
JAVA_ENTRY(org_quarrytop_cpp, NativeInfo, getMyID)(JNIEnv* java, jclass, jstring productId) {
    Orvanta::enterFromJava(java, Orvanta::getMyID, productId);
}
