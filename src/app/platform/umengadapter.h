#pragma once

#include <map>
#include <string>

// Tells the analytics services what the player does.
namespace Orvanta::umengadapter {

void setUserLevel(int level);
void logEventAttribs(const char* event, const std::map<std::string, std::string>& attributes);

void logEvent(const char* event, const char* label);
void logEventCount(const char* event, int count);

void buy(const char* item, int count, double price, const char* itemType, const char* currency,
         const char* consumePoint);
void use(const char* item, int count, double price);
// Real money was paid.
void payEx(const std::string& productId, double price, int count, double gold);
// The views of pages: of several open ones only the newest counts.
void pushPage(const std::string& page);
void popPage(const std::string& page);
// Gold that was not paid for.
void bonus(double coins, int source);
void td_bouns(const char* reason, double coins);
void dc_coin_gain(const char* reason, const char* currency, long gained, long left);
void dc_coin_lost(const char* reason, const char* currency, long lost, long left);

}  // namespace Orvanta::umengadapter
