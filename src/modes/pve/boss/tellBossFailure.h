#pragma once

#include <string>

#include "config/LocaleManager.h"
#include "core/windows/CommonAlerts.h"

namespace Orvanta {

// The server's words are a key; it need not have any.
inline void tellBossFailure(const std::string& error) {
    showNotice(localized(error.empty() ? "err" : error));
}

}  // namespace Orvanta
