#pragma once

#include "core/layout/ChildBinder.h"

namespace Orvanta {

// The layout of the battle's controls. For a node that it lacks it gives a blank one, never seen or touched:
// the battle goes on without that control.
class ControlsLayout {
public:
    explicit ControlsLayout(Node& host);

    Node& root() const { return *m_root; }

    template <class T = Node>
    T* find(const std::string& path) const {
        if (T* node = ChildBinder(m_root).g<T*>(path)) return node;
        T* blank = autoreleased(new T);
        m_blanks->addChild(blank);
        return blank;
    }

private:
    Node* m_root;
    RefPtr<Node> m_blanks = Node::create();
};

}  // namespace Orvanta
