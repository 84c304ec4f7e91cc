/*
 * Walks the bytes of a UTF-8 text once and breaks it at the fitting place nearest its middle.
 */
#include "core/text/inTwoLines.h"

#include <cstdlib>

namespace Orvanta {
namespace {

// The first byte of a longer UTF-8 letter starts with the bits 11, its later bytes with 10. The
// mask keeps just the first, so no letter is cut in two.
bool beginsWideLetter(char byte) {
    return (static_cast<unsigned char>(byte) & 0xC0) == 0xC0;
}

bool isOfWideLetter(char byte) {
    return (byte & 0x80) != 0;
}

}  // namespace

std::string inTwoLines(const std::string& text) {
    if (text.find_first_of("[\n") != std::string::npos) return text;
    const auto middle = static_cast<std::ptrdiff_t>(text.size() / 2);
    // 0 means that no place is found yet. On a tie the earlier place stays.
    std::ptrdiff_t best = 0;
    for (std::ptrdiff_t at = 1; at < std::ssize(text); ++at) {
        const bool isBreakable =
            text[at] == ' ' || (beginsWideLetter(text[at]) && isOfWideLetter(text[at - 1]));
        if (isBreakable && std::abs(at - middle) < std::abs(best - middle)) best = at;
    }
    if (best == 0) return text;
    return text.substr(0, best) + "\n" + text.substr(best + (text[best] == ' ' ? 1 : 0));
}

}  // namespace Orvanta
