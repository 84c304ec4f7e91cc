#pragma once

#include <string>

#include "engine/base/Color.h"
#include "engine/base/Geometry.h"
#include "engine/text/TextAlign.h"

namespace engine {
class LayoutOptions;
}

namespace Orvanta {

// How a text of a layout file looks. The designer writes it into the element's custom text as XML attributes:
// text="id_ok" font_color="255#255#0" outline_size="3".
struct OV_TextOptions {
    TextAlign horizontalAlign = TextAlign::center;
    TextAlign verticalAlign = TextAlign::center;
    float fontSize = 18;
    float outlineSize = 2;
    Color4B outlineColor{0, 0, 0};
    Color4B fontColor;
    Size areaSize;
    float maxWidth = 0;
    std::string text;  // the key of a localised one
    float lineSpacing = 10;
    float additionalKerning = 0;
    int lineHeight = 0;

    // The element's own size and alignments hold where its custom text names none.
    static OV_TextOptions read(const LayoutOptions& element);

    bool hasOutline() const { return outlineSize > 0.00001f; }
    bool hasArea() const { return areaSize.width >= 10 && areaSize.height >= 10; }
    bool hasLineHeight() const { return lineHeight >= 6; }

private:
    void readDescription(const std::string& attributes);
};

}  // namespace Orvanta
