#pragma once

#include <string>

#include "core/text/inTwoLines.h"

namespace Orvanta {

// Gives the text two lines when a single one, at this scale, would be too small to be read.
template <class AnyLabel>
void breakUnreadable(AnyLabel& label, const std::string& text, float scale) {
    constexpr float kLeastLineHeight = 15;
    if (scale < 1 && label.getContentSize().height * scale < kLeastLineHeight)
        label.setString(inTwoLines(text));
}

}  // namespace Orvanta
