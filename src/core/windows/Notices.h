#pragma once

#include <string>

#include "config/LocaleManager.h"
#include "core/windows/CommonAlerts.h"

namespace Orvanta {

// The three ways to tell the player one text of the table, by its key.

// With an OK button.
inline void showAlertOf(const std::string& textKey) {
    showCommonAlert("", localized(textKey), nullptr, true);
}

// A short one that closes itself.
inline void showNoticeOf(const std::string& textKey) {
    showCommonAlert("", localized(textKey), nullptr, false);
}

// Over everything, taking no touches.
inline void showNoBlockNoticeOf(const std::string& textKey) {
    showNoBlockNotice(localized(textKey));
}

}  // namespace Orvanta
