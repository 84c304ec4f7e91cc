#pragma once

#include <rapidjson/document.h>

#include "record/json/Json.h"

namespace Orvanta::json {

// The one field list of a type T for both directions, named member by member:
//     template <>
//     struct obj_marshal_t<JsonArchive, JsonValue, TowerRoleParam> {
//         static void marshal(JsonArchive& archive, JsonValue& value, TowerRoleParam* role) {
//             archive.serialize(&value, "roleIdx", &role->roleIdx, role->roleIdx);
template <class Archive, class Value, class T>
struct obj_marshal_t;

// Reads objects from the save document and from the server's tables, or writes them back.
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
    bool save_to_key(JsonDocument& document, const char* key, T* object) {
        return save_to_key(document, key, object, document.GetAllocator());
    }
    template <class T>
    bool save_to_key(JsonValue& value, const char* key, T* object, JsonAllocator& allocator);

    // One member. Reading: an absent one keeps the field, one of another kind gives the fallback.
    template <class T>
    void serialize(JsonValue* object, const char* name, T* field, const T& fallback);

    bool isLoad() const { return m_isLoad; }
    JsonAllocator& allocator() const { return *m_allocator; }

private:
    bool m_isLoad = false;
    JsonAllocator* m_allocator = nullptr;
};

}  // namespace Orvanta::json
