#include "config/reading/OnlineRecords.h"

#include "config/reading/TableFiles.h"
#include "core/files/AttributeValues.h"

namespace Orvanta {

int OnlineFields::getInt(const char* name, int missing) const {
    return JsonReader::getInt(m_object, name, missing);
}
float OnlineFields::getFloat(const char* name, float missing) const {
    return JsonReader::getFloat(m_object, name, missing);
}
bool OnlineFields::getBool(const char* name, bool missing) const {
    return getJsonBoolValueByString(m_object, name, missing);
}
std::string OnlineFields::getString(const char* name, const std::string& missing) const {
    return JsonReader::getString(m_object, name, missing);
}

void forEachObject(const JsonValue& parent, const char* key,
                   const std::function<void(const JsonValue&)>& visit) {
    if (const JsonValue* list = JsonReader::find(parent, key)) forEachObject(*list, visit);
}

}  // namespace Orvanta
