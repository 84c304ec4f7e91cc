/*
 * Makes labels with preset looks: plain and rich text with an outline, and digits from a bitmap
 * font.
 */
#include "core/labels/OutlinedLabels.h"

#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"

namespace Orvanta {

Label* createOutlinedLabel(const std::string& text, float fontSize, int outline) {
    Label* label = TTFLabelHelper::create(text, fontSize, TextAlign::center, 0);
    label->enableOutline(Color4B(0, 0, 0), outline);
    return label;
}

OrvantaRichLabel* createOutlinedRichLabel(const std::string& text, float fontSize, float width) {
    // Created empty because the outline size acts only when a text is laid out; the text set last
    // is then built with it.
    OrvantaRichLabel* label = TTFLabelHelper::createRichLabel("", fontSize, width);
    label->setDefaultOutLineSize(2);
    label->setAnchorPoint({0.5f, 0.5f});
    label->setString(text);
    return label;
}

Label* createNumberLabel(const std::string& text, float scale, const Vec2& anchor) {
    Label* label = Label::createWithBMFont("fonts/number.fnt", text);
    label->setScale(scale);
    label->setAnchorPoint(anchor);
    return label;
}

}  // namespace Orvanta
