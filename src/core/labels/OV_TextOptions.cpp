/*
 * Reads the look of a text from a layout element. OV_TextOptions::read first copies the element's
 * own font size, alignments and area; readDescription then parses the custom text as XML
 * attributes and lets each known one overwrite its field through kAttributes. What neither sets
 * keeps the default of the struct.
 */
#include "core/labels/OV_TextOptions.h"

#include <tinyxml.h>

#include "core/labels/RichTextMarkup.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Numbers.h"
#include "engine/io/parseXml.h"
#include "engine/layout/LayoutOptions.h"

namespace Orvanta {
namespace {

using Value = const std::string&;

float toNumber(Value value) {
    return static_cast<float>(readNumber(value));
}

Color4B toColor(Value value) {
    // Four parts, as in "255#255#0#128", carry an alpha value; any other count is read as a plain
    // colour.
    const bool hasAlpha = splitToIntVector(value, "#").size() == 4;
    return hasAlpha ? fomatColor4BStr(value) : Color4B(fomatColorStr(value));
}

// An unknown word changes nothing.
void readAlign(Value value, const char* start, const char* end, TextAlign& align) {
    if (value == start) align = TextAlign::start;
    if (value == "center") align = TextAlign::center;
    if (value == end) align = TextAlign::end;
}

void readArea(Value value, Size& area) {
    const std::size_t comma = value.find(',');
    // "200,60" gives 200 by 60: the width is the number at the start of the whole value, the
    // height the one after the comma. Without a comma the area stays as it was.
    if (comma != std::string::npos) area = Size(toNumber(value), toNumber(value.substr(comma + 1)));
}

using Options = OV_TextOptions;
// Attribute name to the function that stores its value. A new attribute needs only an entry here;
// the functions capture nothing, so they fit plain function pointers.
const std::map<std::string, void (*)(Options&, Value)> kAttributes = {
    {"text", [](Options& o, Value v) { o.text = v; }},
    {"font_size", [](Options& o, Value v) { o.fontSize = toNumber(v); }},
    {"font_color", [](Options& o, Value v) { o.fontColor = toColor(v); }},
    {"outline_size", [](Options& o, Value v) { o.outlineSize = toNumber(v); }},
    {"outline_color", [](Options& o, Value v) { o.outlineColor = toColor(v); }},
    {"max_width", [](Options& o, Value v) { o.maxWidth = toNumber(v); }},
    {"area_size", [](Options& o, Value v) { readArea(v, o.areaSize); }},
    {"ha", [](Options& o, Value v) { readAlign(v, "left", "right", o.horizontalAlign); }},
    {"va", [](Options& o, Value v) { readAlign(v, "top", "bottom", o.verticalAlign); }},
    {"ak", [](Options& o, Value v) { o.additionalKerning = toNumber(v); }},
    {"line_space", [](Options& o, Value v) { o.lineSpacing = toNumber(v); }},
    {"lh", [](Options& o, Value v) { o.lineHeight = std::atoi(v.c_str()); }},
};

TextAlign toAlign(int value) {
    // Keeps a number from the layout within the three alignments, so 7 becomes 2.
    return static_cast<TextAlign>(std::clamp(value, 0, 2));
}

}  // namespace

OV_TextOptions OV_TextOptions::read(const LayoutOptions& element) {
    OV_TextOptions options;
    options.fontSize = element.getFontSize();
    options.horizontalAlign = toAlign(element.getHorizontalAlignment());
    options.verticalAlign = toAlign(element.getVerticalAlignment());
    options.areaSize = element.getArea();
    // Has to come last, so that the designer's attributes win over the element's values.
    options.readDescription(element.getCustom());
    return options;
}

void OV_TextOptions::readDescription(const std::string& attributes) {
    TiXmlDocument document;
    // The custom text is a bare list of attributes, so it is wrapped in an element to become XML
    // that the parser accepts.
    parseXml(document, "<a " + attributes + " />");
    // One syntax error drops the whole description, not just the attribute at fault.
    const TiXmlElement* description = document.Error() ? nullptr : document.FirstChildElement();
    if (!description) return;
    for (auto* attribute = description->FirstAttribute(); attribute; attribute = attribute->Next()) {
        const auto known = kAttributes.find(attribute->Name());
        // Unknown names are passed over.
        if (known != kAttributes.end()) known->second(*this, attribute->ValueStr());
    }
}

}  // namespace Orvanta
