#pragma once

#include <map>
#include <string>

#include "record/json/Json.h"

namespace Orvanta {

struct SoulVariableCfg {
    std::string id;
    float value = 0;
};

// The named tuning values of one feature. Loading adds and replaces values, and removes none.
class ModuleVariable {
public:
    // An array of objects with "id" and "value"; anything else changes nothing.
    void loadVariableCfg(const JsonValue& rows);
    void loadVariableCfgFromFile(const std::string& path);

    float getVariable(const std::string& name, float missing) const;

private:
    std::map<std::string, float> m_variables;
};

// The packaged file itself, never the server's text for it. Null when it is missing or malformed.
JsonDocument readPackagedJson(const std::string& path);

}  // namespace Orvanta
