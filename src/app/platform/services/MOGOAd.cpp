/*
 * Passes each advertisement request to a static method of the app's Java activity and logs how the
 * call went. No result goes back to the caller.
 */
#include "app/platform/services/MOGOAd.h"

#include "app/platform/java/JavaClass.h"

namespace Orvanta {
namespace {

// `name` is for the log only and can differ from the method called.
void callActivity(const char* method, const std::string& name) {
    const bool isFound = JavaClass::ofApp("AppActivity").call(method);
    log("jni:" + name + (isFound ? " true" : " false"));
}

}  // namespace

void MOGOAd::showInterstitial() {
    callActivity("showInterstitialStatic", "showInterstitial");
}

void MOGOAd::closeInterstitial() {
    callActivity("closeInterstitial", "hideBannerStatic");
}

void MOGOAd::showVideoAds() {
    callActivity("showVideoAds", "showVideoAds");
}

void MOGOAd::closeVideoAds() {
    callActivity("closeVideoAds", "closeVideoAds");
}

}  // namespace Orvanta
