#pragma once

#include <cstddef>

namespace Orvanta {

// An index below `count`, which must not be 0. Shuffles, names and other display choices draw it from the C
// library's sequence, which they share.
std::size_t randomIndex(std::size_t count);
// In [0, 1], from the same sequence.
float randomShare();

}  // namespace Orvanta
