#pragma once

#include <string>

namespace engine {

class LayoutOptions;
class Node;

// What an element stands for when it names no class of the game.
struct LayoutElement {
    // Null leaves the element out.
    Node* (*create)(const LayoutOptions& options);
    // Sets the attributes that only this element has; a node of another class is left alone. May be null.
    void (*apply)(Node& node, const LayoutOptions& options);
    // Their names, with a space between.
    const char* attributes;
};

// Null for an unknown name.
const LayoutElement* findLayoutElement(const std::string& name);

}  // namespace engine
