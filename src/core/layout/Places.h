#pragma once

#include <string>

#include "core/layout/ChildBinder.h"
#include "engine/text/Label.h"

namespace engine {
class Sprite;
}

namespace Orvanta {

class OrvantaRichLabel;
class PriceTag;

// A layout names a place, and the code shows something there: with the place itself when that is a label,
// with what the layout has in it, or with a node of its own.

// How a label looks that the code makes. One of the layout keeps its look.
struct LabelLook {
    float fontSize = 24;
    Color4B color = {};
    int outline = 2;  // black; 0 = none
    Vec2 anchor = {0.5f, 0.5f};
    Vec2 position = {};
    float maxWidth = 0;  // at which lines break; 0 = never
    float fitWidth = 0;  // a wider text shrinks; 0 = none
    TextAlign align = TextAlign::center;
};

// The child "label", or the first one of its class.
Label* labelIn(Node& place, const LabelLook& look = {});
Label* labelIn(Node* root, const std::string& place, const LabelLook& look = {});
OrvantaRichLabel* richLabelIn(Node& place, const LabelLook& look = {});
OrvantaRichLabel* richLabelIn(Node* root, const std::string& place, const LabelLook& look = {});
// The child "icon".
Sprite* pictureIn(Node& place, float scale = 1, const Vec2& position = {});
Sprite* pictureIn(Node* root, const std::string& place, float scale = 1);
// A label in whose place a price stands is empty from then on.
PriceTag* priceIn(Node* root, const std::string& place, const std::string& coinFile, float fontSize);

// For the children that a class wants.
ChildBinding bindIn(const std::string& place, Label*& member, const LabelLook& look = {});
ChildBinding bindIn(const std::string& place, OrvantaRichLabel*& member, const LabelLook& look = {});
// Nothing where the layout has no such place: it may show the text itself.
ChildBinding showTextIn(const std::string& place, std::string text, const LabelLook& look = {});
ChildBinding showRichTextIn(const std::string& place, std::string text, const LabelLook& look = {});

}  // namespace Orvanta
