#pragma once

#include "config/LocaleManager.h"

namespace Orvanta {

// The space after a word or a colon, which Chinese does without.
inline const char* wordGap() {
    return LocaleManager::getInstance()->isChinese() ? "" : " ";
}

// What stands before a value: "Power: ".
inline std::string localizedCaption(const std::string& key) {
    return localized(key) + ":" + wordGap();
}

}  // namespace Orvanta
