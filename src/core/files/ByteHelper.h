#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace Orvanta {

// Masks files against a casual look: runs of equal bytes as pairs of value and count, all shifted by the
// first byte.
class ByteHelper {
public:
    static std::size_t computeConfuseDataSize(std::string_view plain);
    static std::string confuseData(std::string_view plain);
    static std::size_t computeUnConfuseDataSize(std::string_view masked);
    static std::string unConfuseData(std::string_view masked);
};

}  // namespace Orvanta
