#pragma once

#include <rapidjson/document.h>
#include <array>
#include <functional>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "record/json/Json.h"
#include "record/json/JsonReader.h"
#include "record/json/JsonWriter.h"

namespace Orvanta::json {

class JsonArchive;

// One member of a type's archived form: {"m_level", &EquipData::m_level}. An absent one keeps the field, or
// sets the value that stands in the third place.
template <class T>
struct ArchiveField {
    template <class Place, class... Absent>
    ArchiveField(const char* name, Place place, Absent... absent);

    std::function<void(JsonArchive& archive, JsonValue& value, T& object)> serialize;
};

// The archived form of a record type or manager, listed once for both directions. Each type has a
// specialisation of this in a source file.
template <class T>
std::vector<ArchiveField<T>> archiveFields();

template <class Archive, class Value, class T>
struct obj_marshal_t {
    static void marshal(Archive& archive, Value& value, T* object) {
        static const std::vector<ArchiveField<T>> fields = archiveFields<T>();
        for (const ArchiveField<T>& field : fields) field.serialize(archive, value, *object);
    }
};

// Reads objects from the save and from the server's tables, or writes them back.
class JsonArchive {
public:
    // False when there is no member `key`.
    template <class T>
    bool load_from_key(JsonDocument& document, const char* key, T* object) {
        return load_from_key(document, key, object, document.GetAllocator());
    }
    template <class T>
    bool load_from_key(JsonValue& value, const char* key, T* object, JsonAllocator& allocator);

    template <class T>
    void save_to_key(JsonDocument& document, const char* key, const T* object) {
        save_to_key(document, key, object, document.GetAllocator());
    }
    template <class T>
    void save_to_key(JsonValue& value, const char* key, const T* object, JsonAllocator& allocator);

    // One member. Reading: an absent one keeps the field, one of another kind gives the fallback.
    template <class T>
    void serialize(JsonValue* object, const char* name, T* field, const T& fallback);

