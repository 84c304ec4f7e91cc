#include "server/transport/NetworkFailedHint.h"

#include "config/LocaleManager.h"
#include "core/windows/AlertViewUI.h"
#include "engine/base/Log.h"

namespace Orvanta {

constexpr float kGlobalZOrder = 3000;

NetworkFailedHint* NetworkFailedHint::getUI() {
    static NetworkFailedHint hint;
    return &hint;
}

AlertViewUI* NetworkFailedHint::showOnCurScene(const std::function<void()>& onConfirm) {
    AlertViewUI* alert = AlertViewUI::create(
        {.text = m_message.empty() ? "" : localized(m_message), .ok = "Confirm", .hasCancel = true});
    if (!alert) return nullptr;
    alert->onOk(onConfirm);
    return showWindow(alert, kGlobalZOrder);
}

AlertViewUI* NetworkFailedHint::showOnCurScene(const std::string& message,
                                               const std::function<void()>& onConfirm) {
    m_message = message;
    return showOnCurScene(onConfirm);
}

AlertViewUI* NetworkFailedHint::showOnCurScene(const std::string&, const Color4B&, const std::string& message,
                                               const std::function<void()>& onConfirm) {
    return showOnCurScene(message, onConfirm);
}

void NetworkFailedHint::hide() {
    log("hide failed ui");
}

}  // namespace Orvanta
