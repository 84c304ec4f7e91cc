/*
 * Keeps the channel's payment state: the receipts from the player's record, the current request
 * with its callbacks, and the numbers from the parameter tables. Payments that can be restored
 * live outside the object, in files named after their keys, so they outlast the process.
 */
#include "app/platform/channels/YSDKInterface.h"

#include <rapidjson/document.h>

#include <cstdarg>
#include <cstdio>

#include "config/tables/ParameterTables.h"
#include "config/tables/getWholeParam.h"
#include "engine/io/FileUtils.h"
#include "record/json/JsonParser.h"

namespace Orvanta {
namespace {

// The key enters the file name unchanged, so it must be valid there: "7" gives
// "ysdk_iap_local_store_7" in the writable directory.
std::string restoreFile(const std::string& key) {
    return FileUtils::instance().writablePath() + "ysdk_iap_local_store_" + key;
}

}  // namespace

YSDKInterface* YSDKInterface::getInstance() {
    static YSDKInterface instance;
    return &instance;
}

bool YSDKInterface::login(int) {
    return !m_isLoginBusy;
}

void YSDKInterface::loadRecord(JsonValue& record, JsonAllocator&) {
    // Cleared before the checks, so a record without receipts doesn't leave those of the record
    // loaded before.
    m_restoreReceipts.clear();
    if (!record.IsObject()) return;
    const auto receipts = record.FindMember("ysdkSaveReceipt");
    if (receipts != record.MemberEnd()) JsonParser::parseCustomDict(receipts->value, m_restoreReceipts);
}

void YSDKInterface::pay(const PayParams& params, const PaySuccess& success, const PayFailure& failure) {
    // A refused call hears of it through its own callback; the stored request and callbacks stay
    // as they are.
    if (m_isPayBusy) {
        if (failure) failure("failed");
        return;
    }
    m_paySuccess = success;
    m_payFailure = failure;
    m_payParams = params;
    // Marks the stored copy; the caller's parameters don't change.
    m_payParams["ing"] = "ing";
    repareCommonFactors();
}

void YSDKInterface::repareCommonFactors() {
    m_chargeRatio = getFormulaParam("ysdkChargeRatio", 10);
    m_payServerId = getWholeParam("ysdk_dy_serverId", 0);
}

void YSDKInterface::text_log(const char* format, ...) {
    char text[10240];
    va_list arguments;
    va_start(arguments, format);
    // Cuts longer messages to 10239 characters and the closing zero.
    std::vsnprintf(text, sizeof text, format, arguments);
    va_end(arguments);
    if (m_onLog) m_onLog(text);
}

ValueMap YSDKInterface::getRestorePayResult(const std::string& key) const {
    return FileUtils::instance().readValueMap(restoreFile(key));
}

void YSDKInterface::saveRestorePayResult(const ValueMap& result, const std::string& key) const {
    FileUtils::instance().writeValueMap(restoreFile(key), result);
}

void YSDKInterface::removeRestorePayResult(const std::string& key) const {
    // Overwritten with an empty map first, so a file that can't be removed no longer holds the
    // payment.
    saveRestorePayResult({}, key);
    FileUtils::instance().removeFile(restoreFile(key));
}

}  // namespace Orvanta
