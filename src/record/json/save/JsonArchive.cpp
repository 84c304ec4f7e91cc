#include "record/json/save/JsonArchive.h"

#include <cstdlib>

#include "engine/base/Numbers.h"

namespace Orvanta::json {

bool from_json(JsonArchive&, JsonValue& value, int* out) {
    if (value.IsInt64()) {
        *out = static_cast<int>(value.GetInt64());
    } else if (value.IsUint64()) {
        *out = static_cast<int>(value.GetUint64());
    } else if (value.IsDouble()) {
        *out = Value(value.GetDouble()).asInt();
    } else if (value.IsString()) {
        *out = JsonReader::toInt(value.GetString());
    } else {
        return false;
    }
    return true;
}

bool from_json(JsonArchive&, JsonValue& value, float* out) {
    if (!value.IsNumber() && !value.IsString()) return false;
    *out = static_cast<float>(value.IsNumber() ? value.GetDouble() : readNumber(value.GetString()));
    return true;
}

bool from_json(JsonArchive& archive, JsonValue& value, long* out) {
    int seconds = 0;
    if (!value.IsNumber() || !from_json(archive, value, &seconds)) return false;
    *out = seconds;
    return true;
}

bool from_json(JsonArchive&, JsonValue& value, bool* out) {
    if (!value.IsBool()) return false;
    *out = value.GetBool();
    return true;
}

bool from_json(JsonArchive&, JsonValue& value, std::string* out) {
    if (!value.IsString()) return false;
    out->assign(value.GetString(), value.GetStringLength());
    return true;
}

}  // namespace Orvanta::json
