/*
 * Starts a payment in the app's Java handler and passes its outcome to the listener together with
 * the payment's parameters. Java's reports are queued for the main thread, where takeResult stores
 * an order's id or reports the end. There is one set of parameters, so a new payment replaces that
 * of the one before.
 */
#include "app/platform/payment/IAPWX_android.h"

#include <cstdlib>

#include "app/platform/java/JavaEntry.h"
#include "engine/base/Numbers.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"

namespace Orvanta {
namespace {

constexpr int kPaid = 0;
constexpr int kFailed = 1;
constexpr int kOrderId = -1;

const JavaClass s_payHandler = JavaClass::ofApp("wxapi/WXPayHandler");

void nativePayResult(int code, const std::string& text) {
    log("wx nativePayResult");
    IAPWX_android::onAndroidPayResult(code, text);
}

}  // namespace

void IAPWX_android::setResultListener(Listener* listener) {
    log("wx setResultListener");
    m_listener = listener;
}

void IAPWX_android::payForProduct(const PayParams& params) {
    m_params = params;
    // Must be a float: the argument's type decides which Java signature is looked up.
    const auto price = static_cast<float>(readNumber(m_params["Product_Price"]));
    // True means that Java has taken over and the outcome comes through onAndroidPayResult. False
    // covers a refusal as well as a missing method.
    if (s_payHandler.askBool("pay", false, price, m_params["Product_Id"], m_params["Product_Name"])) return;
    // Queued, so the listener hears of the failure after payForProduct has returned, as it does
    // with Java's results.
    Director::instance().scheduler().runOnMainThread([this] { report(kFailed, "paying"); });
}

void IAPWX_android::onAndroidPayResult(int code, const std::string& text) {
    Director::instance().scheduler().runOnMainThread([=] { getInstance()->takeResult(code, text); });
}

void IAPWX_android::takeResult(int code, const std::string& text) {
    // An order's id doesn't end the payment: it joins the parameters, so that a result that
    // follows carries it to the listener.
    if (code == kOrderId) {
        m_orderId = text;
        m_params["orderId"] = text;
        return;
    }
    log(code == kPaid ? "wx nativePayResult sucess" : "wx nativePayResult failed");
    // The listener gets just two codes: 0 stays 0, and others, such as -2, become 1.
    report(code == kPaid ? kPaid : kFailed, text);
}

void IAPWX_android::report(int code, const std::string& message) const {
    if (m_listener) m_listener->onPayResult(code, message, m_params);
}

}  // namespace Orvanta

// The underscore in wxapi_WXPayHandler stands for the subpackage's dot, where the class path above
// has a slash.
JAVA_ENTRY(APP_PACKAGE, wxapi_WXPayHandler, nativePayResult)
(JNIEnv* java, jclass, jint code, jstring text) {
    Orvanta::enterFromJava(java, Orvanta::nativePayResult, code, text);
}
