#include <ctime>

#include "core/NetWorkTime.h"
#include "record/json/JsonParser.h"
#include "record/json/JsonReader.h"

namespace Orvanta {

void JsonParser::parseCheckNetTime(const JsonValue& value) {
    constexpr int kLongestWay = 5;
    const int askedAt = JsonReader::getInt(value, "local_time", -1);
    const int serverTime = JsonReader::getInt(value, "net_time", -1);
    if (askedAt <= 0 || serverTime <= 0 || std::time(nullptr) - askedAt > kLongestWay) return;
    NetWorkTime::onInitDiffTime(true, serverTime);
}

}  // namespace Orvanta
