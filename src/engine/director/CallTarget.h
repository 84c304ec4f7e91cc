#pragma once

#include <type_traits>

#include "engine/base/Ref.h"

namespace engine {

class Node;

// Whom a scheduled callback belongs to: any pointer, told apart by its address. A `Ref` is retained during
// each call, never between them.
class CallTarget {
public:
    template <class T>
    CallTarget(T* object) {
        if constexpr (std::is_base_of_v<Ref, T>) {
            m_ref = const_cast<Ref*>(static_cast<const Ref*>(object));
            m_id = m_ref;
        } else {
            m_id = object;
        }
    }
    // What a node schedules through itself: it sleeps while the node is off stage or paused.
    static CallTarget staged(Node& node);

    const void* id() const { return m_id; }
    Ref* ref() const { return m_ref; }
    bool isStaged() const { return m_staged; }

private:
    const void* m_id = nullptr;
    Ref* m_ref = nullptr;
    bool m_staged = false;
};

}  // namespace engine
