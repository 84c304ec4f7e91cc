#pragma once

#include "engine/base/Ref.h"

namespace engine {

class LayoutOptions;
class Node;

// Builds one class of layout element. The loader adds the children afterwards.
class NodeReader : public Ref {
public:
    // Creates the node, applies its properties and returns it; null leaves the element out. Without a class
    // of its own the element is the stock one.
    virtual Node* createNode(const LayoutOptions& options);
    // Sets what the element names and leaves the rest as the class made it.
    virtual void applyProperties(Node* node, const LayoutOptions& options);
};

}  // namespace engine
