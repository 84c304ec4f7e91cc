/*
 * Builds JSON values out of C++ values, choosing the form by type at compile time. addMember is
 * the way in for a named member: it sends maps and pair lists to addMapMember, other containers to
 * addVecMember and the rest to getJsonObj, and these call one another for whatever is nested.
 * Records end in the write function of their RecordFields. One allocator is handed through all
 * calls and has to be that of the document that takes the result.
 */
#pragma once

#include <rapidjson/document.h>
#include <cmath>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/Value.h"
#include "record/json/Json.h"
#include "record/json/RecordFields.h"
#include "record/json/save/BoxedContainers.h"

namespace Orvanta {

// The JSON form of a value. Lists and maps come boxed; as members they stand for themselves.
void getJsonObj(const engine::Value& source, JsonValue& value, JsonAllocator& allocator);
inline void getJsonObj(const std::string& source, JsonValue& value, JsonAllocator& allocator) {
    // Copies the text into the allocator's memory, so the source may go away afterwards.
    value.SetString(source, allocator);
}
template <class T>
void getJsonObj(const T& source, JsonValue& value, JsonAllocator& allocator);

// A member's name: texts as they are, numbers and enumerations in decimal.
inline JsonValue getKey(const char* key, JsonAllocator&) {
    // Only the pointer is kept: the key must outlive the JSON value, as a literal does.
    return JsonValue(rapidjson::StringRef(key));
}
inline JsonValue getKey(const std::string& key, JsonAllocator& allocator) {
    return JsonValue(key, allocator);
}
template <class Key>
JsonValue getKey(Key key, JsonAllocator& allocator) {
    // The decimal text is a temporary, so it has to be copied.
    return JsonValue(std::to_string(static_cast<int>(key)), allocator);
}

template <class T>
concept JsonMap = requires {
    typename T::mapped_type;
};
// A list of pairs of text and number counts as an object, with the texts as member names.
template <class T>
concept JsonObjectLike = JsonMap<T> || std::is_same_v<T, std::vector<std::pair<std::string, int>>>;
// Texts are ruled out by name because std::string has a value_type too and would become an array
// of characters.
template <class T>
concept JsonArrayLike = !JsonObjectLike<T> && !std::is_same_v<T, std::string> && requires {
    typename T::value_type;
};

// Declared ahead because addMapMember and addMember call each other.
template <class Name, class T>
void addMember(const Name& name, const T& source, JsonValue& object, JsonAllocator& allocator);

// From pairs of key and value, in their order.
template <class Name, class Map>
void addMapMember(const Name& name, const Map& map, JsonValue& object, JsonAllocator& allocator) {
    JsonValue value(rapidjson::kObjectType);
    for (const auto& [key, entry] : map) addMember(key, entry, value, allocator);
    // AddMember does not look for an equal name, so a pair list that holds a text twice gives two
    // members.
    object.AddMember(getKey(name, allocator), value, allocator);
}

template <class Name, class List>
void addVecMember(const Name& name, const List& list, JsonValue& object, JsonAllocator& allocator) {
    JsonValue value(rapidjson::kArrayType);
    for (const auto& element : list) {
        // A new item for each element, since PushBack moves the value out and leaves null behind.
        JsonValue item;
        getJsonObj(element, item, allocator);
        value.PushBack(item, allocator);
    }
    object.AddMember(getKey(name, allocator), value, allocator);
}

template <class Name, class T>
void addMember(const Name& name, const T& source, JsonValue& object, JsonAllocator& allocator) {
    if constexpr (JsonObjectLike<T>) {
        addMapMember(name, source, object, allocator);
    } else if constexpr (JsonArrayLike<T>) {
        addVecMember(name, source, object, allocator);
    } else {
        JsonValue value;
        getJsonObj(source, value, allocator);
        object.AddMember(getKey(name, allocator), value, allocator);
    }
}

template <class T>
void getJsonObj(const T& source, JsonValue& value, JsonAllocator& allocator) {
    // Must come before the integral case: bool is an integral type and would be written as 0 or 1.
    if constexpr (std::is_same_v<T, bool>) {
        value.SetBool(source);
    } else if constexpr (std::is_floating_point_v<T>) {
        // JSON has no form for the others, and the writer would stop in the middle of the text.
        value.SetDouble(std::isfinite(source) ? source : 0);
    } else if constexpr (std::is_integral_v<T> || std::is_enum_v<T>) {
        value.SetInt(static_cast<int>(source));
    } else if constexpr (std::is_convertible_v<T, const char*>) {
        value.SetString(static_cast<const char*>(source), allocator);
    } else {
        value.SetObject();
        if constexpr (Boxed<T>) {
            // A container that arrives here, such as a list inside a list, is wrapped in an object
            // with one member; JsonReader::autoConvert unwraps it by the same key.
            addMember(kBoxKey<T>, source, value, allocator);
        } else {
            recordFields<T>().write(source, value, allocator);
        }
    }
}

}  // namespace Orvanta
