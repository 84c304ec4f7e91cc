#pragma once

#include <string>
#include <type_traits>

#include "record/json/JsonReader.h"

namespace Orvanta {

// An object in a reply. Its members are read into variables; each reader says what an absent one means.
// When there is no object at all, it is false and nothing is read.
class ReplyObject {
public:
    ReplyObject() = default;
    explicit ReplyObject(const JsonValue& value) : m_value(&value) {}

    // An absent member leaves what the game has.
    template <class T>
    const ReplyObject& read(const char* key, T& out) const {
        if (m_value) JsonReader::getValueByKey(*m_value, key, out);
        return *this;
    }
    // An absent member gives the fallback.
    template <class T>
    const ReplyObject& read(const char* key, T& out, const std::type_identity_t<T>& fallback) const {
        if (m_value) out = fallback;
        return read(key, out);
    }
    // An absent member leaves what the game has, too, but the deed has changed it: the record comes anew.
    template <class T>
    const ReplyObject& readNews(const char* key, T& out) const {
        expect(key);
        return read(key, out);
    }
    void expect(const char* key) const;
    // It counts the deeds of this kind: an absent member means one more.
    const ReplyObject& readCount(const char* key, int& out) const;
    // Whether anything was expected in vain since the last question.
    static bool hasLackedNews();

    template <class T>
    T get(const char* key, T fallback = {}) const {
        read(key, fallback);
        return fallback;
    }
    std::string get(const char* key, const char* fallback) const { return get<std::string>(key, fallback); }

    // The whole of it is one record or list.
    template <class T>
    void readInto(T& out) const {
        if (!m_value) return;
        if constexpr (requires { out.push_back({}); }) {
            JsonReader::getVectorValue(*m_value, out);
        } else {
            JsonReader::autoConvert(*m_value, out);
        }
    }

    ReplyObject object(const char* key) const;
    // Whether it has a number there, in any of the forms that count as one.
    bool hasNumber(const char* key) const;
    explicit operator bool() const { return m_value; }
    const JsonValue& json() const { return *m_value; }

protected:
    const JsonValue* m_value = nullptr;
};

// A server's reply. A broken one is false.
class Reply : public ReplyObject {
public:
    explicit Reply(const std::string& body);

    // For managers that read their part themselves: anything but an object becomes an empty one.
    JsonValue& forManagers();
    JsonAllocator& allocator() { return m_document.GetAllocator(); }

private:
    JsonDocument m_document;
};

}  // namespace Orvanta
