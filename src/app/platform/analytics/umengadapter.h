#pragma once

#include <map>
#include <string>

// Tells all analytics services what the player does. Main thread.
namespace Orvanta::umengadapter {

using Attributes = std::map<std::string, std::string>;

void init(const std::string& appKey, const std::string& channelId);
// The provider is the game server's name, or empty.
void profileSignIn(const std::string& userId, const std::string& provider);
void setUserLevel(int level);
// A setting that the analytics service has for the players of this build.
std::string getConfigStr(const std::string& key, const std::string& fallback);

void startLevel(const std::string& level);
void finishLevel(const std::string& level);
void failLevel(const std::string& level, const std::string& reason);

void logEvent(const std::string& event, const std::string& value);
void logEventAttribs(const std::string& event, const Attributes& attributes);
void logEventAttribsCount(const std::string& event, const Attributes& attributes, int count);
void logEventCount(const std::string& event, int count);

// Real money was paid for coins.
void pay(double cash, int source, double coins);
void payEx(const std::string& orderId, double cash, int source, double coins);
// Coins or items that were not paid for.
void bonus(double coins, int source);
void bonus(const std::string& item, int count, double price, int source);
void td_bouns(const std::string& reason, double coins);
void buy(const std::string& item, int count, double price, const std::string& itemType,
         const std::string& currency, const std::string& consumePoint);
void use(const std::string& item, int count, double price);

void dc_coin_num(const std::string& currency, long count);
void dc_coin_lost(const std::string& reason, const std::string& currency, long lost, long left);
void dc_coin_gain(const std::string& reason, const std::string& currency, long gained, long left);

// How long players look at a page. Pages open above each other: only the newest one counts.
void beginLogPageView(const std::string& page);
void endLogPageView(const std::string& page);
void pushPage(const std::string& page);
// Leaves the pages above it, too.
void popPage(const std::string& page);
// In place of the newest one.
void changePage(const std::string& page);
// In place of all.
void restartPageStack(const std::string& page);
void clearPageStack();

}  // namespace Orvanta::umengadapter
