#include "record/json/DescribeRecord.h"

#include "app/platform/channels/PlayerNames.h"
#include "config/reading/JsonValues.h"
#include "core/text/TextHelpers.h"

namespace Orvanta {

void SplitText::operator()(const JsonValue& object, const char* key, std::vector<std::string>& out) const {
    out = splitToStringVector(JsonReader::getString(object, key, ""), separator);
}

void SplitText::operator()(const JsonValue& object, const char* key, std::vector<int>& out) const {
    out = splitToIntVector(JsonReader::getString(object, key, ""), separator);
}

void SplitText::operator()(const JsonValue& object, const char* key, std::vector<float>& out) const {
    out = splitToFloatVector(JsonReader::getString(object, key, ""), separator);
}

void ConfigInt::operator()(const JsonValue& object, const char* key, int& out) const {
    out = getIntByKey(object, key, fallback);
}

void ConfigFloat::operator()(const JsonValue& object, const char* key, float& out) const {
    out = getFloatByKey(object, key, fallback);
}

void ConfigText::operator()(const JsonValue& object, const char* key, std::string& out) const {
    out = getStringByKey(object, key, fallback);
}

void headIcon(const JsonValue& object, const char* key, std::string& out) {
    out = JsonReader::translateNetworkHeadIconToLocalIcon(JsonReader::getString(object, key, ""));
}

void playerName(const JsonValue& object, const char* key, std::string& out) {
    out = getNoname(JsonReader::getString(object, key, out));
}

}  // namespace Orvanta
