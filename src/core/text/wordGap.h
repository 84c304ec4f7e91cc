#pragma once

#include "config/LocaleManager.h"

namespace Orvanta {

// The space after a word or a colon, which Chinese does without.
inline const char* wordGap() {
    return LocaleManager::getInstance()->isChinese() ? "" : " ";
}

}  // namespace Orvanta
