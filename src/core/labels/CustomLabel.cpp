/*
 * Turns the options of a layout text into one label. The text is a key that gets localised first;
 * outline, fit area and line height are set only when the options hold usable values.
 */
#include "core/labels/CustomLabel.h"

#include "config/LocaleManager.h"
#include "core/labels/OV_TextOptions.h"
#include "core/labels/TTFLabelHelper.h"

namespace Orvanta {

Label* CustomLabel::createNode(const OV_TextOptions& options) {
    Label* label = TTFLabelHelper::create(localized(options.text), options.fontSize, options.horizontalAlign,
                                          static_cast<int>(options.maxWidth));
    label->setVerticalAlignment(options.verticalAlign);
    label->setTextColor(options.fontColor);
    // Lets a text without spaces, such as Chinese, wrap as well.
    label->setLineBreakWithoutSpace(true);
    label->setAdditionalKerning(options.additionalKerning);
    if (options.hasOutline())
        label->enableOutline(options.outlineColor, static_cast<int>(options.outlineSize));
    if (options.hasArea()) label->setFitArea(options.areaSize);
    if (options.hasLineHeight()) {
        label->setLineHeight(static_cast<float>(options.lineHeight));
    } else if (options.maxWidth < 5) {
        // Without a wrap width the line height follows the font: size 20 gives 30.
        label->setLineHeight(1.5f * options.fontSize);
    }
    return label;
}

}  // namespace Orvanta
