#pragma once

#include <string>

namespace engine {
class TextNode;
}  // namespace engine

namespace Orvanta {

struct PropSlotData;

// How the refining windows draw a property of a slot: 0 attack, 1 defence, 2 life, 3 skill.

Color4B getPropLabelColorByPerVal(float share);
// Its amount and its percent, in the colour of the share.
void showPropText(TextNode* label, int property, int maximum, float share);
// On a node with "iconSpr", "propLabel" and "loadingBar".
void setPropNodeUI(Node* row, int property, int maximum, float share);
void setPropNodeUI(Node* row, int property, const PropSlotData& slot);
// All four, on the children "propNode1" to "propNode4".
void showPropRows(Node* root, const PropSlotData& slot);

}  // namespace Orvanta
