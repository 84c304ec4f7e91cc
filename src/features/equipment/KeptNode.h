#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The one node of a class that is filled and shown again at each use.
template <class T>
class KeptNode {
public:
    // Null when it can't be built.
    static T* get() {
        if (!s_node && (s_node = createObject<T>())) s_node->retain();
        return s_node;
    }

    // The next use builds a new one.
    static void forget() {
        T* node = std::exchange(s_node, nullptr);
        if (!node) return;
        // Windows are their stack's to take off.
        if constexpr (!std::is_base_of_v<ModuleUI, T>) node->removeFromParent();
        node->release();
    }

private:
    static inline T* s_node = nullptr;
};

}  // namespace Orvanta
