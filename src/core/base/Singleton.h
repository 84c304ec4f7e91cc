#pragma once

#include <atomic>
#include <mutex>

namespace Orvanta {

// One lock for the creation of every manager: constructors create other managers, on the main and on the
// preload thread.
std::recursive_mutex& singletonLock();

// Base of most managers: one T, made on first use. A manager with many containers defines its constructor and
// destructor in its source file, or every user compiles them again.
template <class T>
class Singleton {
public:
    static T* getInstance() {
        if (T* instance = m_self.load(std::memory_order_acquire)) return instance;
        const std::lock_guard guard(singletonLock());
        if (!m_self.load(std::memory_order_relaxed)) m_self.store(new T(), std::memory_order_release);
        return m_self;
    }

    // The next use makes a new one.
    static void deleteInstance() {
        const std::lock_guard guard(singletonLock());
        delete m_self.load();
        m_self = nullptr;
    }

    virtual ~Singleton() = default;

    static inline std::atomic<T*> m_self = nullptr;
};

}  // namespace Orvanta
