#pragma once

namespace Orvanta {

// The record of an id, or null.
template <class Map>
auto findRecord(Map& table, const typename Map::key_type& id) -> decltype(&table.begin()->second) {
    const auto found = table.find(id);
    return found == table.end() ? nullptr : &found->second;
}

// The record at a position that comes from outside, or null.
template <class List>
auto findRecordAt(List& list, int position) -> decltype(&list[0]) {
    return position >= 0 && position < static_cast<int>(list.size()) ? &list[position] : nullptr;
}

}  // namespace Orvanta
