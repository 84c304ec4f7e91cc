#include "config/reading/Fields.h"

#include <rapidjson/document.h>

#include "config/reading/JsonValues.h"
#include "core/files/AttributeValues.h"
#include "core/text/TextHelpers.h"

namespace Orvanta {

int XmlFields::getInt(const char* name, int missing) const {
    return getIntValue(m_element, name, missing);
}
float XmlFields::getFloat(const char* name, float missing) const {
    return getFloatValue(m_element, name, missing);
}
bool XmlFields::getBool(const char* name, bool missing) const {
    return getBoolValue(m_element, name, missing);
}
std::string XmlFields::getString(const char* name, const std::string& missing) const {
    return getStringValue(m_element, name, missing);
}

int JsonFields::getInt(const char* name, int missing) const {
    return getIntByKey(m_object, name, missing);
}
float JsonFields::getFloat(const char* name, float missing) const {
    return getFloatByKey(m_object, name, missing);
}
bool JsonFields::getBool(const char* name, bool missing) const {
    return getJsonBoolValueByString(m_object, name, missing);
}
std::string JsonFields::getString(const char* name, const std::string& missing) const {
    return getStringByKey(m_object, name, missing);
}

void splitField(const std::string& text, const char* separator, std::vector<std::string>& list) {
    list = splitToStringVector(text, separator);
}

void splitField(const std::string& text, const char* separator, std::vector<int>& list) {
    list = splitToIntVector(text, separator);
}

void splitField(const std::string& text, const char* separator, std::vector<float>& list) {
    list = splitToFloatVector(text, separator);
}

}  // namespace Orvanta
