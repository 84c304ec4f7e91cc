/*
 * Carries the general properties of a layout element over to a finished text node. Scale, skew,
 * anchor and z order are touched only when the element names them, so otherwise the node keeps its
 * own.
 */
#include "core/labels/CustomTextNodeT.h"

#include "engine/director/Director.h"
#include "engine/layout/LayoutOptions.h"

namespace Orvanta {

void applyTextNodeProperties(Node* node, const LayoutOptions& element) {
    node->setName(element.getName());
    const Size window = Director::instance().getWinSize();
    // The tag has a second use here: with the window size it decides where the position counts
    // from.
    node->setPosition(placeByTag(element.getTag(), element.getPosition(), window));
    if (element.has("scale")) node->setScale(element.getScale().x, element.getScale().y);
    if (element.has("skew")) node->setRotationSkew(element.getRotationSkew().x, element.getRotationSkew().y);
    if (element.has("anchor")) node->setAnchorPoint(element.getAnchor());
    if (element.has("z")) node->setLocalZOrder(element.getLocalZOrder());
    node->setVisible(element.isVisible());
    const Size own = node->getContentSize();
    // Only a node without a size of its own, under 1 both ways, takes the element's.
    if (own.width < 1 && own.height < 1) node->setContentSize(element.getSize());
    node->setOpacity(element.getOpacity());
    node->setColor(element.getColor());
    node->setTag(element.getTag());
    node->setCascadeColorEnabled(true);
    node->setCascadeOpacityEnabled(true);
}

}  // namespace Orvanta
