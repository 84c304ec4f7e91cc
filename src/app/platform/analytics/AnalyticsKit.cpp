/*
 * Forwards analytics calls to a Java class through the one s_kit handle, which the methods share.
 * Most methods pass their arguments straight on in a single call. Events with attributes take
 * several: an addParam for each pair, then logParam with the event's name. createLevelString stays
 * on this side and only builds text.
 */
#include "app/platform/analytics/AnalyticsKit.h"

#include "app/platform/java/JavaClass.h"
#include "core/text/TextHelpers.h"

namespace Orvanta {
namespace {

// Java methods are picked by the text given to call, which the compiler can't check. Renaming a
// method here, or mending a spelling such as "getBounsItem", must not change that text on its own.
const JavaClass s_kit("org/orvanta/platform/AnalyticKit");

// What the service counts a free item as.
constexpr float kBonusItemPrice = 10;

}  // namespace

void AnalyticsKit::login(const std::string& userId, const std::string& provider) {
    s_kit.call("login", userId, provider);
}

void AnalyticsKit::login(const std::string& userId) {
    s_kit.call("login", userId);
}

void AnalyticsKit::logout() {
    s_kit.call("logout");
}

void AnalyticsKit::setUserLevel(int level) {
    s_kit.call("setUserLevel", level);
}

std::string AnalyticsKit::getConfigString(const std::string& key) {
    return s_kit.askText("getConfigString", "", key);
}

void AnalyticsKit::logEvent(const std::string& event) {
    s_kit.call("logEvent", event);
}

// The Java method goes by a longer name than this one.
void AnalyticsKit::logEventAndLabel(const std::string& event, const std::string& label, int count) {
    s_kit.call("logEventWithLabelAndAcc", event, label, count);
}

void AnalyticsKit::logEventAttribs(const std::string& event,
                                   const std::map<std::string, std::string>& attributes) {
    // The pairs must go out before logParam names the event. An empty map sends logParam alone.
    for (const auto& [key, value] : attributes) addParam(key, value);
    logParam(event);
}

void AnalyticsKit::logEventAttribs(const std::string& event, std::map<std::string, std::string> attributes,
                                   int count) {
    // Works on its own copy of the map, so the caller's stays as it was. A count of 3 adds
    // "__ct__" = "3" and replaces a value already under that key.
    attributes["__ct__"] = std::to_string(count);
    // With two arguments this reaches the overload above, not itself.
    logEventAttribs(event, attributes);
}

void AnalyticsKit::userBuyCoin(float cash, int source, float coins) {
    s_kit.call("userBuyCoin", cash, source, coins);
}

void AnalyticsKit::userBuyItem(const std::string& item, int count, float price) {
    s_kit.call("userBuyItem", item, count, price);
}

void AnalyticsKit::userUseItem(const std::string& item, int count, float price) {
    s_kit.call("userUseItem", item, count, price);
}

void AnalyticsKit::getBounsCoin(int coins, int source) {
    s_kit.call("getBounsCoin", coins, source);
}

// The caller's price is ignored: whether it is 0 or 25, the service is sent 10.
void AnalyticsKit::getBounsItem(const std::string& item, int count, float, int source) {
    s_kit.call("getBounsItem", item, count, kBonusItemPrice, source);
}

void AnalyticsKit::startLevel(const std::string& level) {
    s_kit.call("startLevel", level);
}

void AnalyticsKit::finishLevel(const std::string& level) {
    s_kit.call("finishLevel", level);
}

void AnalyticsKit::failLevel(const std::string& level) {
    s_kit.call("failLevel", level);
}

// 1, 2 and 3 give "bigLevel1,smallLevel2,divLevel3".
std::string AnalyticsKit::createLevelString(int bigLevel, int smallLevel, int divLevel) {
    return createStringFromFormat("bigLevel%d,smallLevel%d,divLevel%d", bigLevel, smallLevel, divLevel);
}

void addParam(const std::string& key, const std::string& value) {
    s_kit.call("addParam", key, value);
}

void logParam(const std::string& event) {
    s_kit.call("logParam", event);
}

}  // namespace Orvanta
