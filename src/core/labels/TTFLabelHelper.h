#pragma once

#include <string>

#include "engine/text/Label.h"

namespace Orvanta {

class OrvantaRichLabel;

// Makes the game's labels, all in one font, and fits texts to a width.
class TTFLabelHelper {
public:
    // 0 = no wrapping. Whatever font the caller names, it is the game's.
    static Label* create(const std::string& text, float fontSize, TextAlign align, int maxLineWidth,
                         const std::string& fontName = getFontname());
    static OrvantaRichLabel* createRichLabel(const std::string& text, float fontSize, float maxWidth);
    static const std::string& getFontname();

    // Sets the text; one wider than this is scaled down to it.
    static void setShrinkString(Label* label, const std::string& text, float width);
    static void setShrinkString(OrvantaRichLabel* label, const std::string& text, float width);

    // Puts an empty label into the place of a layout's text; a label is returned as it is.
    static Label* convertTextToLabelInCSB(Node* node, int maxLineWidth);
    static void setFontSizeOfLabel(Label* label, int size);
};

}  // namespace Orvanta
