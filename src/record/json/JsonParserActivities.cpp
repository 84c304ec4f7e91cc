#include "features/activities/ActivityInfo.h"
#include "record/json/JsonParser.h"
#include "record/json/JsonReader.h"

namespace Orvanta {

void JsonParser::readActivityInfo(const JsonValue& value, ActivityInfo& activity) {
    JsonReader::autoConvert(value, activity);
}

}  // namespace Orvanta
