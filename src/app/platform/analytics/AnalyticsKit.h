/*
 * Declares analytics calls that are all static, so that no AnalyticsKit object is needed and none
 * holds state. Events with attributes are built from the free functions addParam and logParam,
 * which can also be called directly. The inline methods with empty bodies send nothing.
 */
#pragma once

#include <map>
#include <string>

namespace Orvanta {

// Analytics through a class of the app's Java code: does nothing where the app has none.
class AnalyticsKit {
public:
    static void create(const std::string&) {}
    static void checkUpdate() {}
    static void setUserAttributin(const std::string&, const std::string&) {}

    static void login(const std::string& userId, const std::string& provider);
    static void login(const std::string& userId);
    static void logout();
    static void setUserLevel(int level);
    static std::string getConfigString(const std::string& key);

    static void logEvent(const std::string& event);
    static void logEventAndLabel(const std::string& event, const std::string& label, int count);
    static void logEventAttribs(const std::string& event,
                                const std::map<std::string, std::string>& attributes);
    // Takes the map by value because the count is added to it, under "__ct__", before the event is
    // sent.
    static void logEventAttribs(const std::string& event, std::map<std::string, std::string> attributes,
                                int count);

    static void userBuyCoin(float cash, int source, float coins);
    static void userBuyItem(const std::string& item, int count, float price);
    static void userUseItem(const std::string& item, int count, float price);
    static void getBounsCoin(int coins, int source);
    // The price has no effect: a fixed one is sent in its place.
    static void getBounsItem(const std::string& item, int count, float price, int source);

    static void startLevel(const std::string& level);
    static void finishLevel(const std::string& level);
    static void failLevel(const std::string& level);
    // Sends nothing; it only joins the three numbers into one text.
    static std::string createLevelString(int bigLevel, int smallLevel, int divLevel);
};

// An event's attributes come first, then the event.
void addParam(const std::string& key, const std::string& value);
void logParam(const std::string& event);

}  // namespace Orvanta
