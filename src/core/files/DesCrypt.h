#pragma once

#include <cstddef>

namespace Orvanta {

// The DES block cipher, each 8-byte block on its own. `length` is a multiple of 8; `out` may be `in`.
class DesCrypt {
public:
    static void Encrypt(unsigned char* out, const unsigned char* in, std::size_t length,
                        const unsigned char* key);
    static void Decrypt(unsigned char* out, const unsigned char* in, std::size_t length,
                        const unsigned char* key);
};

}  // namespace Orvanta
