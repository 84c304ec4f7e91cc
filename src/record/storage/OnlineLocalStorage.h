#pragma once

#include <string>

#include "core/base/Singleton.h"
#include "engine/base/Value.h"

namespace Orvanta {

// The settings that stay on the device, one file for each account and game server.
class OnlineLocalStorage : public Singleton<OnlineLocalStorage> {
public:
    void SetValue(const std::string& key, const engine::Value& value, bool flush);
    template <class T>
    void SetValueT(const std::string& key, const T& value, bool flush) {
        SetValue(key, engine::Value(value), flush);
    }

    engine::Value GetValue(const std::string& key) const;
    int GetInt(const std::string& key, int fallback) const;
    float GetFloat(const std::string& key, float fallback) const;
    std::string GetString(const std::string& key, const std::string& fallback) const;
    engine::IntValueMap GetIntKeyMap(const std::string& key) const;
    engine::ValueMap GetValueMap(const std::string& key) const;

    // Replaces everything by what the file holds.
    void LoadStorage(const std::string& fileName);
    // Writes what has changed.
    void Flush();

private:
    bool m_isDirty = false;
    engine::ValueMap m_values;
    std::string m_fileName;
};

}  // namespace Orvanta
