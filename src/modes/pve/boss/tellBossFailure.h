#pragma once

#include <string>

#include "config/LocaleManager.h"
#include "core/windows/CommonAlerts.h"

namespace Orvanta {

// The server's words are a key. A request that never reached it has none.
inline void tellBossFailure(const std::string& error) {
    const bool hasWords = !error.empty() && !error.starts_with('{');
    showNoBlockNotice(localized(hasWords ? error : "err"));
}

}  // namespace Orvanta
