/*
 * Takes a receipt through upload and confirmation. `onIOSPaySuccess` stores it, `onUploaded`
 * removes it once the payment server answers with an accepted status, and `checkPay` then asks
 * about the order until it is paid or the tries run out. Both stages repeat through `callLater`
 * with growing pauses. The `notifyCaller` flag goes along and decides whether the handlers kept by
 * `pay` hear the end. `m_state` is idle again before they do, so a `pay` from inside a handler can
 * store new ones.
 */
#include "app/platform/payment/IOSIapMgr.h"

#include <algorithm>
#include <cstdlib>

#include "app/platform/channels/ThirdPlugin.h"
#include "app/platform/java/AndroidHelpers.h"
#include "app/platform/java/DeviceFacts.h"
#include "app/platform/payment/IOSIapLocalStore.h"
#include "app/platform/payment/StoreMgr.h"
#include "config/LocaleManager.h"
#include "core/base/CallLater.h"
#include "core/text/TextHelpers.h"
#include "core/windows/CommonAlerts.h"
#include "features/shop/shops/ChargeRewards.h"
#include "record/types/ServerInfo.h"
#include "server/ServerSession.h"
#include "server/functions/WebServersPayments.h"

namespace Orvanta {
namespace {

constexpr std::size_t kShortestOrderId = 5;
// Checks count from 1, and the twentieth unpaid answer ends the wait. The 19 pauses between them
// add up to 360: 2 + 4 + ... + 28 makes 210, then five of 30.
constexpr int kMostChecks = 20;

// Longer after each try.
float pauseAfter(int tries) {
    // 2 after the first try, 28 after the fourteenth, and 30 from the fifteenth on.
    return static_cast<float>(std::min(2 * tries, 30));
}

// The time, four random numbers and the player.
std::string makeOrderId(const std::string& recordId) {
    int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0;
    GetNowTime(year, month, day, hour, minute, second);
    std::string id;
    // Hexadecimal without padding or separators: year 2024, month 3, day 5, 14:30:09 begins the id
    // with "7c25e1e9".
    for (const long part : {long{year} - 1900, long{month} - 1, long{day}, long{hour}, long{minute},
                            long{second}, lrand48(), lrand48(), lrand48(), lrand48()})
        id += createStringFromFormat("%lx", part);
    return id + recordId;
}

auto isSameReceipt(const ValueMap& receipt) {
    // The proof is captured by value, so the predicate doesn't depend on the receipt it was made
    // from. Each entry in the list must have "ValidStr", or `at` throws.
    return [proof = receipt.at("ValidStr")](const Value& other) {
        return other.asMap().at("ValidStr") == proof;
    };
}

void keepReceipts(const ValueList& receipts) {
    IOSIapLocalStore::getInstance()->setValues(receipts);
    IOSIapLocalStore::getInstance()->save();
}

// What the payment server wants to know of a receipt.
ValueMap uploadForm(const ValueMap& receipt) {
    const ServerSession& servers = serverSession();
    const ServerInfo* server = servers.getCurrentServerInfo();
    // Only the buyer's and the server's fields are read from this, so an empty product will do.
    const PayParams buyer = StoreMgr::makePayParams({});
    return {{"back_url", server ? server->location : ""},
            {"order_id", receipt.at("order_id")},
            {"valid_str", receipt.at("ValidStr")},
            {"record_id", servers.getCurrentRecordId()},
            {"account", servers.getAccountName()},
            {"role_name", buyer.at("Role_Name")},
            {"game_server", buyer.at("Server_Id")},
            {"game_name", buyer.at("Server_Name")},
            {"product", receipt.at("ProductId")},
            {"store_channel", StoreMgr::getInstance()->getStoreChannel()},
            {"channel_id", ThirdPlugin::getInstance()->getChannelId()},
            {"device_info", getDeviceInfo()}};
}

}  // namespace

void IOSIapMgr::pay(const PayParams& params, const PaySuccess& success, const PayFailure& failure) {
    // While a receipt is uploaded or checked, the handlers and parameters belong to that purchase
    // and must not be replaced.
    if (m_state != State::uploading && m_state != State::checking) {
        m_success = success;
        m_failure = failure;
        m_params = params;
        m_params["ing"] = "ing";
    }
    if (failure) failure("failed");
}

void IOSIapMgr::onIOSPaySuccess(const std::string& productId, const std::string& receipt,
                                const std::string& recordId) {
    // Without a purchase under way this is a late delivery: it is stored under a new order id, but
    // not uploaded here, and no handler is called.
    const bool isWaiting = m_state == State::buying;
    const ValueMap entry = {{"ProductId", productId},
                            {"ValidStr", receipt},
                            {"RecordId", isWaiting ? iosGetRecordId() : recordId},
                            {"order_id", isWaiting ? takeOrderId() : makeOrderId(iosGetRecordId())}};
    // Stored before the upload starts, so the receipt is in the list until the server has answered
    // for it.
    saveUncheckedReceipt(entry);
    if (!isWaiting) return;
    m_state = State::uploading;
    notifyMyPayServer(entry, 0, true);
}

std::string IOSIapMgr::takeOrderId() {
    // Emptied as it is read, so that one order id can't serve two purchases. An id of fewer than
    // five characters counts as none.
    const std::string id = std::exchange(m_pendingOrderId, "");
    return id.size() < kShortestOrderId ? makeOrderId(iosGetRecordId()) : id;
}

void IOSIapMgr::onIOSPayFailed(const std::string& message) {
    // Outside `buying` a failure must not reset the state: it would cut into an upload or a check
    // that still runs.
    if (m_state != State::buying) return;
    m_state = State::idle;
    fail(message);
}

std::string IOSIapMgr::iosGetRecordId() {
    return serverSession().getCurrentRecordId();
}

void IOSIapMgr::saveUncheckedReceipt(const ValueMap& receipt) {
    ValueList receipts = IOSIapLocalStore::getInstance()->getValues();
    // A receipt delivered twice stays in the list once, with the order id of its first entry.
    if (std::ranges::none_of(receipts, isSameReceipt(receipt))) receipts.push_back(receipt);
    keepReceipts(receipts);
}

void IOSIapMgr::haveUploadReceiptToMyServer(const ValueMap& receipt) {
    ValueList receipts = IOSIapLocalStore::getInstance()->getValues();
    std::erase_if(receipts, isSameReceipt(receipt));
    keepReceipts(receipts);
}

void IOSIapMgr::notifyMyPayServer(const ValueMap& receipt, int tries, bool notifyCaller) {
    WebServersPayments::uploadIOSIapPayResult(
        uploadForm(receipt), [=, this](int status) { onUploaded(receipt, tries, notifyCaller, status); });
}

void IOSIapMgr::onUploaded(const ValueMap& receipt, int tries, bool notifyCaller, int status) {
    constexpr int kVerified = 0;
    constexpr int kKnown = 1;
    // Any other status means the server doesn't have the receipt yet. It stays stored and is sent
    // again after a pause, with no limit on the tries.
    if (status != kVerified && status != kKnown) {
        const auto tryAgain = [=, this] { notifyMyPayServer(receipt, tries + 1, notifyCaller); };
        return callLater(pauseAfter(tries + 1), tryAgain);
    }
    haveUploadReceiptToMyServer(receipt);
    if (status == kVerified) {
        m_state = State::checking;
        return checkPay(receipt, 0, notifyCaller);
    }
    // The server knew this receipt already, so there is no order to wait for: the purchase ends
    // here, and a waiting buyer gets the failure handler.
    m_state = State::idle;
    if (notifyCaller) fail("getted");
}

void IOSIapMgr::checkPay(const ValueMap& receipt, int tries, bool notifyCaller) {
    // `tries` in the callback already counts this check: called with 0, it compares 1 with the
    // limit and pauses for 2.
    WebServersPayments::checkPayIsOk(
        receipt.at("order_id").asString(), [=, this, tries = tries + 1](bool isPaid) {
            if (isPaid) return onConfirmed(notifyCaller);
            if (tries == kMostChecks) return onGivenUp(notifyCaller);
            callLater(pauseAfter(tries), [=, this] { checkPay(receipt, tries, notifyCaller); });
        });
}

void IOSIapMgr::onConfirmed(bool notifyCaller) {
    m_state = State::idle;
    if (!notifyCaller) return onHandleUningCheckPaySuccess();
    // Handler and parameters are copied, because the handler may call `pay`, which overwrites both
    // members.
    if (const PaySuccess success = m_success) success("success", PayParams(m_params));
}

void IOSIapMgr::onHandleUningCheckPaySuccess() {
    celebrateCharge();
}

void IOSIapMgr::onGivenUp(bool notifyCaller) {
    // Idle first, as the failure handler may call `pay`. The notice is shown even when nobody
    // waits for the purchase.
    m_state = State::idle;
    if (notifyCaller) fail("out of time");
    showNotice(localized("id_check_pay_time_out"));
}

// A copy is called: it may start the next purchase.
void IOSIapMgr::fail(const std::string& message) const {
    if (const PayFailure failure = m_failure) failure(message);
}

}  // namespace Orvanta
