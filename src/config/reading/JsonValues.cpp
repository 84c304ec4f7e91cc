#include "config/reading/JsonValues.h"

#include <rapidjson/document.h>

#include <cstdlib>
#include <cstring>

#include "core/files/NameLookups.h"
#include "engine/base/Numbers.h"

namespace Orvanta {
namespace {

using Kind = NameLookups::Kind;

// Null for a member that says nothing: missing, null or the text "null".
const rapidjson::Value* findValue(const rapidjson::Value& object, const char* key, Kind kind) {
    if (NameLookups::listener) NameLookups::listener->onMember(key, kind);
    if (!object.IsObject()) return nullptr;
    const auto member = object.FindMember(key);
    if (member == object.MemberEnd() || member->value.IsNull()) return nullptr;
    if (member->value.IsString() && std::strcmp(member->value.GetString(), "null") == 0) return nullptr;
    return &member->value;
}

}  // namespace

float getFloatByKey(const rapidjson::Value& object, const char* key, float fallback) {
    const rapidjson::Value* value = findValue(object, key, Kind::number);
    if (!value) return fallback;
    if (value->IsString()) return static_cast<float>(readNumber(value->GetString()));
    if (value->IsDouble() || value->IsInt()) return static_cast<float>(value->GetDouble());
    return fallback;
}

int getIntByKey(const rapidjson::Value& object, const char* key, int fallback) {
    const rapidjson::Value* value = findValue(object, key, Kind::number);
    if (!value) return fallback;
    if (value->IsString()) return std::atoi(value->GetString());
    if (value->IsInt()) return value->GetInt();
    if (value->IsDouble()) return Value(value->GetDouble()).asInt();
    return fallback;
}

std::string getStringByKey(const rapidjson::Value& object, const char* key, const std::string& fallback) {
    const rapidjson::Value* value = findValue(object, key, Kind::text);
    if (!value) return fallback;
    if (value->IsString()) return value->GetString();
    if (value->IsInt()) return std::to_string(value->GetInt());
    if (value->IsDouble()) return std::to_string(Value(value->GetDouble()).asInt());
    return fallback;
}

bool hasMembers(const rapidjson::Value& object, std::initializer_list<const char*> names,
                bool (rapidjson::Value::*isKind)() const) {
    return std::ranges::all_of(names, [&](const char* name) {
        const auto member = object.FindMember(name);
        return member != object.MemberEnd() && (member->value.*isKind)();
    });
}

}  // namespace Orvanta
