#pragma once

#include <algorithm>
#include <cstddef>
#include <vector>

#include "engine/base/RefPtr.h"

namespace engine {

// An ordered list that holds a reference on each of its objects.
template <class T>
class RefVector {
public:
    using const_iterator = typename std::vector<RefPtr<T>>::const_iterator;

    void pushBack(T* object) { m_objects.emplace_back(object); }
    void pushBack(const RefVector& others) {
        m_objects.insert(m_objects.end(), others.begin(), others.end());
    }
    void insert(std::size_t index, T* object) { m_objects.emplace(m_objects.begin() + index, object); }
    void replace(std::size_t index, T* object) { m_objects[index] = RefPtr<T>(object); }

    // Removes the first place of the object; harmless when it is absent.
    void eraseObject(const T* object) {
        const std::ptrdiff_t index = getIndex(object);
        if (index >= 0) erase(static_cast<std::size_t>(index));
    }
    void erase(std::size_t index) {
        const RefPtr<T> kept = m_objects[index];  // its destructor may look at this list
        m_objects.erase(m_objects.begin() + index);
    }
    RefPtr<T> takeLast() {
        RefPtr<T> last = m_objects.back();
        m_objects.pop_back();
        return last;
    }
    void clear() {
        std::vector<RefPtr<T>> dropped;
        dropped.swap(m_objects);
    }
    void reserve(std::size_t count) { m_objects.reserve(count); }

    // -1 when absent.
    std::ptrdiff_t getIndex(const T* object) const {
        const auto found = std::find_if(begin(), end(), [&](const auto& o) { return o.get() == object; });
        return found == end() ? -1 : found - begin();
    }
    bool contains(const T* object) const { return getIndex(object) >= 0; }
    T* at(std::size_t index) const { return m_objects.at(index).get(); }
    T* front() const { return m_objects.front().get(); }
    T* back() const { return m_objects.back().get(); }
    std::size_t size() const { return m_objects.size(); }
    bool empty() const { return m_objects.empty(); }
    const_iterator begin() const { return m_objects.begin(); }
    const_iterator end() const { return m_objects.end(); }

private:
    std::vector<RefPtr<T>> m_objects;
};

}  // namespace engine
