#pragma once

#include <concepts>
#include <functional>
#include <string>
#include <typeinfo>
#include <vector>

#include "core/layout/OVUIProtocol.h"
#include "engine/scene/Node.h"

namespace engine {
class TextNode;
}

namespace Orvanta {

// Finds the named children of a loaded layout; a name may be a path, "titleNode/labelNode". The game's own
// widgets are finished when they are first found. What is missing, or of another class, is reported, and an
// unseen stand-in takes its part: its feature has no effect, and no use of it needs a check.
class ChildBinder {
public:
    explicit ChildBinder(Node* root) : m_root(root) {}

    template <class Pointer>
    Pointer g(const std::string& name) const {
        if (const auto child = optional<Pointer>(name)) return child;
        if (!m_root) return nullptr;
        reportAbsent(name);
        const std::string key = name + " " + typeid(Pointer).name();
        if (Node* known = findStandIn(key)) return dynamic_cast<Pointer>(known);
        return dynamic_cast<Pointer>(addStandIn(key, createStandIn<std::remove_pointer_t<Pointer>>()));
    }
    // For a child that a layout may do without: null then.
    template <class Pointer>
    Pointer optional(const std::string& name) const {
        Node* child = find(name);
        finish(child);
        return dynamic_cast<Pointer>(child);
    }

    Node* getRoot() const { return m_root; }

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
    template <class T>
    static Node* createStandIn() {
        if constexpr (std::same_as<T, engine::TextNode>)
            return createTextStandIn();
        else if constexpr (requires {
                               { T::create() } -> std::convertible_to<T*>;
                           })
            return T::create();
        else
            return createObject<T>();
    }
    static Node* createTextStandIn();
    static void finish(Node* child);

    Node* find(const std::string& name) const;
    Node* findStandIn(const std::string& key) const;
    Node* addStandIn(const std::string& key, Node* standIn) const;
    void reportAbsent(const std::string& name) const;

    Node* m_root;
};

// What a class wants of one child of its layout.
using ChildBinding = std::function<void(const ChildBinder&)>;

// Keeps the child in a member. What a layout lacks is an unseen stand-in, so it can be used unasked.
template <class T>
ChildBinding bind(const std::string& name, T*& member) {
    return [name, &member](const ChildBinder& children) { children(&member, name); };
}
// The same, but null for what a layout lacks: for a class that does something else then.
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
