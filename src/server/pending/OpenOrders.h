#pragma once

#include <map>
#include <set>
#include <string>

#include "core/base/Singleton.h"
#include "server/functions/WebServersPayments.h"
#include "server/transport/ServerReply.h"

namespace Orvanta {

class ReplyObject;
class RequestBody;

// One that a payment was begun for.
struct KeptOrder {
    std::string productId;
    int time = 0;
    // The pay screen has said so.
    bool isPaid = false;
    // When the game stopped waiting for the payment, and said so to who has paid; 0 before.
    int lateSince = 0;
};

// The player's purchases for real money, each from its order until it is decided. The game server alone
// judges them: what a pay screen reports only tells when to ask.
class OpenOrders : public Singleton<OpenOrders> {
public:
    static bool isBeingPaid(const std::string& productId);
    // By their ids.
    const std::map<std::string, KeptOrder>& list() const { return m_orders; }
    // Sells nothing that is being paid for, and says so. Where an earlier payment is in doubt, the server is
    // asked first, and what is sold once waits for half an hour.
    void beginSale(const PayParams& purchase, const std::function<void()>& sell, const PayFailure& refuse);

    // The pay screen of this one opens.
    void awaitAnswer(const PayCheckInfo& order);
    // A pay screen has answered, which names no order.
    void takeAnswer(bool isPaid, const std::string& message);
    // Asks the game server from now on. After ten times the player reads that it takes a while.
    void check(const PayCheckInfo& order);
    // The same for the orders of earlier runs.
    void checkAll();

    void forgetPlayer() { m_checks.clear(); }

    // The player's file.
    void load(const ReplyObject& file);
    void save(RequestBody& file) const;

private:
    struct Check {
        PayCheckInfo order;
        double nextTime = 0;
        double lastRefusal = 0;
        bool isUnderWay = false;
    };

    bool hasOrder(const std::string& productId, bool (*isSought)(const KeptOrder&)) const;
    bool isUselessTwice(const std::string& productId) const;
    void goOnSelling(const PayParams& purchase, const std::function<void()>& sell, const PayFailure& refuse);
    void begin(PayCheckInfo order, double checkTime, bool isPaid);
    void checkFrom(double time, const PayCheckInfo& order);
    void checkAnew(const std::string& orderId, bool isPaid);
    void checkDue();
    void takeReply(const std::string& orderId, const ServerReply& reply);
    void confirm(const std::string& orderId);
    void fail(const std::string& orderId, const std::string& message);
    void cancel(const std::string& orderId, const std::string& message);
    void end(const std::string& orderId);
    void giveUp(const std::string& orderId);
    void release(const std::string& orderId, const std::string& message);

    std::map<std::string, KeptOrder> m_orders;
    // Of those that the server is asked about while the player is here.
    std::map<std::string, Check> m_checks;
    // Undecided orders whose pay screens may still answer, also those of former players.
    std::set<std::string> m_screens;
    int m_openScreens = 0;
    // Of the latest tap: only that one buys.
    double m_saleTime = 0;
};

}  // namespace Orvanta
