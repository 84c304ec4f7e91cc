#include "core/files/Md5.h"

#include <openssl/evp.h>

namespace Orvanta {

std::string md5(const std::string& text) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned length = 0;
    if (!EVP_Digest(text.data(), text.size(), digest, &length, EVP_md5(), nullptr)) return "";
    std::string digits;
    for (unsigned i = 0; i < length; ++i) {
        constexpr char kDigits[] = "0123456789abcdef";
        digits += kDigits[digest[i] >> 4];
        digits += kDigits[digest[i] & 15];
    }
    return digits;
}

}  // namespace Orvanta
