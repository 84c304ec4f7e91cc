#pragma once

#include <cstddef>
#include <unordered_map>

#include "engine/base/RefPtr.h"

namespace engine {

// A map that holds a reference on each of its objects.
template <class Key, class T>
class RefMap {
public:
    using const_iterator = typename std::unordered_map<Key, RefPtr<T>>::const_iterator;

    void insert(const Key& key, T* object) { m_objects[key] = RefPtr<T>(object); }
    void erase(const Key& key) {
        const auto found = m_objects.find(key);
        if (found == m_objects.end()) return;
        const RefPtr<T> kept = found->second;  // its destructor may look at this map
        m_objects.erase(found);
    }
    void clear() {
        std::unordered_map<Key, RefPtr<T>> dropped;
        dropped.swap(m_objects);
    }

    // Null when absent.
    T* at(const Key& key) const {
        const auto found = m_objects.find(key);
        return found == m_objects.end() ? nullptr : found->second.get();
    }
    std::size_t size() const { return m_objects.size(); }
    bool empty() const { return m_objects.empty(); }
    const_iterator begin() const { return m_objects.begin(); }
    const_iterator end() const { return m_objects.end(); }

private:
    std::unordered_map<Key, RefPtr<T>> m_objects;
};

}  // namespace engine
