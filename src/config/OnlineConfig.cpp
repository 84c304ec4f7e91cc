/*
 * Holds the server's settings in one map that loadConfig fills and the getters read. A getter uses
 * its fallback only when the key is missing; a value of another kind still goes through the
 * conversion. Callers who must tell a missing key from a value equal to the fallback ask hasValue.
 */
#include "config/OnlineConfig.h"

#include "config/reading/TableFiles.h"
#include "record/json/JsonParser.h"

namespace Orvanta {

void OnlineConfig::loadConfig(const std::string& json) {
    JsonParser::parseCustomDict(json, m_values);
}

std::string OnlineConfig::getString(const std::string& key, const std::string& fallback) const {
    const Value* value = findRecord(m_values, key);
    return value ? value->asString() : fallback;
}

int OnlineConfig::getInt(const std::string& key, int fallback) const {
    const Value* value = findRecord(m_values, key);
    return value ? value->asInt() : fallback;
}

float OnlineConfig::getFloat(const std::string& key, float fallback) const {
    const Value* value = findRecord(m_values, key);
    return value ? value->asFloat() : fallback;
}

bool OnlineConfig::hasValue(const std::string& key) const {
    return m_values.count(key) > 0;
}

}  // namespace Orvanta
