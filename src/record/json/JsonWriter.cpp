/*
 * Turns a loosely typed engine value into JSON by switching on its kind. Single values are set in
 * place, while lists and maps start an empty container and fill it recursively, either directly or
 * through addMember.
 */
#include "record/json/JsonWriter.h"

namespace Orvanta {

void getJsonObj(const engine::Value& source, JsonValue& value, JsonAllocator& allocator) {
    using Kind = engine::Value::Kind;
    switch (source.kind()) {
        // An empty value still gives a null, so a list keeps its positions and a map its keys.
        case Kind::none:
        case Kind::unsignedInteger:
            value.SetNull();
            break;
        case Kind::byte:
        case Kind::integer:
            value.SetInt(source.asInt());
            break;
        case Kind::floating:
        case Kind::doubled:
            // The overload for doubles takes over here, as it also replaces infinities and NaN
            // with 0.
            getJsonObj(source.asDouble(), value, allocator);
            break;
        case Kind::boolean:
            value.SetBool(source.asBool());
            break;
        case Kind::text:
            getJsonObj(source.asString(), value, allocator);
            break;
        case Kind::list:
            value.SetArray();
            for (const engine::Value& element : source.asList()) {
                JsonValue item;
                getJsonObj(element, item, allocator);
                value.PushBack(item, allocator);
            }
            break;
        case Kind::map:
            value.SetObject();
            for (const auto& [key, entry] : source.asMap()) addMember(key, entry, value, allocator);
            break;
        case Kind::intMap:
            value.SetObject();
            // getKey turns the number into text: an entry under 7 becomes the member "7".
            for (const auto& [key, entry] : source.asIntMap()) addMember(key, entry, value, allocator);
            break;
    }
}

}  // namespace Orvanta
