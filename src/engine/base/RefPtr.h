#pragma once

#include <cstddef>
#include <functional>
#include <utility>

#include "engine/base/Ref.h"

namespace engine {

// One counted reference to a `Ref`. Copy and destroy it on the main thread only.
template <class T>
class RefPtr {
public:
    RefPtr() = default;
    RefPtr(std::nullptr_t) {}
    RefPtr(T* object) : m_object(object) { retain(); }
    RefPtr(const RefPtr& other) : m_object(other.m_object) { retain(); }
    RefPtr(RefPtr&& other) noexcept : m_object(std::exchange(other.m_object, nullptr)) {}
    template <class U>
    RefPtr(const RefPtr<U>& other) : m_object(other.get()) {
        retain();
    }
    ~RefPtr() {
        if (m_object) m_object->release();
    }

    // The old object may free the holder of this pointer: it is released last.
    RefPtr& operator=(RefPtr other) noexcept {
        std::swap(m_object, other.m_object);
        return *this;
    }

    T* get() const { return m_object; }
    T* operator->() const { return m_object; }
    T& operator*() const { return *m_object; }
    operator T*() const { return m_object; }

private:
    void retain() {
        if (m_object) m_object->retain();
    }

    T* m_object = nullptr;
};

// Takes over the reference that `new` gives.
template <class T>
RefPtr<T> adopt(T* object) {
    RefPtr<T> pointer(object);
    if (object) object->release();
    return pointer;
}

}  // namespace engine

template <class T>
struct std::hash<engine::RefPtr<T>> {
    std::size_t operator()(const engine::RefPtr<T>& pointer) const { return std::hash<T*>{}(pointer.get()); }
};
