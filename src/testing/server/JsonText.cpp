#include "testing/server/JsonText.h"

#include <rapidjson/document.h>

#include "record/json/JsonCreator.h"
#include "record/json/JsonReader.h"
#include "record/json/JsonWriter.h"

namespace Orvanta {

Value valueOfJson(const std::string& text) {
    JsonDocument document;
    Value value;
    if (parseJson(text, document)) JsonReader::getCustomValue(document, value);
    return value;
}

std::string jsonOfValue(const Value& value) {
    JsonDocument document;
    getJsonObj(value, document, document.GetAllocator());
    return JsonCreator::getStringFromJson(document);
}

}  // namespace Orvanta
