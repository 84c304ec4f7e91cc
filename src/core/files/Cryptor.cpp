#include "core/files/Cryptor.h"

#include <openssl/crypto.h>

#include "core/files/DesCrypt.h"
#include "engine/base/Missing.h"
#include "engine/io/FileUtils.h"

namespace Orvanta {
namespace {

constexpr std::size_t kBlock = 8;
constexpr const char* kKeyFile = "data/cipher.key";
constexpr char kTailMask = 0x5A;

using Direction = decltype(&DesCrypt::Encrypt);

// The whole blocks of the text.
void cipherBlocks(Direction direction, std::string& text) {
    unsigned char key[kBlock];
    Cryptor::GetKey(key);
    auto* bytes = reinterpret_cast<unsigned char*>(text.data());
    direction(bytes, bytes, text.size() / kBlock * kBlock, key);
    OPENSSL_cleanse(key, sizeof key);
}

// The bytes behind the last whole block; the same in both directions.
void maskTail(std::string& text) {
    for (std::size_t i = text.size() / kBlock * kBlock; i < text.size(); ++i) text[i] ^= kTailMask;
}

}  // namespace

std::string Cryptor::Encrypt(const std::string& plain) {
    std::string text = plain;
    cipherBlocks(DesCrypt::Encrypt, text);
    maskTail(text);
    return text;
}

std::string Cryptor::Decrypt(const std::string& cipher) {
    std::string text = cipher;
    cipherBlocks(DesCrypt::Decrypt, text);
    maskTail(text);
    return text;
}

std::string Cryptor::EncryptForWeb(std::string plain) {
    if (plain.empty()) return plain;
    const std::size_t padding = kBlock - plain.size() % kBlock;
    plain.append(padding, static_cast<char>(padding));
    cipherBlocks(DesCrypt::Encrypt, plain);
    return plain;
}

std::string Cryptor::DecryptForWeb(std::string cipher) {
    if (cipher.empty() || cipher.size() % kBlock != 0) return "";
    cipherBlocks(DesCrypt::Decrypt, cipher);
    const auto padding = static_cast<unsigned char>(cipher.back());
    if (padding >= 1 && padding <= kBlock) cipher.resize(cipher.size() - padding);
    return cipher;
}

void Cryptor::GetKey(unsigned char* key) {
    std::string bytes = FileUtils::instance().readFile(kKeyFile);
    if (bytes.size() < kBlock)
        reportBroken(std::string(kKeyFile) +
                     ": missing or shorter than 8 bytes, so no server understands us");
    bytes.resize(std::max(bytes.size(), kBlock));
    std::copy_n(bytes.begin(), kBlock, key);
    OPENSSL_cleanse(bytes.data(), bytes.size());
}

}  // namespace Orvanta
