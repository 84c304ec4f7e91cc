#include "core/files/DesCrypt.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>

namespace Orvanta {
namespace {

enum OperationMode { decipher = 0, encipher = 1 };

void run(OperationMode mode, unsigned char* out, const unsigned char* in, std::size_t length,
         const unsigned char* key) {
    // Triple DES with three equal keys is DES, which the library itself offers as legacy only.
    unsigned char keys[24];
    for (std::size_t i = 0; i < sizeof keys; ++i) keys[i] = key[i % 8];
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                                  &EVP_CIPHER_CTX_free);
    EVP_CipherInit_ex(context.get(), EVP_des_ede3_ecb(), nullptr, keys, nullptr, mode);
    EVP_CIPHER_CTX_set_padding(context.get(), 0);
    int written = 0;
    EVP_CipherUpdate(context.get(), out, &written, in, static_cast<int>(length));
    OPENSSL_cleanse(keys, sizeof keys);
}

}  // namespace

void DesCrypt::Encrypt(unsigned char* out, const unsigned char* in, std::size_t length,
                       const unsigned char* key) {
    run(encipher, out, in, length, key);
}

void DesCrypt::Decrypt(unsigned char* out, const unsigned char* in, std::size_t length,
                       const unsigned char* key) {
    run(decipher, out, in, length, key);
}

}  // namespace Orvanta
