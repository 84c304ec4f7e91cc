#include "core/files/ByteHelper.h"

#include <cstdlib>

namespace Orvanta {
namespace {

// Calls `take` with the value and length of each run of equal bytes.
template <class Take>
void eachRun(std::string_view plain, Take take) {
    constexpr std::size_t kLongestRun = 200;
    while (!plain.empty()) {
        const std::size_t end = std::min(plain.find_first_not_of(plain.front()), plain.size());
        const std::size_t length = std::min(end, kLongestRun);
        take(plain.front(), length);
        plain.remove_prefix(length);
    }
}

// Calls `take` with the value and length of each stored pair; a value without its count is ignored.
template <class Take>
void eachPair(std::string_view masked, Take take) {
    for (std::size_t i = 1; i + 1 < masked.size(); i += 2) {
        take(static_cast<char>(masked[i] - masked[0]), static_cast<unsigned char>(masked[i + 1] - masked[0]));
    }
}

}  // namespace

std::size_t ByteHelper::computeConfuseDataSize(std::string_view plain) {
    std::size_t size = 1;
    eachRun(plain, [&](char, std::size_t) { size += 2; });
    return size;
}

std::string ByteHelper::confuseData(std::string_view plain) {
    const char base = static_cast<char>(lrand48());
    std::string masked(1, base);
    masked.reserve(computeConfuseDataSize(plain));
    eachRun(plain, [&](char value, std::size_t length) {
        masked += static_cast<char>(value + base);
        masked += static_cast<char>(length + base);
    });
    return masked;
}

std::size_t ByteHelper::computeUnConfuseDataSize(std::string_view masked) {
    std::size_t size = 0;
    eachPair(masked, [&](char, std::size_t length) { size += length; });
    return size;
}

std::string ByteHelper::unConfuseData(std::string_view masked) {
    std::string plain;
    plain.reserve(computeUnConfuseDataSize(masked));
    eachPair(masked, [&](char value, std::size_t length) { plain.append(length, value); });
    return plain;
}

}  // namespace Orvanta
