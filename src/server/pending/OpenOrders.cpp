#include "server/pending/OpenOrders.h"

#include <algorithm>
#include <limits>
#include <ranges>

#include "app/platform/payment/StoreMgr.h"
#include "config/LocaleManager.h"
#include "core/base/FindRecord.h"
#include "core/windows/CommonAlerts.h"
#include "core/windows/ModuleUI.h"
#include "core/windows/StateEnableModuleUI.h"
#include "engine/base/Clock.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "features/shop/shops/ChargeRewards.h"
#include "player/rules/FightRules.h"
#include "record/PlayerScoped.h"
#include "record/json/DescribeRecord.h"
#include "record/json/bodies/RequestBody.h"
#include "record/json/parsers/Reply.h"
#include "server/NetWorkTime.h"
#include "server/ServerSession.h"
#include "server/pending/CacheWebserversData.h"

namespace Orvanta {

template <>
RecordFields<KeptOrder> describe() {
    return {{"product", &KeptOrder::productId},
            {"time", &KeptOrder::time},
            {"isPaid", &KeptOrder::isPaid},
            {"lateSince", &KeptOrder::lateSince}};
}

namespace {

constexpr int kMostChecks = 10;
constexpr int kLongestPause = 15;
// Once the player has read that it takes a while.
constexpr int kLatePause = 180;
// A pay screen that hasn't answered by then may never do so.
constexpr double kScreenPatience = 15;
// Seconds from its order on. What hasn't arrived by then was hardly paid.
constexpr int kLongestPayment = 30 * 60;
constexpr double kNever = std::numeric_limits<double>::infinity();

const PlayerScoped kForget([] { OpenOrders::getInstance()->forgetPlayer(); });

std::string productOf(const PayParams& order) {
    const auto product = order.find("ItemId");
    return product == order.end() ? "" : product->second;
}

// The phone's clock may have been ahead then.
bool isLongAgo(int time) {
    return std::abs(NetWorkTime::getTime() - time) >= kLongestPayment;
}

bool mayArrive(const KeptOrder& order) {
    return !isLongAgo(order.time);
}

bool isAwaited(const KeptOrder& order) {
    return order.lateSince == 0;
}

void refuseSale(const PayFailure& refuse) {
    showNotice(localized("id_payment_under_way"));
    if (refuse) refuse("paying");
}

// A window with gifts would stand in the way.
bool isFighting() {
    return ModuleUI::s_waitingStack.empty() && isBattleScene(ModuleUI::s_parentLayer);
}

// Of a payment that no window waits for.
void tellArrival(const std::string&, const PayParams&) {
    showLateCharge();
    celebrateCharge();
}

PayCheckInfo unawaited(const PayParams& order, int tryCount = 0) {
    return {tryCount, order, tellArrival, nullptr};
}

}  // namespace

bool OpenOrders::isBeingPaid(const std::string& productId) {
    return getInstance()->hasOrder(productId, isAwaited);
}

bool OpenOrders::hasOrder(const std::string& productId, bool (*isSought)(const KeptOrder&)) const {
    return std::ranges::any_of(std::views::values(m_orders), [&](const KeptOrder& order) {
        return order.productId == productId && isSought(order);
    });
}

// A product that is sold once, while an earlier payment for it may still arrive.
bool OpenOrders::isUselessTwice(const std::string& productId) const {
    const StoreProductData* product = StoreMgr::getInstance()->getProduct(productId);
    return product && product->isSoldOnce() && hasOrder(productId, mayArrive);
}

void OpenOrders::beginSale(const PayParams& purchase, const std::function<void()>& sell,
                           const PayFailure& refuse) {
    m_saleTime = uptime();
    goOnSelling(purchase, sell, refuse);
}

void OpenOrders::goOnSelling(const PayParams& purchase, const std::function<void()>& sell,
                             const PayFailure& refuse) {
    const std::string productId = productOf(purchase);
    if (isBeingPaid(productId)) return refuseSale(refuse);
    const auto former = std::ranges::find_if(m_checks, [&](const auto& entry) {
        const Check& check = entry.second;
        return productOf(check.order.params) == productId && check.lastRefusal < m_saleTime;
    });
    if (former == m_checks.end()) return isUselessTwice(productId) ? refuseSale(refuse) : sell();
    // A payment that takes a while may have arrived by now.
    Check& check = former->second;
    check.order.tryCount = kMostChecks;
    check.order.success = [refuse](const std::string& message, const PayParams& order) {
        if (refuse) refuse("paid");
        tellArrival(message, order);
    };
    check.order.failure = [=, this, saleTime = m_saleTime](const std::string&) {
        if (saleTime == m_saleTime) goOnSelling(purchase, sell, refuse);
    };
    check.nextTime = uptime();
}

void OpenOrders::awaitAnswer(const PayCheckInfo& order) {
    m_screens.insert(order.params.at("orderId"));
    ++m_openScreens;
    begin(order, uptime() + kScreenPatience, false);
}

void OpenOrders::takeAnswer(bool isPaid, const std::string& message) {
    std::set<std::string> orders = m_screens;
    if (m_openScreens > 0 && --m_openScreens == 0) m_screens.clear();
    if (!isPaid) {
        if (orders.size() == 1) return fail(*orders.begin(), message);
        // Their pay screens may still be open; nobody knows that of another player's.
        const bool isOnlyOne = std::ranges::count_if(orders, [this](const std::string& orderId) {
                                   const KeptOrder* order = findRecord(m_orders, orderId);
                                   return order ? mayArrive(*order) : !m_checks.contains(orderId);
                               }) == 1;
        // Hardly that of one that was given up long ago.
        std::erase_if(orders, [this](const std::string& orderId) {
            const KeptOrder* order = findRecord(m_orders, orderId);
            return !order || !isAwaited(*order);
        });
        if (orders.size() == 1)
            return isOnlyOne ? cancel(*orders.begin(), message) : release(*orders.begin(), message);
    }
    // Of several only the server knows whose it is.
    for (const std::string& orderId : orders) checkAnew(orderId, isPaid);
}

void OpenOrders::check(const PayCheckInfo& order) {
    begin(order, uptime(), true);
}

void OpenOrders::checkAll() {
    for (const auto& [orderId, order] : m_orders)
        checkFrom(uptime(), unawaited({{"orderId", orderId}, {"ItemId", order.productId}},
                                      order.lateSince > 0 ? kMostChecks - 1 : 0));
}

// The game may end before it hears of the payment.
void OpenOrders::begin(PayCheckInfo order, double checkTime, bool isPaid) {
    KeptOrder& kept = m_orders[order.params["orderId"]];
    kept = {productOf(order.params), static_cast<int>(NetWorkTime::getTime()), isPaid || kept.isPaid};
    saveWaiting();
    checkFrom(checkTime, order);
}

void OpenOrders::checkFrom(double time, const PayCheckInfo& order) {
    Check& check = m_checks[order.params.at("orderId")];
    check.order = order;
    check.nextTime = time;
    Director::instance().scheduler().scheduleUpdate([this](float) { checkDue(); }, this);
}

void OpenOrders::checkAnew(const std::string& orderId, bool isPaid) {
    const auto check = m_checks.find(orderId);
    if (check == m_checks.end()) return;
    PayCheckInfo order = check->second.order;
    order.tryCount = 0;
    // A sale that waits for this one would go on when nobody expects it.
    if (!isAwaited(m_orders[orderId])) order = unawaited(order.params);
    begin(order, uptime(), isPaid);
}

void OpenOrders::checkDue() {
    if (ServerSession::isAway() || isFighting()) return;
    for (auto& [orderId, check] : m_checks) {
        if (check.isUnderWay || uptime() < check.nextTime) continue;
        check.isUnderWay = true;
        ++check.order.tryCount;
        WebServersPayments::askForOrder(orderId, [this, orderId](const std::string& code) {
            takeReply(orderId, {code, ""});
        });
    }
}

void OpenOrders::takeReply(const std::string& orderId, const ServerReply& reply) {
    const auto found = m_checks.find(orderId);
    if (found == m_checks.end()) return;
    if (reply.isOk()) return confirm(orderId);
    Check& check = found->second;
    check.isUnderWay = false;
    check.lastRefusal = uptime();
    const KeptOrder* order = findRecord(m_orders, orderId);
    const bool isRefused = !reply.isSilence() && !reply.isTrouble();
    if (!order || (isRefused && !isAwaited(*order) && isLongAgo(order->lateSince))) return end(orderId);
    check.nextTime = uptime() + std::min(2 * check.order.tryCount, kLongestPause);
    if (check.order.tryCount >= kMostChecks) giveUp(orderId);
}

void OpenOrders::confirm(const std::string& orderId) {
    const PayCheckInfo order = m_checks.extract(orderId).mapped().order;
    m_screens.erase(orderId);
    m_orders.erase(orderId);
    saveWaiting();
    if (order.success) order.success("success", order.params);
}

void OpenOrders::fail(const std::string& orderId, const std::string& message) {
    const auto check = m_checks.extract(orderId);
    m_screens.erase(orderId);
    m_orders.erase(orderId);
    saveWaiting();
    if (check && check.mapped().order.failure) check.mapped().order.failure(message);
}

// The order no longer bars its product, but the server is still asked: that loses no payment.
void OpenOrders::cancel(const std::string& orderId, const std::string& message) {
    m_orders[orderId].time = static_cast<int>(NetWorkTime::getTime()) - kLongestPayment;
    release(orderId, message);
}

// Hardly anybody has paid it. Should its pay screen say so after all, the server is asked once more.
void OpenOrders::end(const std::string& orderId) {
    m_orders.erase(orderId);
    saveWaiting();
    Check& check = m_checks[orderId];
    check.nextTime = kNever;
    if (const PayFailure failure = std::exchange(check.order.failure, nullptr)) failure("out of time");
}

// Who has left the pay screen, and then the game, without paying misses nothing.
void OpenOrders::giveUp(const std::string& orderId) {
    const KeptOrder& order = m_orders[orderId];
    const bool isNews = isAwaited(order) && (order.isPaid || m_checks[orderId].order.failure);
    release(orderId, "out of time");
    if (isNews) showNotice(localized("id_check_pay_time_out"));
}

// The payment may still arrive: the server is asked now and then for half an hour, and then once more.
void OpenOrders::release(const std::string& orderId, const std::string& message) {
    KeptOrder& order = m_orders[orderId];
    if (order.lateSince == 0) order.lateSince = static_cast<int>(NetWorkTime::getTime());
    saveWaiting();
    // After a logout nobody asks for it.
    const auto found = m_checks.find(orderId);
    if (found == m_checks.end()) return;
    Check& check = found->second;
    const PayFailure failure = check.order.failure;
    check.order = unawaited(check.order.params, kMostChecks);
    check.nextTime = uptime() + kLatePause;
    if (failure) failure(message);
}

void OpenOrders::load(const ReplyObject& file) {
    m_orders.clear();
    file.read("orders", m_orders);
}

void OpenOrders::save(RequestBody& file) const {
    file.add("orders", m_orders);
}

}  // namespace Orvanta
