#include "engine/io/parseXml.h"

#include <algorithm>
#include <cctype>
#include <string_view>

namespace engine {
namespace {

constexpr int kDeepest = 500;

// To the parser, every sign beyond ASCII is a letter.
bool isElement(std::string_view rest) {
    const unsigned char first = rest.size() > 1 ? rest[1] : '\0';
    return std::isalpha(first) || first == '_' || first >= 127;
}

// Of the tag that begins here. As in the parser, only an element's quoted values may hold any sign.
std::size_t findTagEnd(std::string_view text, std::size_t at) {
    if (!isElement(text.substr(at))) return text.find('>', at);
    for (char quote = 0; at < text.size(); ++at) {
        const char sign = text[at];
        if (quote)
            quote = sign == quote ? '\0' : quote;
        else if (sign == '"' || sign == '\'')
            quote = sign;
        else if (sign == '>')
            return at;
    }
    return std::string_view::npos;
}

bool isNestedTooDeep(std::string_view text) {
    int depth = 0;
    for (std::size_t at = text.find('<'); at != std::string_view::npos; at = text.find('<', at)) {
        const std::string_view rest = text.substr(at);
        if (rest.starts_with("<!--")) {
            at = text.find("-->", at + 4);
        } else if (rest.starts_with("<![CDATA[")) {
            at = text.find("]]>", at);
        } else {
            const std::size_t end = findTagEnd(text, at);
            if (end == std::string_view::npos) return depth + std::ranges::count(rest, '<') > kDeepest;
            if (rest.starts_with("</"))
                depth = std::max(depth - 1, 0);
            else if (isElement(rest) && text[end - 1] != '/')
                ++depth;
            if (depth > kDeepest) return true;
            at = end;
        }
    }
    return false;
}

}  // namespace

void parseXml(TiXmlDocument& document, const std::string& text, TiXmlEncoding encoding) {
    if (!isNestedTooDeep(text)) document.Parse(text.c_str(), nullptr, encoding);
}

}  // namespace engine
