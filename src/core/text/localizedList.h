#pragma once

#include "config/LocaleManager.h"

namespace Orvanta {

// "Sword, Fist", with the comma of the player's language.
inline std::string localizedList(const std::vector<std::string>& names) {
    std::string list;
    for (const std::string& name : names) list = list.empty() ? name : localized("%s,%s", list, name);
    return list;
}

}  // namespace Orvanta
