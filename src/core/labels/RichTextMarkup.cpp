/*
 * Reads rich text markup and writes it. The parser cuts a text at its opening brackets; a piece
 * whose tag is not a closing one becomes a segment, with the tag's attributes in a map and the
 * text up to the next bracket. Escaping goes the other way and writes a plain text so that the
 * parser gives back its brackets as letters. The colour functions convert the numbers, parted by
 * #, that attributes hold.
 */
#include "core/labels/RichTextMarkup.h"

#include "core/text/TextHelpers.h"

namespace Orvanta {
namespace {

// The plain look, for a text whose first letter is a closing bracket indeed.
constexpr char kVerbatimTag[] = "verbatim";

// "key=value"; with more than one "=" each of them gives a pair whose value is all that follows it.
void addAttributes(const std::string& item, std::map<std::string, std::string>& attributes) {
    std::size_t start = 0;
    // The first value of a key stays: a=1 a=2 leaves 1. An item without an equals sign adds
    // nothing.
    for (std::size_t equals; (equals = item.find('=', start)) != std::string::npos; start = equals + 1)
        attributes.emplace(item.substr(start, equals - start), item.substr(equals + 1));
}

RichTextSegment makeSegment(const std::string& tag, std::string body) {
    // Else there would be no way to write a bracket.
    if (body.starts_with(']') && tag != kVerbatimTag) body[0] = '[';
    RichTextSegment segment;
    for (const std::string& item : splitToStringVector(tag, " ")) addAttributes(item, segment.attributes);
    segment.text = std::move(body);
    return segment;
}

}  // namespace

const std::string* RichTextSegment::find(const std::string& attribute) const {
    const auto found = attributes.find(attribute);
    return found == attributes.end() ? nullptr : &found->second;
}

std::string RichTextSegment::get(const std::string& attribute) const {
    const std::string* value = find(attribute);
    return value ? *value : "";
}

std::vector<RichTextSegment> parseRichText(const std::string& text) {
    std::vector<RichTextSegment> segments;
    std::size_t open = text.find('[');
    while (open != std::string::npos) {
        const std::size_t close = text.find(']', open);
        // A bracket that is never closed ends the parse, and the text from it on is in no segment.
        if (close == std::string::npos) break;
        const std::size_t next = text.find('[', close);
        if (text[open + 1] != '/') {
            // Behind the last tag next is npos; the length is then far too large, and substr takes
            // all the rest.
            segments.push_back(makeSegment(text.substr(open + 1, close - open - 1),
                                           text.substr(close + 1, next - close - 1)));
        }
        open = next;
    }
    return segments;
}

std::string withoutMarkup(std::string text) {
    if (text.find('[') == std::string::npos) return text;
    // Chosen before the text is moved away below. An a[b becomes []a[]]b, which parses into a and
    // ]b, and the latter is turned into [b.
    const std::string tag = text.starts_with(']') ? kVerbatimTag : "";
    return "[" + tag + "]" + replaceAllStr(std::move(text), "[", "[]]");
}

Color3B fomatColorStr(const std::string& text) {
    const std::vector<int> parts = splitToIntVector(text, "#");
    return parts.size() == 3 ? Color3B(parts[0], parts[1], parts[2]) : Color3B();
}

Color4B fomatColor4BStr(const std::string& text) {
    const std::vector<int> parts = splitToIntVector(text, "#");
    return parts.size() == 4 ? Color4B(parts[0], parts[1], parts[2], parts[3]) : Color4B();
}

std::string fontColorTag(const Color3B& color) {
    return createStringFromFormat("[fontColor=%d#%d#%d]", color.r, color.g, color.b);
}

}  // namespace Orvanta
