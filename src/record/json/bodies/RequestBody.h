#pragma once

#include <rapidjson/document.h>
#include <string>

#include "record/json/JsonCreator.h"
#include "record/json/JsonWriter.h"

namespace Orvanta {

// A JSON object that is written member by member, in this order.
class RequestBody {
public:
    RequestBody() { m_document.SetObject(); }

    // Names and values in turn.
    template <class T, class... More>
    RequestBody& add(const char* name, const T& value, const More&... more) {
        addMember(name, value, m_document, m_document.GetAllocator());
        if constexpr (sizeof...(more) > 0) add(more...);
        return *this;
    }

    // All of these or none: the first value is a container that decides.
    template <class Container, class... More>
    RequestBody& addUnlessEmpty(const char* name, const Container& values, const More&... more) {
        return values.empty() ? *this : add(name, values, more...);
    }
    RequestBody& addUnlessZero(const char* name, int value) { return value == 0 ? *this : add(name, value); }

    JsonDocument& document() { return m_document; }
    std::string text() const { return JsonCreator::getStringFromJson(m_document); }

private:
    JsonDocument m_document;
};

// {"id": id, "count": count} is requestBody("id", id, "count", count).
template <class... Members>
std::string requestBody(const Members&... members) {
    return RequestBody().add(members...).text();
}

}  // namespace Orvanta
