#include "record/json/Json.h"

#include <rapidjson/document.h>

namespace Orvanta {

namespace {

constexpr int kDeepestNesting = 100;

bool isNestedTooDeep(const std::string& text) {
    int depth = 0;
    bool isInText = false;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const char character = text[i];
        if (character == '"') {
            isInText = !isInText;
        } else if (isInText) {
            if (character == '\\') ++i;
        } else if (character == '{' || character == '[') {
            if (++depth > kDeepestNesting) return true;
        } else if (character == '}' || character == ']') {
            --depth;
        }
    }
    return false;
}

}  // namespace

bool parseJson(const std::string& text, JsonDocument& document) {
    return !isNestedTooDeep(text) && !document.Parse(text.data(), text.size()).HasParseError();
}

}  // namespace Orvanta
