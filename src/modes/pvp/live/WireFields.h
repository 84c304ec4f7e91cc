#pragma once

#include <cmath>
#include <type_traits>

#include "core/files/OctetsStream.h"
#include "modes/pvp/live/Protocol.h"

// Messages and their records list their fields once, in wire order, for writing and reading alike:
//     static void fields(auto& self, auto visit) { visit(self.index, self.info); }
namespace Orvanta::Protocols {

template <class Record>
concept HasFields = requires(Record& record) {
    Record::fields(record, [](auto&...) {});
};

template <HasFields Record>
IStreamIO& operator<<(IStreamIO& stream, const Record& record);
template <HasFields Record>
const IStreamIO& operator>>(const IStreamIO& stream, Record& record);

template <class Field>
void writeField(IStreamIO& stream, const Field& field) {
    if constexpr (std::is_enum_v<Field>)
        stream << static_cast<int>(field);
    else
        stream << field;
}

template <class Field>
void readField(const IStreamIO& stream, Field& field) {
    if constexpr (std::is_enum_v<Field>) {
        int number = 0;
        stream >> number;
        field = static_cast<Field>(number);
    } else {
        stream >> field;
    }
}

// What is no number is neither a place nor hit points, and would stay in every sum that it enters.
inline void readField(const IStreamIO& stream, float& field) {
    stream >> field;
    if (!std::isfinite(field)) throw Protocol::Exception();
}

template <HasFields Record>
IStreamIO& operator<<(IStreamIO& stream, const Record& record) {
    Record::fields(record, [&stream](const auto&... field) { (writeField(stream, field), ...); });
    return stream;
}

template <HasFields Record>
const IStreamIO& operator>>(const IStreamIO& stream, Record& record) {
    Record::fields(record, [&stream](auto&... field) { (readField(stream, field), ...); });
    return stream;
}

// Base of a message: `Self` adds its fields and its `process`.
template <class Self, int Id>
struct Message : Protocol {
    static constexpr int kId = Id;

    Message() : Protocol(Id) {}

    static void fields(auto&, auto) {}

    std::unique_ptr<Protocol> clone() const override { return std::make_unique<Self>(); }
    void marshal(OctetsStream& stream) const override { stream << static_cast<const Self&>(*this); }
    void unmarshal(const OctetsStream& stream) override { stream >> static_cast<Self&>(*this); }
};

}  // namespace Orvanta::Protocols
