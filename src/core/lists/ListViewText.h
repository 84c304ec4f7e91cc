#pragma once

#include <string>

#include "engine/ui/Widget.h"

namespace Orvanta {

// A rich text as a row of a list, with room around it.
class ListViewText : public Widget {
public:
    static ListViewText* create(const std::string& text, int fontSize, const Color3B& fontColor,
                                int outlineSize, const Color4B& outlineColor, int padTop, int padBottom,
                                float maxWidth, int padLeft);
    using Widget::init;
    bool init(const std::string& text, int fontSize, const Color3B& fontColor, int outlineSize,
              const Color4B& outlineColor, int padTop, int padBottom, float maxWidth, int padLeft);
};

}  // namespace Orvanta
