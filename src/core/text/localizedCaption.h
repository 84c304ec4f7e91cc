#pragma once

#include "config/LocaleManager.h"

namespace Orvanta {

// What stands before a value: "Power: ". The text table may write the colon as the language does.
inline std::string localizedCaption(const std::string& key) {
    return localized("%s:", localized(key));
}

}  // namespace Orvanta
