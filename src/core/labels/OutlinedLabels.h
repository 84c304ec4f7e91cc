#pragma once

#include <string>

#include "engine/text/Label.h"

namespace Orvanta {

class OrvantaRichLabel;

// Centred, with a black outline. A width of 0 breaks no line.
Label* createOutlinedLabel(const std::string& text, float fontSize, int outline = 2);
OrvantaRichLabel* createOutlinedRichLabel(const std::string& text, float fontSize, float width);
// In the battle's big digits.
Label* createNumberLabel(const std::string& text, float scale, const Vec2& anchor);
// An outlined label as a child of the named place in a layout. Never null: without that place it is a hidden
// child of the root.
Label* addOutlinedLabel(Node* root, const std::string& place, const std::string& text, float fontSize);

}  // namespace Orvanta
