#pragma once

#include "core/labels/OV_TextOptions.h"
#include "core/layout/CustomReader.h"

namespace Orvanta {

// Names and places a text; it keeps the size that its letters give it.
void applyTextNodeProperties(Node* node, const LayoutOptions& element);

// Builds the texts that a designer describes in a layout's text element; T makes the node.
template <class T>
class CustomTextNodeT : public CustomReader<CustomTextNodeT<T>> {
public:
    Node* createNode(const LayoutOptions& element) override {
        Node* node = T::createNode(OV_TextOptions::read(element));
        if (node) applyProperties(node, element);
        return node;
    }

    void applyProperties(Node* node, const LayoutOptions& element) override {
        applyTextNodeProperties(node, element);
    }
};

}  // namespace Orvanta
