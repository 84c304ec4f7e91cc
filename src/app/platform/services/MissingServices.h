#pragma once

#include <string>

namespace Orvanta {

// Services that Android builds do without: callers need not know.

inline void showSimpleAlertView(const char*) {}
inline void showAndroidToast(const std::string&) {}
inline void setEnableMultiTouch(bool) {}

// Notifications that the phone shows while the game is closed.
inline void initLocalNotification() {}
template <class... Arguments>
void presentLocalNotification(const Arguments&...) {}
template <class... Arguments>
void presentLocalNotificationForSeconds(const Arguments&...) {}
template <class... Arguments>
void dailyTaskLocalNotification(const Arguments&...) {}
template <class... Arguments>
void afterThreeDayLocalNotification(const Arguments&...) {}
template <class... Arguments>
void specialLocalNotification(const Arguments&...) {}
inline void cancelSpecialLocalNotification(const char*) {}
inline void cancelLocalNotification() {}
inline void clearAllLocalNotification() {}

// The app's page and names in an app store of the other platform.
inline std::string iosGetAppId() {
    return "";
}
inline std::string iosGetBundleId() {
    return "";
}
inline std::string iosGetAppAppstoreURL(const std::string& appId) {
    return "https://apps.apple.com/app/id" + appId;
}

inline std::string getChannelId() {
    return "";
}
inline int GetSecond(int, int, int, int) {
    return 0;
}

// Ratings in the store.
inline void initRate() {}
inline void rate() {}
inline bool shouldRate() {
    return true;
}

}  // namespace Orvanta
