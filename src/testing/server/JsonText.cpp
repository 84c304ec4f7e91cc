#include "testing/server/JsonText.h"

#include <rapidjson/document.h>

#include "record/json/JsonCreator.h"
#include "record/json/JsonReader.h"
#include "record/json/JsonWriter.h"
#include "testing/server/ServerTables.h"

namespace Orvanta {
namespace {

void orderSkills(JsonValue& levels, const std::string& infoId) {
    auto place = levels.MemberBegin();
    for (const std::string& id : ServerTables::findSkills(infoId)) {
        const auto skill = std::find_if(place, levels.MemberEnd(),
                                        [&](const auto& level) { return id == level.name.GetString(); });
        if (skill == levels.MemberEnd()) continue;
        place->name.Swap(skill->name);
        place->value.Swap(skill->value);
        ++place;
    }
}

void orderAllSkills(JsonValue& json) {
    if (json.IsArray())
        for (JsonValue& element : json.GetArray()) orderAllSkills(element);
    if (!json.IsObject()) return;
    if (json.HasMember("skillMap") && json["skillMap"].IsObject() && json.HasMember("infoId") &&
        json["infoId"].IsString())
        return orderSkills(json["skillMap"], json["infoId"].GetString());
    for (auto& member : json.GetObject()) orderAllSkills(member.value);
}

}  // namespace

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

std::string jsonOfReply(const Value& reply) {
    JsonDocument document;
    getJsonObj(reply, document, document.GetAllocator());
    orderAllSkills(document);
    return JsonCreator::getStringFromJson(document);
}

}  // namespace Orvanta
