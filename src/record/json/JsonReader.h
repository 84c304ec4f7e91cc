#pragma once

#include <rapidjson/document.h>
#include <array>
#include <cstdint>
#include <list>
#include <map>
#include <set>
#include <string>
#include <type_traits>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/base/Value.h"
#include "record/json/Json.h"
#include "record/json/RecordFields.h"
#include "record/json/save/BoxedContainers.h"

namespace Orvanta {

struct PubBossRange;

// Reads typed values out of parsed JSON. A member that is absent or of another kind gives the fallback or
// leaves its target as it was; a value that is no object has no members.
class JsonReader {
public:
    // While the online configuration is read: texts are found under their key in lower or upper case, too.
    static inline bool shouldParseStrUpperLowerCheck = false;

    // The member, or null.
    static const JsonValue* find(const JsonValue& value, const char* key);

    // Numbers are cut toward zero, numeric texts and booleans count as numbers.
    static int getInt(const JsonValue& value, const char* key, int fallback);
    static float getFloat(const JsonValue& value, const char* key, float fallback);
    // Texts only.
    static std::string getString(const JsonValue& value, const char* key, std::string fallback);
    // Booleans only.
    static bool getBool(const JsonValue& value, const char* key, bool fallback);
    static bool isUInt64(const char* key, const JsonValue& value);
    static std::uint64_t getUInt64(const JsonValue& value, const char* key, std::uint64_t fallback);
    // For these the text "null" is absent.
    static int getConfigInt(const JsonValue& value, const char* key, int fallback);
    static std::string getConfigString(const JsonValue& value, const char* key, const std::string& fallback);

    // The member `key`, by the type of the target: a number, a text, a container or a record.
    static void getValueByKey(const JsonValue& value, const char* key, int& out);
    static void getValueByKey(const JsonValue& value, const char* key, float& out);
    static void getValueByKey(const JsonValue& value, const char* key, bool& out);
    static void getValueByKey(const JsonValue& value, const char* key, std::string& out);
    static void getValueByKey(const JsonValue& value, const char* key, std::uint64_t& out);
    template <class T>
    static void getValueByKey(const JsonValue& value, const char* key, std::vector<T>& out) {
        getVectorOrList(value, key, out);
    }
    template <class T, std::size_t N>
    static void getValueByKey(const JsonValue& value, const char* key, std::array<T, N>& out) {
        getArray(value, key, out);
    }
    static void getValueByKey(const JsonValue& value, const char* key, std::set<std::string>& out) {
        getSetList(value, key, out);
    }
    template <class Key, class T>
    static void getValueByKey(const JsonValue& value, const char* key, std::map<Key, T>& out) {
        getIntKeyValueMap(value, key, out);
    }
    template <class T>
    static void getValueByKey(const JsonValue& value, const char* key, std::map<std::string, T>& out) {
        getStringKeyValueMap(value, key, out);
    }
    template <class T>
    static void getValueByKey(const JsonValue& value, const char* key,
                              std::unordered_map<std::string, T>& out) {
        getStringKeyValueMap(value, key, out);
    }
    // Replaces the list.
    static void getValueByKey(const JsonValue& value, const char* key,
                              std::vector<std::pair<std::string, int>>& out) {
        out.clear();
        getVectorAsMap(value, key, out);
    }
    template <class T>
    static void getValueByKey(const JsonValue& value, const char* key, T& out) {
        if constexpr (std::is_enum_v<T>) {
            out = static_cast<T>(getInt(value, key, static_cast<int>(out)));
        } else {
            getObject(value, key, out);
        }
    }

    // One value, such as an element of a list. Here a kind counts for its own type only.
    static void autoConvert(const JsonValue& value, int& out);
    static void autoConvert(const JsonValue& value, float& out);
    static void autoConvert(const JsonValue& value, bool& out);
    static void autoConvert(const JsonValue& value, std::string& out);
    static void autoConvert(const JsonValue& value, std::uint64_t& out);
    // Places that are taken already stay.
    static void autoConvert(const JsonValue& value, std::map<int, int>& out);
    // Appends.
    static void autoConvert(const JsonValue& value, std::list<std::string>& out);
    static void autoConvert(const JsonValue& value, std::vector<std::pair<std::string, int>>& out) {
        getVectorAsMap(value, kBoxKey<std::vector<std::pair<std::string, int>>>, out);
    }
    template <class T>
    static void autoConvert(const JsonValue& value, T& out) {
        if constexpr (Boxed<T>) {
            getValueByKey(value, kBoxKey<T>, out);
        } else if constexpr (std::is_enum_v<T>) {
            int number = static_cast<int>(out);
            autoConvert(value, number);
            out = static_cast<T>(number);
        } else if (value.IsObject()) {
            recordFields<T>().read(value, out);
        }
    }

    // The list takes the array's length; its elements are read over those that stand there.
    template <class T>
    static void getVectorValue(const JsonValue& value, std::vector<T>& out) {
        if (!value.IsArray()) return;
        out.resize(value.Size());
        for (rapidjson::SizeType i = 0; i < value.Size(); ++i) autoConvert(value[i], out[i]);
    }
    template <class T>
    static void getVectorOrList(const JsonValue& value, const char* key, std::vector<T>& out) {
        if (const JsonValue* member = find(value, key)) getVectorValue(*member, out);
    }
    // As many elements as there is room for.
    template <class T, std::size_t N>
    static void getArray(const JsonValue& value, const char* key, std::array<T, N>& out) {
        const JsonValue* member = find(value, key);
        if (!member || !member->IsArray()) return;
        for (rapidjson::SizeType i = 0; i < member->Size() && i < N; ++i) autoConvert((*member)[i], out[i]);
    }
    // Replaces the set.
    static void getSetList(const JsonValue& value, const char* key, std::set<std::string>& out);

    // Maps gain entries and have them read over; none is removed. Keys are numbers in decimal, or texts.
    template <class Map>
    static void getIntKeyValueMapValue(const JsonValue& value, Map& out) {
        if (!value.IsObject()) return;
        for (const auto& member : value.GetObject()) {
            autoConvert(member.value,
                        out[static_cast<typename Map::key_type>(toInt(member.name.GetString()))]);
        }
    }
    template <class Map>
    static void getIntKeyValueMap(const JsonValue& value, const char* key, Map& out) {
        if (const JsonValue* member = find(value, key)) getIntKeyValueMapValue(*member, out);
    }
    template <class Map>
    static void getStringKeyValueMap(const JsonValue& value, const char* key, Map& out) {
        const JsonValue* member = find(value, key);
        if (!member || !member->IsObject()) return;
        for (const auto& entry : member->GetObject()) {
            autoConvert(entry.value, out[std::string(entry.name.GetString(), entry.name.GetStringLength())]);
        }
    }
    template <class T>
    static void getObject(const JsonValue& value, const char* key, T& out) {
        if (const JsonValue* member = find(value, key)) autoConvert(*member, out);
    }
    // Appends an object's texts with their numbers.
    static void getVectorAsMap(const JsonValue& value, const char* key,
                               std::vector<std::pair<std::string, int>>& out);

    static void getCustomValue(const JsonValue& value, engine::Value& out);

    // The server names a head icon by its picture or by its place among those to choose from.
    static std::string translateNetworkHeadIconToLocalIcon(const std::string& icon);

    // The picture of a place among them.
    static std::string getHeadIcon(int index);

    // "12:00-12:30,20:00-20:30"; a part of another form is skipped.
    static std::vector<PubBossRange> parsePubBossTimeConfig(const std::string& text);

    // As atoi, within the bounds of an int.
    static int toInt(const char* text);
};

}  // namespace Orvanta
