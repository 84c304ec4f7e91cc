/*
 * Translates one event of the game into the calls that the individual analytics services expect.
 * send packs the arguments into a list and passes them to AnalyticsServices, so the functions here
 * differ in which services they address, and in the names and argument order each one gets. Umeng,
 * TalkingData and DataEye receive most events; Testin only hears of the sign-in. The dc_ functions
 * address DataEye alone, and the page views Umeng alone. Nothing is stored here, but some
 * TalkingData calls depend on an account having been set first.
 */
#include "app/platform/analytics/umengadapter.h"

#include <ctime>

#include "app/platform/analytics/AnalyticsServices.h"
#include "record/GameRecord.h"

namespace Orvanta::umengadapter {
namespace {

constexpr auto U = AnalyticsService::umeng;
constexpr auto T = AnalyticsService::talkingData;
constexpr auto D = AnalyticsService::dataEye;

constexpr int kTaskType = 6;
constexpr const char* kCoin = "__coin__";
constexpr const char* kCash = "CNY";
constexpr const char* kCount = "__count__";

// The order of the arguments becomes their order in the list. Each must be something that a Value
// can be built from, which is why maps and longs go through valueOf first.
template <class... Arguments>
void send(AnalyticsService service, const char* name, const Arguments&... arguments) {
    AnalyticsServices::instance().call({service, name, {Value(arguments)...}});
}

Value valueOf(const Attributes& attributes) {
    return ValueMap(attributes.begin(), attributes.end());
}

// The services' counts of coins are longer than an int.
Value valueOf(long count) {
    // A double holds whole numbers exactly up to 2 to the power of 53.
    return static_cast<double>(count);
}

std::string timeAsText() {
    const auto seconds = static_cast<std::time_t>(now());
    // ctime_r needs room for 26 characters, its line break and closing null included. The return
    // copies the text out before this buffer goes away.
    char text[26];
    return ctime_r(&seconds, text);
}

}  // namespace

void init(const std::string& appKey, const std::string& channelId) {
    send(U, "installMainLoop");
    send(U, "start", appKey, channelId);
    // Signs in under a placeholder before the player is known; profileSignIn recognises this
    // provider and leaves DataEye out.
    profileSignIn("init", "init");
}

void profileSignIn(const std::string& userId, const std::string& provider) {
    log("user signin, provider: " + provider);
    send(U, "profileSignIn", userId, provider);
    send(AnalyticsService::testin, "setUserInfo", userId);
    // Has to come before the hasAccount check: AnalyticsServices::call sets that flag on
    // "setAccount", so even the first sign-in can send a name and a server.
    send(T, "setAccount", userId);
    // An empty provider still sets the account but sends TalkingData neither name nor server.
    if (!provider.empty() && AnalyticsServices::instance().hasAccount()) {
        send(T, "setAccountName", GameRecord::getInstance()->getPlayerName());
        send(T, "setGameServer", provider);
    }
    // DataEye gets its login only from a sign-in with another provider than the placeholder that
    // init uses.
    if (provider == "init") return;
    send(D, "login", userId);
    send(D, "setGameServer", provider);
}

void setUserLevel(int level) {
    send(U, "setUserLevel", level);
    // TalkingData is told the level only once it has an account; the other two are told
    // regardless.
    if (AnalyticsServices::instance().hasAccount()) send(T, "setLevel", level);
    send(D, "setLevel", level);
}

std::string getConfigStr(const std::string& key, const std::string& fallback) {
    const std::string value = AnalyticsServices::instance().getOnlineParameter(key);
    // An empty setting counts as missing, so a parameter can't be set to empty on purpose.
    return value.empty() ? fallback : value;
}

void startLevel(const std::string& level) {
    send(U, "startLevel", level);
    send(T, "missionBegin", level);
    send(D, "taskBegin", level, kTaskType);
}

void finishLevel(const std::string& level) {
    send(U, "finishLevel", level);
    send(T, "missionCompleted", level);
    send(D, "taskComplete", level);
}

void failLevel(const std::string& level, const std::string& reason) {
    // Umeng's call has no place for the reason; the other two get it.
    send(U, "failLevel", level);
    send(T, "missionFailed", level, reason);
    send(D, "taskFail", level, reason);
}

void logEvent(const std::string& event, const std::string& value) {
    send(U, "event", event, value);
    // TalkingData takes its details as a map, so the single value is wrapped under the key
    // "value".
    send(T, "event", event, valueOf({{"value", value}}));
    send(D, "event", event, value);
}

void logEventAttribs(const std::string& event, const Attributes& attributes) {
    send(U, "event", event, valueOf(attributes), 0);
    send(T, "event", event, valueOf(attributes));
    send(D, "event", event, valueOf(attributes));
}

void logEventAttribsCount(const std::string& event, const Attributes& attributes, int count) {
    // Umeng takes the count as an argument of its own. The others find it among the attributes: a
    // count of 3 becomes "__count__" = "3" in a copy, replacing an entry of that name.
    send(U, "event", event, valueOf(attributes), count);
    Attributes counted = attributes;
    counted[kCount] = std::to_string(count);
    send(T, "event", event, valueOf(counted));
    send(D, "event", event, valueOf(counted));
}

void logEventCount(const std::string& event, int count) {
    // A negative count is not sent as such: an error event goes out with the event's name as its
    // value. Zero passes.
    if (count < 0) return logEvent("logEventCount_param_error", event);
    send(U, "event", event, valueOf(Attributes()), count);
    send(T, "event", event, valueOf({{kCount, std::to_string(count)}}));
    send(D, "eventCount", event, count);
}

void pay(double cash, int source, double coins) {
    // Without an order number from the caller, the current time as text serves as one.
    payEx(timeAsText(), cash, source, coins);
}

void payEx(const std::string& orderId, double cash, int source, double coins) {
    const std::string sourceText = std::to_string(source);
    send(U, "pay", cash, source, coins);
    // The request and its success go out together, tied by the same orderId, as payEx is called
    // for a payment already made.
    send(T, "chargeRequest", orderId, kCoin, cash, kCash, coins, sourceText);
    send(T, "chargeSuccess", orderId);
    // DataEye is told the cash but not the coins.
    send(D, "paymentSuccess", orderId, kCoin, cash, kCash, sourceText);
}

void bonus(double coins, int source) {
    send(U, "bonus", coins, source);
    // Source 5 reaches TalkingData as the reason "5".
    td_bouns(std::to_string(source), coins);
}

// Bonus items are reported to Umeng alone, unlike bonus coins.
void bonus(const std::string& item, int count, double price, int source) {
    send(U, "bonus", item, count, price, source);
}

void td_bouns(const std::string& reason, double coins) {
    // The service wants the amount first, the reverse of this function's own order.
    send(T, "reward", coins, reason);
}

void buy(const std::string& item, int count, double price, const std::string& itemType,
         const std::string& currency, const std::string& consumePoint) {
    // Either number below zero replaces the purchase with an error event that names the item; a
    // price of 0 is accepted.
    if (count < 0 || price < 0) return logEvent("buy_params_error", item);
    send(U, "buy", item, count, price);
    send(T, "itemPurchase", item, count, price);
    // DataEye gets the price without its fraction, 9.99 as 9, while the other two get it whole.
    // Item type, currency and consumePoint go to DataEye only.
    send(D, "itemBuy", item, itemType, count, std::trunc(price), currency, consumePoint);
}

void use(const std::string& item, int count, double price) {
    send(U, "use", item, count, price);
    // The price reaches Umeng only.
    send(T, "itemUse", item, count);
}

void dc_coin_num(const std::string& currency, long count) {
    // The count comes before the currency here, unlike in this function's own parameters.
    send(D, "setCoinNum", valueOf(count), currency);
}

void dc_coin_lost(const std::string& reason, const std::string& currency, long lost, long left) {
    send(D, "coinLost", reason, currency, valueOf(lost), valueOf(left));
}

void dc_coin_gain(const std::string& reason, const std::string& currency, long gained, long left) {
    send(D, "coinGain", reason, currency, valueOf(gained), valueOf(left));
}

void beginLogPageView(const std::string& page) {
    send(U, "beginLogPageView", page);
}

void endLogPageView(const std::string& page) {
    send(U, "endLogPageView", page);
}

}  // namespace Orvanta::umengadapter