    bool isLoad() const { return m_isLoad; }
    JsonAllocator& allocator() const { return *m_allocator; }

private:
    bool m_isLoad = false;
    JsonAllocator* m_allocator = nullptr;
};

// These answer false, and leave the target alone, when the value is of another kind.
bool from_json(JsonArchive& archive, JsonValue& value, int* out);
bool from_json(JsonArchive& archive, JsonValue& value, float* out);
// Seconds: 32 bits of them are kept.
bool from_json(JsonArchive& archive, JsonValue& value, long* out);
bool from_json(JsonArchive& archive, JsonValue& value, bool* out);
bool from_json(JsonArchive& archive, JsonValue& value, std::string* out);

template <class T>
concept ArchivedMap = requires {
    typename T::mapped_type;
};
template <class T>
concept ArchivedList = !ArchivedMap<T> && !std::is_same_v<T, std::string> && requires {
    typename T::value_type;
};

template <class T>
concept ArchivedRecord = std::is_class_v<T> && !ArchivedMap<T> && !requires {
    typename T::value_type;
};

// A record that is no object counts as one without members. Of two entries with one name, an ordered map
// keeps the last and a hash map the first.
template <class Map>
void readEntries(JsonArchive& archive, JsonValue& value, Map* out) {
    out->clear();
    if (!value.IsObject()) return;
    for (auto& member : value.GetObject()) {
        typename Map::mapped_type entry{};
        JsonValue noMembers(rapidjson::kObjectType);
        const bool isMisfit = ArchivedRecord<decltype(entry)> && !member.value.IsObject();
        from_json(archive, isMisfit ? noMembers : member.value, &entry);
        if constexpr (requires { typename Map::hasher; }) {
            out->emplace(member.name.GetString(), std::move(entry));
        } else if constexpr (std::is_same_v<typename Map::key_type, std::string>) {
            (*out)[member.name.GetString()] = std::move(entry);
        } else {
            const int key = JsonReader::toInt(member.name.GetString());
            (*out)[static_cast<typename Map::key_type>(key)] = std::move(entry);
        }
    }
}

template <class List>
void readElements(JsonArchive& archive, JsonValue& value, List* out) {
    out->clear();
    if (!value.IsArray()) return;
    for (JsonValue& element : value.GetArray()) {
        typename List::value_type item{};
        from_json(archive, element, &item);
        out->push_back(std::move(item));
    }
}

// Takes the elements that there is room for, and keeps its own where there are none.
template <class T, std::size_t N>
void readElements(JsonArchive& archive, JsonValue& value, std::array<T, N>* out) {
    if (!value.IsArray()) return;
    for (rapidjson::SizeType i = 0; i < value.Size() && i < N; ++i) {
        from_json(archive, value[i], &(*out)[i]);
    }
}

template <class T>
bool from_json(JsonArchive& archive, JsonValue& value, T* out) {
    if constexpr (std::is_enum_v<T>) {
        if (!value.IsInt()) return false;
        *out = static_cast<T>(value.GetInt());
    } else if constexpr (ArchivedMap<T>) {
        readEntries(archive, value, out);
    } else if constexpr (ArchivedList<T>) {
        readElements(archive, value, out);
    } else if (value.IsObject()) {
        obj_marshal_t<JsonArchive, JsonValue, T>::marshal(archive, value, out);
    }
    return true;
}

template <class T>
JsonValue to_json(JsonArchive& archive, const T& source) {
    JsonValue value;
    if constexpr (std::is_same_v<T, long>) {
        value.SetUint64(static_cast<std::uint64_t>(source));
    } else if constexpr (ArchivedMap<T>) {
        value.SetObject();
        for (const auto& [key, entry] : source) {
            value.AddMember(getKey(key, archive.allocator()), to_json(archive, entry), archive.allocator());
        }
    } else if constexpr (ArchivedList<T>) {
        value.SetArray();
        for (const typename T::value_type& element : source) {
            value.PushBack(to_json(archive, element), archive.allocator());
        }
    } else if constexpr (std::is_class_v<T> && !std::is_same_v<T, std::string>) {
        value.SetObject();
        // The list of fields serves reading, too; here it only reads the object.
        obj_marshal_t<JsonArchive, JsonValue, T>::marshal(archive, value, const_cast<T*>(&source));
    } else {
        getJsonObj(source, value, archive.allocator());
    }
    return value;
}

template <class T>
bool JsonArchive::load_from_key(JsonValue& value, const char* key, T* object, JsonAllocator& allocator) {
    if (!value.IsObject() || !value.HasMember(key)) return false;
    m_isLoad = true;
    m_allocator = &allocator;
    from_json(*this, value[key], object);
    return true;
}

template <class T>
void JsonArchive::save_to_key(JsonValue& value, const char* key, const T* object, JsonAllocator& allocator) {
    m_isLoad = false;
    m_allocator = &allocator;
    value.AddMember(rapidjson::StringRef(key), to_json(*this, *object), allocator);
}

template <class T>
void JsonArchive::serialize(JsonValue* object, const char* name, T* field, const T& fallback) {
    if (!m_isLoad) {
        object->AddMember(rapidjson::StringRef(name), to_json(*this, *field), allocator());
        return;
    }
    const auto member = object->FindMember(name);
    if (member != object->MemberEnd() && !from_json(*this, member->value, field)) *field = fallback;
}

template <class T>
template <class Place, class... Absent>
ArchiveField<T>::ArchiveField(const char* name, Place place, Absent... absent)
    : serialize([name, place, absent...](JsonArchive& archive, JsonValue& value, T& object) {
          auto& field = std::invoke(place, object);
          if (archive.isLoad()) ((field = absent), ...);
          archive.serialize(&value, name, &field, field);
      }) {}

}  // namespace Orvanta::json
