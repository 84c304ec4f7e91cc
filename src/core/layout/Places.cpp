/*
 * Gives the label, picture or price that belongs at a place in a layout. Each function first looks
 * for a fitting node, the place itself or one in it, and only otherwise creates one and adds it
 * under a fixed name. That name lets the next call find the same node, so repeated calls do not
 * pile up nodes. The binding functions put this off until `bindChildren` runs them.
 */
#include "core/layout/Places.h"

#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/widgets/PriceTag.h"
#include "engine/render/Sprite.h"

namespace Orvanta {
namespace {

template <class T>
T* findIn(Node& place, const std::string& name) {
    if (auto* itself = dynamic_cast<T*>(&place)) return itself;
    return place.getChild<T>(name);
}

template <class T>
T* findLabelIn(Node& place) {
    // The name goes first, so a layout with several labels can say which one is meant. After that
    // only direct children count, in their order.
    if (auto* label = findIn<T>(place, "label")) return label;
    for (const auto& child : place.getChildren())
        if (auto* label = dynamic_cast<T*>(child.get())) return label;
    return nullptr;
}

// A text that only shows the designer what will stand there.
void clearText(Node& place) {
    // Reached only when the place is not itself of the wanted class. A plain text node where a
    // rich label is wanted is emptied, or both texts would be seen at once.
    if (auto* text = dynamic_cast<TextNode*>(&place)) text->setString("");
    if (auto* text = dynamic_cast<OrvantaRichLabel*>(&place)) text->setString("");
}

template <class T>
T* addTo(Node& place, T* node, const std::string& name) {
    clearText(place);
    // Without this, a place with a global order of its own could be drawn in front of what it
    // holds.
    node->setGlobalZOrder(place.getGlobalZOrder());
    place.addChild(node, 0, name);
    return node;
}

template <class T>
T* addLabelTo(Node& place, T* label, const LabelLook& look) {
    label->setAnchorPoint(look.anchor);
    label->setPosition(look.position);
    return addTo(place, label, "label");
}

}  // namespace

Label* labelIn(Node& place, const LabelLook& look) {
    // The look counts only when a label is created. A second call with another look returns the
    // first label unchanged.
    if (auto* label = findLabelIn<Label>(place)) return label;
    Label* label = TTFLabelHelper::create("", look.fontSize, look.align, static_cast<int>(look.maxWidth));
    label->setTextColor(look.color);
    label->enableOutline(Color4B(0, 0, 0), look.outline);
    if (look.fitWidth > 0) label->setFitArea({look.fitWidth, look.fitWidth});
    return addLabelTo(place, label, look);
}

OrvantaRichLabel* richLabelIn(Node& place, const LabelLook& look) {
    // In the look, 0 means that lines never break, but the rich label is given a width in any
    // case. So 300 stays 300, and 0 becomes a width that hardly any line reaches.
    constexpr float kUnlimited = 99999;
    if (auto* label = findLabelIn<OrvantaRichLabel>(place)) return label;
    OrvantaRichLabel* label =
        TTFLabelHelper::createRichLabel("", look.fontSize, look.maxWidth > 0 ? look.maxWidth : kUnlimited);
    label->setDefaultFontColor(look.color.rgb());
    label->setDefaultOutLineSize(look.outline);
    label->setAlignmentH(look.align);
    return addLabelTo(place, label, look);
}

Label* labelIn(Node* root, const std::string& place, const LabelLook& look) {
    return labelIn(*ChildBinder(root).g<Node*>(place), look);
}

OrvantaRichLabel* richLabelIn(Node* root, const std::string& place, const LabelLook& look) {
    return richLabelIn(*ChildBinder(root).g<Node*>(place), look);
}

Sprite* pictureIn(Node& place, float scale, const Vec2& position) {
    // A picture that is already there keeps its own scale and position.
    if (auto* picture = findIn<Sprite>(place, "icon")) return picture;
    Sprite* picture = Sprite::create();
    picture->setScale(scale);
    picture->setPosition(position);
    return addTo(place, picture, "icon");
}

Sprite* pictureIn(Node* root, const std::string& place, float scale) {
    return pictureIn(*ChildBinder(root).g<Node*>(place), scale);
}

PriceTag* priceIn(Node* root, const std::string& place, const std::string& coinFile, float fontSize) {
    Node* node = ChildBinder(root).g<Node*>(place);
    // The coin file and font size have no effect on a price that is already there.
    if (auto* price = findIn<PriceTag>(*node, "price")) return price;
    return addTo(*node, PriceTag::create(coinFile, fontSize), "price");
}

ChildBinding bindIn(const std::string& place, Label*& member, const LabelLook& look) {
    // The place and the look are copied, but the member is held by reference, so its owner must
    // still exist when the binding runs.
    return [=, &member](const ChildBinder& children) { member = labelIn(children.getRoot(), place, look); };
}

ChildBinding bindIn(const std::string& place, OrvantaRichLabel*& member, const LabelLook& look) {
    return
        [=, &member](const ChildBinder& children) { member = richLabelIn(children.getRoot(), place, look); };
}

ChildBinding showTextIn(const std::string& place, std::string text, const LabelLook& look) {
    return [=, text = std::move(text)](const ChildBinder& children) {
        // Uses `optional` and not `g`, so a missing place is not reported and no label is created
        // for it.
        if (auto* node = children.optional<Node*>(place)) labelIn(*node, look)->setString(text);
    };
}

ChildBinding showRichTextIn(const std::string& place, std::string text, const LabelLook& look) {
    return [=, text = std::move(text)](const ChildBinder& children) {
        if (auto* node = children.optional<Node*>(place)) richLabelIn(*node, look)->setString(text);
    };
}

}  // namespace Orvanta
