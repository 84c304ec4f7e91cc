#pragma once

#include <map>
#include <set>
#include <string>

#include "core/base/Singleton.h"
#include "server/features/WebServersPayments.h"

namespace Orvanta {

// The player's purchases for real money, each from its order until it is decided. The game server alone
// judges them: what a pay screen reports only tells when to ask.
class OpenOrders : public Singleton<OpenOrders> {
public:
    // It isn't sold again meanwhile.
    static bool isBeingPaid(const std::string& productId);

    // The pay screen of this one opens.
    void awaitAnswer(const PayCheckInfo& order);
    // A pay screen's, which names no order.
    void takeAnswer(bool isPaid, const std::string& message);
    // Asks the game server from now on, ten times at most.
    void check(const PayCheckInfo& order);
    // The same for those of earlier runs.
    void checkAll();

    void forgetPlayer() { m_checks.clear(); }

private:
    struct Check {
        PayCheckInfo order;
        double nextTime = 0;
        bool isUnderWay = false;
        // The player has read that it takes a while.
        bool isTold = false;
    };

    void checkAt(double time, PayCheckInfo order);
    void checkAnew(const std::string& orderId);
    void checkDue();
    void takeReply(const std::string& orderId, bool isPaid);
    void confirm(const std::string& orderId);
    void fail(const std::string& orderId, const std::string& message);
    static void giveUp(const std::string& orderId, Check& check);

    std::map<std::string, Check> m_checks;
    // Undecided orders whose pay screens may still answer, also those of former players.
    std::set<std::string> m_screens;
    int m_openScreens = 0;
};

}  // namespace Orvanta
