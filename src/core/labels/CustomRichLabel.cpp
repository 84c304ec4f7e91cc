/*
 * Builds a rich label from layout options. It starts with an empty text, gets its look from the
 * setters and receives the localised text last, because setString creates the pieces with the look
 * that is set at that moment.
 */
#include "core/labels/CustomRichLabel.h"

#include "config/LocaleManager.h"
#include "core/labels/OV_TextOptions.h"
#include "core/labels/TTFLabelHelper.h"

namespace Orvanta {

OrvantaRichLabel* CustomRichLabel::createNode(const OV_TextOptions& options) {
    constexpr float kUnlimited = 999999;
    // Without a width the line gets one that no usual text reaches, so only line breaks end it.
    const float maxWidth = options.maxWidth > 0 ? options.maxWidth : kUnlimited;
    OrvantaRichLabel* label = TTFLabelHelper::createRichLabel("", options.fontSize, maxWidth);
    label->setDefaultFontColor(options.fontColor.rgb());
    if (options.hasOutline()) {
        label->setDefaultOutLineColor(options.outlineColor);
        label->setDefaultOutLineSize(static_cast<int>(options.outlineSize));
    }
    label->setAreaSize(options.hasArea() ? Vec2(options.areaSize.width, options.areaSize.height)
                                         : Vec2(9999, 9999));
    label->setAlignmentH(options.horizontalAlign);
    label->setAlignmentV(options.verticalAlign);
    label->setAdditionalKerning(options.additionalKerning);
    // This is also a cap: in a text with markup, pieces taller than the line are scaled down to
    // it.
    if (options.hasLineHeight()) label->setMaxHeightOfLine(static_cast<float>(options.lineHeight));
    label->setString(localized(options.text));
    return label;
}

}  // namespace Orvanta
