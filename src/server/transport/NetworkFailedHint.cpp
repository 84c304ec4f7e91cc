#include "server/transport/NetworkFailedHint.h"

#include "config/LocaleManager.h"
#include "core/windows/AlertViewUI.h"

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

}  // namespace Orvanta
