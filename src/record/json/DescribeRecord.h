#pragma once

#include <functional>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "record/json/JsonReader.h"
#include "record/json/JsonWriter.h"

namespace Orvanta {

// Ways to read a member that is not what it seems, for the third place of a field.

// A list that came as one text.
struct SplitText {
    void operator()(const JsonValue& object, const char* key, std::vector<std::string>& out) const;
    void operator()(const JsonValue& object, const char* key, std::vector<int>& out) const;
    void operator()(const JsonValue& object, const char* key, std::vector<float>& out) const;

    const char* separator;
};
inline constexpr SplitText splitText{","};

// A head icon as a local picture; an absent one is the first.
void headIcon(const JsonValue& object, const char* key, std::string& out);
// A player's name without the publisher's mark.
void playerName(const JsonValue& object, const char* key, std::string& out);

// With the rules of the game's data files: the text "null" is absent, numbers are texts, too.
struct ConfigInt {
    void operator()(const JsonValue& object, const char* key, int& out) const;
    int fallback = 0;
};
struct ConfigFloat {
    void operator()(const JsonValue& object, const char* key, float& out) const;
    float fallback = 0;
};
struct ConfigText {
    void operator()(const JsonValue& object, const char* key, std::string& out) const;
    const char* fallback = "";
};

template <class T>
template <class Place>
RecordField<T>::RecordField(const char* key, Place place, FieldUse use)
    : key(key),
      use(use),
      read([key, place](const JsonValue& object, T& record) {
          JsonReader::getValueByKey(object, key, std::invoke(place, record));
      }),
      write([key, place](const T& record, JsonValue& object, JsonAllocator& allocator) {
          addMember(key, std::invoke(place, record), object, allocator);
      }) {}

template <class T>
template <class Place, class Rule>
RecordField<T>::RecordField(const char* key, Place place, Rule rule, FieldUse use)
    : RecordField(key, place, use) {
    read = [key, place, rule](const JsonValue& object, T& record) {
        auto& member = std::invoke(place, record);
        if constexpr (std::is_invocable_v<Rule, const JsonValue&, const char*, decltype(member)>) {
            rule(object, key, member);
        } else {
            if constexpr (std::is_member_pointer_v<Rule>) {
                member = record.*rule;
            } else {
                member = rule;
            }
            JsonReader::getValueByKey(object, key, member);
        }
    };
}

}  // namespace Orvanta
