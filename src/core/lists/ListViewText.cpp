/*
 * Builds a widget that is exactly as large as its text plus the padding. The label is set up and
 * filled first, because its measured size decides both its own place and the size of the row.
 * There is no padding on the right.
 */
#include "core/lists/ListViewText.h"

#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"

namespace Orvanta {

ListViewText* ListViewText::create(const std::string& text, int fontSize, const Color3B& fontColor,
                                   int outlineSize, const Color4B& outlineColor, int padTop, int padBottom,
                                   float maxWidth, int padLeft) {
    return createObject<ListViewText>(text, fontSize, fontColor, outlineSize, outlineColor, padTop, padBottom,
                                      maxWidth, padLeft);
}

bool ListViewText::init(const std::string& text, int fontSize, const Color3B& fontColor, int outlineSize,
                        const Color4B& outlineColor, int padTop, int padBottom, float maxWidth, int padLeft) {
    if (!Widget::init()) return false;
    OrvantaRichLabel* label = TTFLabelHelper::createRichLabel("", static_cast<float>(fontSize), maxWidth);
    label->setAlignmentH(TextAlign::center);
    label->setDefaultFontColor(fontColor);
    label->setDefaultOutLineColor(outlineColor);
    label->setDefaultOutLineSize(outlineSize);
    // The text goes in after the default color and outline, and before the size is read below.
    label->setString(text);
    addChild(label);

    const Size size = label->getContentSize();
    const auto left = static_cast<float>(padLeft);
    const auto bottom = static_cast<float>(padBottom);
    // A text of 200 by 40 with 10 left, 5 above and 15 below has its middle at (110, 35), in a row
    // of 210 by 60.
    label->setPosition(left + size.width / 2, bottom + size.height / 2);
    setContentSize(Size(left + size.width, static_cast<float>(padTop) + size.height + bottom));
    return true;
}

}  // namespace Orvanta
