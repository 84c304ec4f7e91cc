/*
 * Builds an alert whose OK button first runs the caller's callback, if there is one, and then
 * quits the app.
 */
#include "core/windows/ExitAlert.h"

#include "app/platform/java/AndroidHelpers.h"
#include "config/LocaleManager.h"

namespace Orvanta {

ExitAlert* ExitAlert::create(const std::string& title, const char* reason,
                             const std::function<void()>& onOk) {
    auto* alert =
        createObject<ExitAlert>(AlertContent{.title = title, .text = localized(reason), .ok = "Exit"});
    if (!alert) return nullptr;
    alert->onOk([onOk] {
        // Comes first, because nothing after `exitApp` can be counted on to run.
        if (onOk) onOk();
        exitApp();
    });
    return alert;
}

}  // namespace Orvanta
