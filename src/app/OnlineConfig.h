#pragma once

#include <string>

#include "core/Singleton.h"

namespace Orvanta {

// Settings that the server sends, by name.
class OnlineConfig : public Singleton<OnlineConfig> {
public:
    std::string getString(const std::string& key, const std::string& fallback) const;
    bool hasValue(const std::string& key) const;
};

}  // namespace Orvanta
