/*
 * Finds or makes labels, pictures and price tags at named places of a layout. The place itself is
 * taken if it is a label and one is wanted, then a label inside it, and otherwise a new node is
 * made there. Asking again gives the same node, so a repeated call adds no second one.
 */
#include "core/layout/Places.h"

#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/widgets/PriceTag.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Scene.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

using PlacesTest = EngineTest;

Label* makeLabel(const std::string& text) {
    return TTFLabelHelper::create(text, 20, TextAlign::center, 0);
}

TEST_F(PlacesTest, ALabelIsThePlaceItselfOrTheOneInItOrNew) {
    Node* root = Node::create();
    Label* itself = makeLabel("itself");
    root->addChild(itself, 0, "isLabel");
    Label *other = makeLabel("other"), *named = makeLabel("named");
    Node *holder = Node::create(), *empty = Node::create();
    root->addChild(holder, 0, "hasLabel");
    holder->addChild(other, 0, "other");
    root->addChild(empty, 0, "empty");

    EXPECT_EQ(labelIn(root, "isLabel", {.fontSize = 30}), itself);
    EXPECT_EQ(labelIn(root, "hasLabel"), other);
    holder->addChild(named, 0, "label");
    // A child named "label" goes before another label, even one that was added earlier.
    EXPECT_EQ(labelIn(root, "hasLabel"), named);

    Label* made = labelIn(root, "empty", {.fontSize = 30, .color = {1, 2, 3}});
    EXPECT_EQ(made->getParent(), empty);
    EXPECT_EQ(made->getFontConfig().size, 30);
    EXPECT_EQ(made->getTextColor(), Color4B(1, 2, 3));
    EXPECT_EQ(labelIn(root, "empty"), made);
}

TEST_F(PlacesTest, APlaceholderMakesWayForAnotherKindOfNode) {
    Node* root = Node::create();
    Label* placeholder = makeLabel("9999");
    root->addChild(placeholder, 0, "place");
    PriceTag* price = priceIn(root, "place", "UI/Common/UI_Money1.png", 20);
    EXPECT_EQ(price->getParent(), placeholder);
    // A label cannot serve as a price tag, so it stays as the parent and its sample text is
    // emptied, which would otherwise show along with the price.
    EXPECT_EQ(placeholder->getString(), "");
    EXPECT_EQ(priceIn(root, "place", "UI/Common/UI_Money1.png", 20), price);
}

TEST_F(PlacesTest, WhatHasNoPlaceIsNeverSeen) {
    Scene* scene = runScene();
    Node* root = Node::create();
    scene->addChild(root);
    for (Node* node : std::vector<Node*>{labelIn(root, "absent"), richLabelIn(root, "absent"),
                                         pictureIn(root, "absent"), priceIn(root, "absent", "", 20)})
        EXPECT_FALSE(node->isShown());
}

}  // namespace
}  // namespace Orvanta
