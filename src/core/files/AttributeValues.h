#pragma once

#include <rapidjson/fwd.h>

#include <string>

#include "engine/base/Value.h"

class TiXmlElement;

namespace Orvanta {

// One attribute of an XML element; the default when the element is null or the attribute missing or
// unreadable. A flag is true for exactly "yes".
float getFloatValue(const TiXmlElement* element, const char* name, float fallback);
int getIntValue(const TiXmlElement* element, const char* name, int fallback);
std::string getStringValue(const TiXmlElement* element, const char* name, const std::string& fallback);
bool getBoolValue(const TiXmlElement* element, const char* name, bool fallback);

// A flag kept as the text "yes"; the default when it is missing, null or "null".
bool getJsonBoolValueByString(const rapidjson::Value& object, const char* name, bool fallback);

int getInt(const engine::ValueMap& map, const char* key, int fallback);
float getFloat(const engine::ValueMap& map, const char* key, float fallback);

}  // namespace Orvanta
