#pragma once

#include <string>

#include "core/base/Singleton.h"
#include "engine/base/Value.h"

namespace Orvanta {

// Settings that the server sends, by name.
class OnlineConfig : public Singleton<OnlineConfig> {
public:
    // The members of a JSON object take the place of all settings.
    void loadConfig(const std::string& json);

    std::string getString(const std::string& key, const std::string& fallback) const;
    int getInt(const std::string& key, int fallback) const;
    float getFloat(const std::string& key, float fallback) const;
    bool hasValue(const std::string& key) const;

    ValueMap m_values;
};

}  // namespace Orvanta
