#pragma once

#include <string>

namespace Orvanta {

// Enciphers saved documents and what goes to the server and back. Any thread.
class Cryptor {
public:
    // Saved documents: the length stays the same.
    static std::string Encrypt(const std::string& plain);
    static std::string Decrypt(const std::string& cipher);

    // Server messages, padded to whole blocks. What can't be a message deciphers to nothing.
    static std::string EncryptForWeb(std::string plain);
    static std::string DecryptForWeb(std::string cipher);

    // Writes the 8 bytes that the server uses too.
    static void GetKey(unsigned char* key);
};

}  // namespace Orvanta
