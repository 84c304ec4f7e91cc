/*
 * Creates an empty MultiLabels from a layout's text options. Only colour, width and kerning come
 * from the options; font size and spacing are fixed here.
 */
#include "core/labels/CustomMultiLabels.h"

#include "core/labels/OV_TextOptions.h"

namespace Orvanta {

MultiLabels* CustomMultiLabels::createNode(const OV_TextOptions& options) {
    constexpr int kFontSize = 25;
    constexpr int kLineSpacing = 10;
    // A negative width becomes 0, which means no wrapping.
    const int maxWidth = std::max(static_cast<int>(options.maxWidth), 0);
    MultiLabels* labels = MultiLabels::create(kFontSize, options.fontColor.rgb(), maxWidth, kLineSpacing);
    labels->setAdditionalKerning(options.additionalKerning);
    return labels;
}

}  // namespace Orvanta
