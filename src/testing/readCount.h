#pragma once

#include <charconv>
#include <string_view>

namespace Orvanta {

// 0 for all but a positive whole number.
inline int readCount(std::string_view text) {
    int count = 0;
    const char* end = text.data() + text.size();
    const auto [rest, error] = std::from_chars(text.data(), end, count);
    return error == std::errc() && rest == end ? std::max(count, 0) : 0;
}

}  // namespace Orvanta
