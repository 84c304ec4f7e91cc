#pragma once

#include "core/layout/CustomReader.h"

namespace Orvanta {

// Builds the game's class T where a layout file names it. The loader adds the children afterwards, and the
// owner then finishes the node with `initAfterCSBLoaded`.
template <class T>
class CustomNodeT : public CustomReader<CustomNodeT<T>> {
public:
    Node* createNode(const LayoutOptions& options) override {
        T* node = T::create();
        if (node) this->applyProperties(node, options);
        return node;
    }
};

}  // namespace Orvanta
