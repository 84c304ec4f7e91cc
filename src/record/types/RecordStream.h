#pragma once

#include <array>
#include <map>
#include <string>
#include <tuple>
#include <type_traits>
#include <utility>
#include <vector>

#include "core/files/IStreamIO.h"
#include "record/types/IDataIO.h"

namespace Orvanta {

// The bytes of a record are its fields one after another. A record lists them once, with std::tie, and hands
// the list to saveFields and loadFields. Reading replaces what containers hold.

template <class T>
void saveField(IStreamIO& stream, const T& value) {
    if constexpr (std::is_base_of_v<IDataIO, T>) {
        const_cast<T&>(value).saveToRecord(stream);
    } else if constexpr (std::is_enum_v<T>) {
        stream << static_cast<int>(value);
    } else {
        stream << value;
    }
}

template <class T>
void loadField(IStreamIO& stream, T& value) {
    if constexpr (std::is_base_of_v<IDataIO, T>) {
        value.loadFromeRecord(stream, 0, 0);
    } else if constexpr (std::is_enum_v<T>) {
        int number = 0;
        stream >> number;
        value = static_cast<T>(number);
    } else {
        stream >> value;
    }
}

template <class T>
void loadField(IStreamIO& stream, std::vector<T>& list) {
    list.clear();
    stream >> list;
}

template <class Key, class T>
void saveField(IStreamIO& stream, const std::map<Key, T>& map) {
    stream << static_cast<int>(map.size());
    for (const auto& [key, value] : map) {
        saveField(stream, key);
        saveField(stream, value);
    }
}

template <class Key, class T>
void loadField(IStreamIO& stream, std::map<Key, T>& map) {
    map.clear();
    int count = 0;
    for (stream >> count; count > 0; --count) {
        Key key{};
        loadField(stream, key);
        loadField(stream, map[key]);
    }
}

inline void saveField(IStreamIO& stream, const std::vector<std::pair<std::string, int>>& pairs) {
    stream << static_cast<int>(pairs.size());
    for (const auto& [key, value] : pairs) stream << key << value;
}

inline void loadField(IStreamIO& stream, std::vector<std::pair<std::string, int>>& pairs) {
    pairs.clear();
    int count = 0;
    for (stream >> count; count > 0; --count) {
        std::pair<std::string, int> entry;
        stream >> entry.first >> entry.second;
        pairs.push_back(std::move(entry));
    }
}

template <class T, std::size_t N>
void saveField(IStreamIO& stream, const std::array<T, N>& slots) {
    stream << static_cast<int>(N);
    for (const T& slot : slots) saveField(stream, slot);
}

// More elements than slots: the bytes are broken.
template <class T, std::size_t N>
void loadField(IStreamIO& stream, std::array<T, N>& slots) {
    int count = 0;
    stream >> count;
    if (count < 0 || count > static_cast<int>(N)) throw StreamEnd();
    for (int i = 0; i < count; ++i) loadField(stream, slots[i]);
}

template <class... T>
void saveFields(IStreamIO& stream, const std::tuple<T&...>& fields) {
    std::apply([&stream](const auto&... field) { (saveField(stream, field), ...); }, fields);
}

template <class... T>
void loadFields(IStreamIO& stream, const std::tuple<T&...>& fields) {
    std::apply([&stream](auto&... field) { (loadField(stream, field), ...); }, fields);
}

}  // namespace Orvanta
