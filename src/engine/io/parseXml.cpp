/*
 * Parses XML text with TinyXML, but first walks through it once to measure how deeply its elements
 * nest. The walk, `isNestedTooDeep`, jumps from one "<" to the next and counts opening and closing
 * tags, with the skip functions passing over texts, comments and quoted values. Only when it finds
 * the depth within the limit does the real parser run.
 */
#include "engine/io/parseXml.h"

#include <algorithm>
#include <cctype>
#include <cstring>

#include "engine/base/Missing.h"

namespace engine {
namespace {

constexpr int kDeepest = 500;
// The most bytes of one UTF-8 sign; it sizes both the buffer for `GetChar` and the padding behind
// the text.
constexpr int kLongestSign = 4;

// Opens up a protected function of the parser, so that the walk reads signs and entities just as
// the parser does.
struct Parser : TiXmlBase {
    using TiXmlBase::GetChar;
};

// A broken sign or entity takes the next signs with it, be they quotes or brackets.
const char* skipTo(const char* at, char end, TiXmlEncoding encoding) {
    char sign[kLongestSign];
    int length = 0;
    while (at && *at && *at != end)
        at = isascii(*at) && *at != '&' ? at + 1 : Parser::GetChar(at, sign, &length, encoding);
    // Null becomes an empty text, so that callers can look at the result without a test.
    return at ? at : "";
}

// Without the end mark, the rest of the text is passed over.
const char* skipPast(const char* at, const char* end) {
    const char* found = std::strstr(at, end);
    return found ? found + std::strlen(end) : "";
}

// Every byte beyond ASCII is a letter.
bool isElement(const char* at) {
    const auto first = static_cast<unsigned char>(at[1]);
    return std::isalpha(first) || first == '_' || first >= 127;
}

// A ">" within quotes doesn't end the tag, as in <a b="x>y">. Stops on the ">" itself or at the
// end of the text.
const char* findElementsTagEnd(const char* at, TiXmlEncoding encoding) {
    for (; *at && *at != '>'; ++at) {
        if (*at == '"' || *at == '\'') at = skipTo(at + 1, *at, encoding);
        if (!*at) break;
    }
    return at;
}

TiXmlEncoding encodingOf(const TiXmlDeclaration& declaration) {
    const std::string name = declaration.Encoding();
    const bool isUtf8 = name.empty() || strncasecmp(name.c_str(), "UTF-8", 5) == 0 ||
                        strncasecmp(name.c_str(), "UTF8", 4) == 0;
    return isUtf8 ? TIXML_ENCODING_UTF8 : TIXML_ENCODING_LEGACY;
}

// Takes the parser's own steps: in a damaged text, too, it must see each element that the parser sees.
bool isNestedTooDeep(const char* at, TiXmlEncoding encoding) {
    if (encoding == TIXML_ENCODING_UNKNOWN && std::strncmp(at, "\xEF\xBB\xBF", 3) == 0)
        encoding = TIXML_ENCODING_UTF8;
    int depth = 0;
    while (*(at = skipTo(at, '<', encoding))) {
        if (strncasecmp(at, "<?xml", 5) == 0) {
            TiXmlDeclaration declaration;
            at = declaration.Parse(at, nullptr, encoding);
            if (!at) return false;
            if (encoding == TIXML_ENCODING_UNKNOWN && depth == 0) encoding = encodingOf(declaration);
        } else if (std::strncmp(at, "<!--", 4) == 0) {
            at = skipPast(at + 4, "-->");
        } else if (std::strncmp(at, "<![CDATA[", 9) == 0) {
            at = skipPast(at + 9, "]]>");
        } else if (isElement(at)) {
            at = findElementsTagEnd(at, encoding);
            if (!*at) return false;
            // `at` is on the ">", so the sign before it tells a self-closing tag, which adds no
            // level: <a><b/></a> reaches depth 1. The 501st open level is one too many.
            if (at[-1] != '/' && ++depth > kDeepest) return true;
        } else {
            // A closing tag with no opening one leaves the depth at 0, so that it can't hide later
            // levels.
            if (at[1] == '/') depth = std::max(depth - 1, 0);
            at = skipPast(at, ">");
        }
    }
    return false;
}

// Empty when there is none.
std::string describeFault(const TiXmlDocument& document, bool isTooDeep) {
    if (isTooDeep) return ": nested too deep";
    if (document.ErrorId() == TiXmlBase::TIXML_ERROR_DOCUMENT_EMPTY) return ": missing or empty";
    return document.Error() ? ":" + std::to_string(document.ErrorRow()) + ": " + document.ErrorDesc() : "";
}

}  // namespace

void parseXml(TiXmlDocument& document, const std::string& text, TiXmlEncoding encoding) {
    // A broken sign at the end would lead the parser out of the text.
    const std::string padded = text + std::string(kLongestSign, '\0');
    const bool isTooDeep = isNestedTooDeep(padded.c_str(), encoding);
    if (!isTooDeep) document.Parse(padded.c_str(), nullptr, encoding);
    // A document without a name is not reported; its caller can still ask it for the error.
    const std::string fault = document.ValueStr().empty() ? "" : describeFault(document, isTooDeep);
    if (!fault.empty()) reportBroken(document.ValueStr() + fault);
}

}  // namespace engine
