#pragma once

#include <string>

#include "app/platform/payment/PayParams.h"
#include "core/base/Singleton.h"
#include "engine/base/Value.h"

namespace Orvanta {

// Purchases in an app store: hands their receipts to the payment server until it has them, then waits for the
// game server to confirm the order. A receipt has "ProductId", "ValidStr" (the store's proof, which no other
// receipt has), "RecordId" and "order_id".
class IOSIapMgr : public Singleton<IOSIapMgr> {
public:
    enum class State { idle, buying, uploading, checking };

    void init() {}

    // This platform has no app store, so it fails. Where there is one, `m_state` is `buying` from here until
    // the store reports.
    void pay(const PayParams& params, const PaySuccess& success, const PayFailure& failure);

    // The store reports, also purchases that it delivers late.
    void onIOSPaySuccess(const std::string& productId, const std::string& receipt,
                         const std::string& recordId);
    void onIOSPayFailed(const std::string& message);
    // Whom the store is to name as the buyer.
    static std::string iosGetRecordId();

    // Into the `IOSIapLocalStore`, and out of it once the payment server has the receipt.
    static void saveUncheckedReceipt(const ValueMap& receipt);
    static void haveUploadReceiptToMyServer(const ValueMap& receipt);
    void processNextUncheckedSaveReceipt() {}

    // `tries` made before; the buyer waits for the outcome only with the flag.
    void notifyMyPayServer(const ValueMap& receipt, int tries, bool notifyCaller);
    void checkPay(const ValueMap& receipt, int tries, bool notifyCaller);
    // A purchase is confirmed that nobody waits for.
    static void onHandleUningCheckPaySuccess();

    State m_state = State::idle;
    // The order that the payment server made for the purchase under way; else the game makes one itself.
    std::string m_pendingOrderId;

private:
    std::string takeOrderId();
    void onUploaded(const ValueMap& receipt, int tries, bool notifyCaller, int status);
    void onConfirmed(bool notifyCaller);
    void onGivenUp(bool notifyCaller);
    void fail(const std::string& message) const;

    PayParams m_params;
    PaySuccess m_success;
    PayFailure m_failure;
};

}  // namespace Orvanta
