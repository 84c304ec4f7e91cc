/*
 * Passes questions about the device to static Java methods through JavaBridge, each with its JNI
 * signature and a fallback value. Ending the app goes through the Director instead.
 */
#include "app/platform/AndroidHelpers.h"

#include "engine/director/Director.h"
#include "engine/platform/JavaBridge.h"

namespace Orvanta {
namespace {

// Class names in JNI's form, with slashes; they must match the Java side.
constexpr const char* kGameHelper = "org/quarrytop/cpp/GameHelper";
constexpr const char* kGameLogic = "org/quarrytop/cpp/GameLogicJNI";

}  // namespace

std::string getExternalStorageDirectory() {
    return JavaBridge::instance().callText(kGameHelper, "getExternalStorageDirectory", "()Ljava/lang/String;",
                                           {}, "./");
}

int getNetworkType() {
    // The fallback is 1 because 0 would mean no network.
    const int type = JavaBridge::instance().callInt(kGameLogic, "getNetworkType", "()I", {}, 1);
    log("Android====getNetworkType is " + std::to_string(type));
    return type;
}

void exitApp() {
    Director::instance().end();
}

std::string getDeviceInfo() {
    return JavaBridge::instance().callText(kGameHelper, "getDeviceInfo", "()Ljava/lang/String;", {}, "");
}

}  // namespace Orvanta
