#pragma once

#include <functional>
#include <utility>
#include <vector>

#include "record/json/Json.h"

namespace Orvanta {

// Whether a member stands in replies, in request bodies or in both.
enum class FieldUse { both, read, written };
inline constexpr FieldUse onlyRead = FieldUse::read;
inline constexpr FieldUse onlyWritten = FieldUse::written;

// One member of the JSON form of a record T. The place is a member pointer, or a function for what lies
// deeper.
template <class T>
struct RecordField {
    // {"level", &T::level}: an absent member leaves the record's value.
    template <class Place>
    RecordField(const char* key, Place place, FieldUse use = FieldUse::both);

    // {"level", &T::level, 1}: an absent member sets this value, or that of another member of the record.
    // {"rewards", &T::rewards, splitText}: the third is a function that reads the member in its own way.
    template <class Place, class Rule>
    RecordField(const char* key, Place place, Rule rule, FieldUse use = FieldUse::both);

    const char* key;
    FieldUse use;
    std::function<void(const JsonValue& object, T& record)> read;
    std::function<void(const T& record, JsonValue& object, JsonAllocator& allocator)> write;
};

// The JSON form of a record type, described once: readers of replies, writers of request bodies and tests
// follow it.
template <class T>
class RecordFields {
public:
    using Step = std::function<void(const JsonValue& object, T& record)>;

    RecordFields(std::initializer_list<RecordField<T>> fields) : m_fields(fields) {}
    // What is left to do once the members are read.
    RecordFields then(Step step) && {
        m_last = std::move(step);
        return std::move(*this);
    }

    // `object` must be one.
    void read(const JsonValue& object, T& record) const {
        for (const RecordField<T>& field : m_fields) {
            if (field.use != FieldUse::written) field.read(object, record);
        }
        if (m_last) m_last(object, record);
    }

    void write(const T& record, JsonValue& object, JsonAllocator& allocator) const {
        for (const RecordField<T>& field : m_fields) {
            if (field.use != FieldUse::read) field.write(record, object, allocator);
        }
    }

    const std::vector<RecordField<T>>& fields() const { return m_fields; }

private:
    std::vector<RecordField<T>> m_fields;
    Step m_last;
};

// Each record type has a specialisation of this, in a source file that includes DescribeRecord.h.
template <class T>
RecordFields<T> describe();

template <class T>
const RecordFields<T>& recordFields() {
    static const RecordFields<T> fields = describe<T>();
    return fields;
}

}  // namespace Orvanta
