#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/platform/JavaBridge.h"

namespace Orvanta {

// Stands in for the publisher's SDK and the app's activity where there is no phone. It answers the game's
// calls as they do; its members are the script that it follows.
class PublisherSdk {
public:
    static PublisherSdk& instance();

    // Answers from now on, and reports that it is ready.
    void install();

    // Who the next login is.
    void chooseAccount(const std::string& token);

    // Logins fail this many times: the first one of a run starts by itself, and players are to see the
    // login screen.
    int refusedLogins = 1;
    // The account server knows these by their tokens. A switch of the account goes on to the next.
    std::vector<std::string> tokens = {"player1", "player2"};
    // 1 is a payment that failed.
    int payCode = 0;
    std::string payMessage = "paid";
    // Who isn't has limited hours to play.
    bool isOfAge = true;
    // False is a pay screen that never reports.
    bool answersPayments = true;
    // Hears of each payment, once it is made.
    std::function<void()> onPayment = [] {};
    std::map<std::string, bool> functions = {
        {"switch_login", true}, {"logout", true}, {"account_center", false}};
    // The game runs an update only when this names one.
    std::string updateUrl;

private:
    void login();
    void switchLogin();
    void restart(const std::string& command);

    std::size_t m_account = 0;
};

}  // namespace Orvanta
