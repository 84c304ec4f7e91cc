/*
 * Builds small request bodies straight from the arguments and returns them as JSON text. Most
 * methods pass names and values in pairs to requestBody; the last two fill a RequestBody step by
 * step, because their members depend on the data. No ranges are checked here, so that is up to the
 * caller.
 */
#include "record/json/JsonCreator.h"
#include "record/json/bodies/RequestBody.h"

namespace Orvanta {

std::string JsonCreator::getIdJson(const std::string& id) {
    return requestBody("id", id);
}

std::string JsonCreator::getIndexJson(int index) {
    return requestBody("index", index);
}

std::string JsonCreator::getIntTypeJson(int type) {
    return requestBody("type", type);
}

// Shares the body of getIntTypeJson, so a change there reaches both.
std::string JsonCreator::getTypeJson(int type) {
    return getIntTypeJson(type);
}

std::string JsonCreator::getGoldJson(int gold) {
    return requestBody("gold", gold);
}

std::string JsonCreator::getIndexCountJson(int index, int count) {
    return requestBody("index", index, "count", count);
}

std::string JsonCreator::getTypeHitJson(int type, int hit) {
    return requestBody("type", type, "hit", hit);
}

std::string JsonCreator::getTypeIndexCount(int type, int index, int count) {
    return requestBody("type", type, "index", index, "count", count);
}

std::string JsonCreator::getIndexEntJson(int index, const std::vector<std::string>& entities) {
    return requestBody("index", index, "ent", entities);
}

std::string JsonCreator::getIdMsgJson(const std::string& id, const std::string& message) {
    return requestBody("id", id, "msg", message);
}

std::string JsonCreator::getIdRoleJson(const std::string& id, const std::string& role) {
    return requestBody("id", id, "role", role);
}

// isOut is an int and goes out as a number, not as true or false.
std::string JsonCreator::getBBSIsOutJson(const std::string& text, int isOut) {
    return requestBody("bbs", text, "is_out", isOut);
}

// The argument called name is sent as "id".
std::string JsonCreator::getIdIconJson(const std::string& name, const std::string& icon) {
    return requestBody("id", name, "icon", icon);
}

// The caller picks the member's name, which has to live only until the call returns.
std::string JsonCreator::getOneStringJson(const char* key, const std::string& value) {
    return requestBody(key, value);
}

std::string JsonCreator::getOneIntJson(const char* key, int value) {
    return requestBody(key, value);
}

std::string JsonCreator::getOneBoolJson(const char* key, bool value) {
    return requestBody(key, value);
}

std::string JsonCreator::getCustomMsgJson(const char* messageId, const engine::Value& value) {
    RequestBody body;
    body.add("msg_id", messageId);
    // Without this check an empty value would be written as null; now the member is absent
    // instead.
    if (!value.isNone()) body.add("msg_val", value);
    return body.text();
}

std::string JsonCreator::getCustomDictJson(const engine::ValueMap& values) {
    RequestBody body;
    // c_str() points into the map's own keys, which stay put while the body is built. Empty values
    // are not skipped here, unlike in getCustomMsgJson.
    for (const auto& [name, value] : values) body.add(name.c_str(), value);
    return body.text();
}

}  // namespace Orvanta
