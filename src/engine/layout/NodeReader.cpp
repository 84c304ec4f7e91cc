#include "engine/layout/NodeReader.h"

#include "engine/director/Director.h"
#include "engine/layout/LayoutElements.h"
#include "engine/layout/LayoutOptions.h"
#include "engine/scene/Node.h"
#include "engine/text/TextNode.h"
#include "engine/ui/Widget.h"

namespace engine {

namespace {

void applyPlace(Node& node, const LayoutOptions& options) {
    if (options.has("scale")) node.setScale(options.getScale().x, options.getScale().y);
    if (options.has("skew")) node.setRotationSkew(options.getRotationSkew().x, options.getRotationSkew().y);
    if (options.has("anchor")) node.setAnchorPoint(options.getAnchor());
    if (options.has("size")) node.setContentSize(options.getSize());
    if (options.has("z")) node.setLocalZOrder(options.getLocalZOrder());
    if (options.has("pos")) {
        const Size window = Director::instance().getWinSize();
        node.setPosition(placeByTag(options.getTag(), options.getPosition(), window));
    }
}

// A stock text has a colour of its own besides the node's.
void applyColor(Node& node, const LayoutOptions& options) {
    auto* text = options.has("class") ? nullptr : dynamic_cast<TextNode*>(&node);
    if (text) return text->setTextColor(Color4B(options.getColor()));
    node.setColor(options.getColor());
}

}  // namespace

Node* NodeReader::createNode(const LayoutOptions& options) {
    const LayoutElement* element = findLayoutElement(options.getElement());
    Node* node = element ? element->create(options) : Node::create();
    if (node) applyProperties(node, options);
    return node;
}

void NodeReader::applyProperties(Node* node, const LayoutOptions& options) {
    if (const LayoutElement* element = findLayoutElement(options.getElement()); element && element->apply)
        element->apply(*node, options);
    if (options.has("name")) node->setName(options.getName());
    if (options.has("tag")) node->setTag(options.getTag());
    applyPlace(*node, options);
    if (options.has("visible")) node->setVisible(options.isVisible());
    if (options.has("opacity")) node->setOpacity(options.getOpacity());
    if (options.has("color")) applyColor(*node, options);
    if (auto* widget = options.has("touch") ? dynamic_cast<Widget*>(node) : nullptr)
        widget->setTouchEnabled(options.getBool("touch", true));
}

}  // namespace engine
