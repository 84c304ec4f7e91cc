#pragma once

#include <algorithm>
#include <cstddef>
#include <vector>

#include "core/base/Observer.h"

namespace Orvanta {

// The list of those who want to hear of a manager's changes, called in the order in which they came.
// Observers may come and go during a call: who comes hears the next event, who goes hears nothing more.
template <class T>
class Observable {
public:
    virtual ~Observable() = default;

    void AddObserver(T* observer) const {
        if (find(observer) != m_observers.end()) return;
        m_observers.push_back(observer);
        ++observer->m_observableCount;
        OnObserverAdded(observer);
    }

    void RemoveObserver(T* observer) const {
        const auto found = find(observer);
        if (found == m_observers.end()) return;
        if (m_notifyDepth > 0) {
            *found = nullptr;
            m_needCleanUp = true;
        } else {
            m_observers.erase(found);
        }
        --observer->m_observableCount;
        OnObserverRemoved(observer);
    }

    // Drops the places emptied during a notification; waits for the outermost one.
    void CleanUp() const {
        if (!m_needCleanUp || m_notifyDepth > 0) return;
        std::erase(m_observers, nullptr);
        m_needCleanUp = false;
    }

protected:
    virtual void OnObserverAdded(T*) const {}
    virtual void OnObserverRemoved(T*) const {}

    // Tells every observer: notify(&IGuildObserver::OBS_memberLeft, memberId).
    template <class... Parameters, class... Arguments>
    void notify(void (T::*event)(Parameters...), const Arguments&... arguments) const {
        ++m_notifyDepth;
        const std::size_t count = m_observers.size();
        for (std::size_t i = 0; i < count; ++i) {
            if (T* observer = m_observers[i]) (observer->*event)(arguments...);
        }
        --m_notifyDepth;
        CleanUp();
    }

private:
    auto find(const T* observer) const { return std::find(m_observers.begin(), m_observers.end(), observer); }

    mutable std::vector<T*> m_observers;
    mutable int m_notifyDepth = 0;  // an observer may cause the next event
    mutable bool m_needCleanUp = false;
};

}  // namespace Orvanta
