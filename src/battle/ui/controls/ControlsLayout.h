#pragma once

#include "core/layout/ChildBinder.h"

namespace Orvanta {

// The layout of the battle's controls.
class ControlsLayout {
public:
    explicit ControlsLayout(Node& host);

    Node& root() const { return *m_root; }

    template <class T = Node>
    T* find(const std::string& path) const {
        return ChildBinder(m_root).g<T*>(path);
    }

private:
    Node* m_root;
};

}  // namespace Orvanta
