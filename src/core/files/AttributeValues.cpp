#include "core/files/AttributeValues.h"

#include <rapidjson/document.h>
#include <tinyxml.h>

#include "core/files/NameLookups.h"
#include "engine/base/Numbers.h"

namespace Orvanta {
namespace {

using Kind = NameLookups::Kind;

void tellLookup(const TiXmlElement* element, const char* name, Kind kind) {
    if (NameLookups::listener && element) NameLookups::listener->onAttribute(*element, name, kind);
}

const char* attributeOf(const TiXmlElement* element, const char* name, Kind kind) {
    tellLookup(element, name, kind);
    return element ? element->Attribute(name) : nullptr;
}

}  // namespace

float getFloatValue(const TiXmlElement* element, const char* name, float fallback) {
    const char* text = attributeOf(element, name, Kind::number);
    if (text) readNumbers(text, {&fallback});
    return fallback;
}

int getIntValue(const TiXmlElement* element, const char* name, int fallback) {
    tellLookup(element, name, Kind::number);
    int value = 0;
    return element && element->QueryIntAttribute(name, &value) == TIXML_SUCCESS ? value : fallback;
}

std::string getStringValue(const TiXmlElement* element, const char* name, const std::string& fallback) {
    const char* value = attributeOf(element, name, Kind::text);
    return value ? value : fallback;
}

bool getBoolValue(const TiXmlElement* element, const char* name, bool fallback) {
    const char* value = attributeOf(element, name, Kind::flag);
    return value ? std::string_view(value) == "yes" : fallback;
}

bool getJsonBoolValueByString(const rapidjson::Value& object, const char* name, bool fallback) {
    if (NameLookups::listener) NameLookups::listener->onMember(name, Kind::flag);
    const auto member = object.FindMember(name);
    if (member == object.MemberEnd() || !member->value.IsString()) return fallback;
    const std::string_view text = member->value.GetString();
    return text == "null" ? fallback : text == "yes";
}

int getInt(const ValueMap& map, const char* key, int fallback) {
    const auto found = map.find(key);
    return found == map.end() ? fallback : found->second.asInt();
}

float getFloat(const ValueMap& map, const char* key, float fallback) {
    const auto found = map.find(key);
    return found == map.end() ? fallback : found->second.asFloat();
}

}  // namespace Orvanta
