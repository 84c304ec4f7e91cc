#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/base/Color.h"

namespace Orvanta {

// A tag of the rich text markup with the text behind it: "[fontColor=255#0#0 fontSize=30]text".
struct RichTextSegment {
    std::map<std::string, std::string> attributes;
    std::string text;

    // Null when absent.
    const std::string* find(const std::string& attribute) const;
    // Empty when absent.
    std::string get(const std::string& attribute) const;
};

// Empty when the text opens no tag. Closing tags, and the text behind them, are dropped.
std::vector<RichTextSegment> parseRichText(const std::string& text);

// Shows a text as it stands, whatever brackets players write.
std::string withoutMarkup(std::string text);

// "255#0#0", and with alpha "255#0#0#128"; any other count of numbers is white.
Color3B fomatColorStr(const std::string& text);
Color4B fomatColor4BStr(const std::string& text);
// "[fontColor=255#0#0]".
std::string fontColorTag(const Color3B& color);

}  // namespace Orvanta
