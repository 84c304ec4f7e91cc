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

}  // namespace Orvanta
