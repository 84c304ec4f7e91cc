#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/layout/OVUIProtocol.h"
#include "engine/scene/Node.h"

namespace Orvanta {

// Finds the named children of a loaded layout; a name may be a path, "titleNode/labelNode". The game's own
// widgets are finished when they are first found. What is missing, or of another class, is null and is
// reported.
class ChildBinder {
public:
    explicit ChildBinder(Node* root) : m_root(root) {}

    template <class Pointer>
    Pointer g(const std::string& name) const {
        const auto child = optional<Pointer>(name);
        if (!child) reportAbsent(name);
        return child;
    }
    // For a child that a layout may do without.
    template <class Pointer>
    Pointer optional(const std::string& name) const {
        Node* child = find(name);
        if (auto* widget = dynamic_cast<OVUIProtocol*>(child); widget && !widget->m_isCsbInited)
            widget->initAfterCSBLoaded();
        return dynamic_cast<Pointer>(child);
    }

    template <class T>
    const ChildBinder& b(T** out, const std::string& name) const {
        *out = g<T*>(name);
        return *this;
    }
    template <class T>
    const ChildBinder& operator()(T** out, const std::string& name) const {
        return b(out, name);
    }

private:
    Node* find(const std::string& name) const;
    void reportAbsent(const std::string& name) const;

    Node* m_root;
};

// What a class wants of one child of its layout.
using ChildBinding = std::function<void(const ChildBinder&)>;

// Keeps the child in a member.
template <class T>
ChildBinding bind(const std::string& name, T*& member) {
    return [name, &member](const ChildBinder& children) { children(&member, name); };
}
template <class T>
ChildBinding bindOptional(const std::string& name, T*& member) {
    return [name, &member](const ChildBinder& children) { member = children.optional<T*>(name); };
}
// Sets the text of a label of any class, or the picture of a sprite.
ChildBinding showText(const std::string& name, std::string text);
ChildBinding showPicture(const std::string& name, std::string file);
// Calls back when a button, or any other widget, was pressed and released.
ChildBinding onTap(const std::string& name, std::function<void()> action);
// With a click when it is pressed.
ChildBinding onClick(const std::string& name, std::function<void()> action);

void bindChildren(Node* root, const std::vector<ChildBinding>& bindings);

}  // namespace Orvanta
