#include "server/pending/OpenOrders.h"

#include <algorithm>
#include <limits>
#include <ranges>

#include "config/LocaleManager.h"
#include "core/windows/CommonAlerts.h"
#include "core/windows/ModuleUI.h"
#include "core/windows/StateEnableModuleUI.h"
#include "engine/base/Clock.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "features/shop/shops/ChargeRewards.h"
#include "player/rules/FightRules.h"
#include "record/PlayerScoped.h"
#include "server/ServerSession.h"
#include "server/pending/CacheWebserversData.h"

namespace Orvanta {
namespace {

constexpr int kMostChecks = 10;
constexpr int kLongestPause = 15;
// A pay screen that hasn't answered by then may never do so.
constexpr double kScreenPatience = 15;
constexpr double kNever = std::numeric_limits<double>::infinity();

const PlayerScoped kForget([] { OpenOrders::getInstance()->forgetPlayer(); });

CacheWebserversData& waiting() {
    return *CacheWebserversData::getInstance();
}

std::string productOf(const PayParams& order) {
    const auto product = order.find("ItemId");
    return product == order.end() ? "" : product->second;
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

}  // namespace

bool OpenOrders::isBeingPaid(const std::string& productId) {
    return !productId.empty() && std::ranges::count(std::views::values(waiting().getOrders()), productId) > 0;
}

void OpenOrders::awaitAnswer(const PayCheckInfo& order) {
    m_screens.insert(order.params.at("orderId"));
    ++m_openScreens;
    checkAt(uptime() + kScreenPatience, order);
}

void OpenOrders::takeAnswer(bool isPaid, const std::string& message) {
    const std::set<std::string> orders = m_screens;
    if (m_openScreens > 0 && --m_openScreens == 0) m_screens.clear();
    if (!isPaid && orders.size() == 1) return fail(*orders.begin(), message);
    // Of several only the server knows whose it is.
    for (const std::string& orderId : orders) checkAnew(orderId);
}

void OpenOrders::check(const PayCheckInfo& order) {
    checkAt(uptime(), order);
}

void OpenOrders::checkAll() {
    for (const auto& [orderId, productId] : std::map(waiting().getOrders())) {
        const bool isTold = productId.empty();
        check({isTold ? kMostChecks - 1 : 0,
               {{"orderId", orderId}, {"ItemId", productId}},
               tellArrival,
               nullptr});
        m_checks.at(orderId).isTold = isTold;
    }
}

// The game may end before it hears of the payment.
void OpenOrders::checkAt(double time, PayCheckInfo order) {
    const std::string orderId = order.params["orderId"];
    waiting().keepOrder(orderId, productOf(order.params));
    Check& check = m_checks[orderId];
    check.order = std::move(order);
    check.nextTime = time;
    Director::instance().scheduler().scheduleUpdate([this](float) { checkDue(); }, this);
}

void OpenOrders::checkAnew(const std::string& orderId) {
    const auto found = m_checks.find(orderId);
    if (found == m_checks.end()) return;
    Check& check = found->second;
    waiting().keepOrder(orderId, productOf(check.order.params));
    check.order.tryCount = 0;
    check.nextTime = uptime();
    check.isTold = false;
}

void OpenOrders::checkDue() {
    if (ServerSession::isAway() || isFighting()) return;
    for (auto& [orderId, check] : m_checks) {
        if (check.isUnderWay || uptime() < check.nextTime) continue;
        check.isUnderWay = true;
        ++check.order.tryCount;
        WebServersPayments::checkPayIsOk(orderId,
                                         [this, orderId](bool isPaid) { takeReply(orderId, isPaid); });
    }
}

void OpenOrders::takeReply(const std::string& orderId, bool isPaid) {
    const auto found = m_checks.find(orderId);
    if (found == m_checks.end()) return;
    if (isPaid) return confirm(orderId);
    Check& check = found->second;
    check.isUnderWay = false;
    check.nextTime = uptime() + std::min(2 * check.order.tryCount, kLongestPause);
    if (check.order.tryCount >= kMostChecks) giveUp(orderId, check);
}

void OpenOrders::confirm(const std::string& orderId) {
    const PayCheckInfo order = m_checks.extract(orderId).mapped().order;
    m_screens.erase(orderId);
    waiting().settleOrder(orderId);
    if (order.success) order.success("success", order.params);
}

void OpenOrders::fail(const std::string& orderId, const std::string& message) {
    const auto check = m_checks.extract(orderId);
    m_screens.erase(orderId);
    waiting().settleOrder(orderId);
    if (check && check.mapped().order.failure) check.mapped().order.failure(message);
}

// A later login asks again, and so does a late answer of the pay screen.
void OpenOrders::giveUp(const std::string& orderId, Check& check) {
    waiting().keepOrder(orderId, "");
    check.nextTime = kNever;
    check.order.success = tellArrival;
    const bool isTold = std::exchange(check.isTold, true);
    if (const PayFailure failure = std::exchange(check.order.failure, nullptr)) failure("out of time");
    if (!isTold) showNotice(localized("id_check_pay_time_out"));
}

}  // namespace Orvanta
