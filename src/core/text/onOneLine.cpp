/*
 * Turns control bytes into spaces, then cuts at the offset that UTF8Split gives.
 */
#include "core/text/onOneLine.h"

#include "core/text/TextHelpers.h"

namespace Orvanta {

std::string onOneLine(std::string text, int bytes) {
    // Unsigned, because the bytes of longer UTF-8 letters are negative where char is signed and
    // would turn into spaces too.
    std::ranges::replace_if(
        text, [](unsigned char letter) { return letter < ' '; }, ' ');
    return text.substr(0, UTF8Split(bytes, text));
}

}  // namespace Orvanta
