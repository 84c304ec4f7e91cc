#pragma once

#include <rapidjson/fwd.h>

#include <initializer_list>
#include <string>

namespace Orvanta {

// One member of a JSON object, converted; the default when it is missing, null, the text "null" or of a kind
// that has no such value. A text without digits is 0, not the default.
float getFloatByKey(const rapidjson::Value& object, const char* key, float fallback);
int getIntByKey(const rapidjson::Value& object, const char* key, int fallback);
std::string getStringByKey(const rapidjson::Value& object, const char* key, const std::string& fallback);

// Whether the object has all these members, each of a kind: hasMembers(object, {"Id"}, &Value::IsString).
bool hasMembers(const rapidjson::Value& object, std::initializer_list<const char*> names,
                bool (rapidjson::Value::*isKind)() const);

}  // namespace Orvanta
