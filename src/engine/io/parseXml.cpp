#include "engine/io/parseXml.h"

#include <algorithm>
#include <string_view>

namespace engine {
namespace {

constexpr int kDeepest = 500;

// Of the tag that begins here; a quoted value may hold any sign.
std::size_t findTagEnd(std::string_view text, std::size_t at) {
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
            at = text.find("-->", at);
        } else if (rest.starts_with("<![CDATA[")) {
            at = text.find("]]>", at);
        } else {
            const std::size_t end = findTagEnd(text, at);
            if (end == std::string_view::npos) return false;
            if (rest.starts_with("</"))
                depth = std::max(depth - 1, 0);
            else if (!rest.starts_with("<?") && !rest.starts_with("<!") && text[end - 1] != '/')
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
