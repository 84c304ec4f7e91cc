/*
 * Tests the block cipher and the two ways of using it: one for saved documents, which keeps the
 * length, and one for web messages, which pads. The fixture installs a key file.
 */
#include "core/files/Cryptor.h"

#include "core/files/DesCrypt.h"
#include "support/FilesTest.h"

using namespace Orvanta;

class CryptorTest : public FilesTest {
protected:
    void SetUp() override {
        FilesTest::SetUp();
        // Eight bytes of key and a line end that is not part of it.
        put("data/cipher.key", "8 bytes.\n");
    }
};

TEST(DesCrypt, KnownBlock) {
    const unsigned char key[] = {0x13, 0x34, 0x57, 0x79, 0x9B, 0xBC, 0xDF, 0xF1};
    const unsigned char plain[] = {0x01, 0x23, 0x45, 0x67, 0x89, 0xAB, 0xCD, 0xEF};
    const unsigned char cipher[] = {0x85, 0xE8, 0x13, 0x54, 0x0F, 0x0A, 0xB4, 0x05};
    unsigned char result[8];
    DesCrypt::Encrypt(result, plain, 8, key);
    EXPECT_TRUE(std::equal(result, result + 8, cipher));
    // Decrypts in place, with source and target being the same buffer.
    DesCrypt::Decrypt(result, result, 8, key);
    EXPECT_TRUE(std::equal(result, result + 8, plain));
}

TEST_F(CryptorTest, SavedDocumentsKeepTheirLength) {
    for (const std::string plain : {"", "seven b", "thirteen byte", "16 bytes exactly"}) {
        const std::string cipher = Cryptor::Encrypt(plain);
        EXPECT_EQ(cipher.size(), plain.size());
        EXPECT_EQ(Cryptor::Decrypt(cipher), plain);
        // Texts shorter than a block are changed too; the empty one alone stays as it is.
        EXPECT_EQ(cipher == plain, plain.empty());
    }
}

TEST_F(CryptorTest, MessagesArePaddedToWholeBlocks) {
    for (const auto& [plain, size] :
         std::vector<std::pair<std::string, std::size_t>>{{"", 0}, {"abc", 8}, {"12345678", 16}}) {
        const std::string cipher = Cryptor::EncryptForWeb(plain);
        EXPECT_EQ(cipher.size(), size);
        EXPECT_EQ(Cryptor::DecryptForWeb(cipher), plain);
    }
    EXPECT_EQ(Cryptor::DecryptForWeb("no whole block"), "");
}

TEST_F(CryptorTest, TheKeyIsTheInstalledOne) {
    const std::string cipher = Cryptor::EncryptForWeb("hello");
    put("data/cipher.key", "another.");
    // The new key has to take effect on the next call.
    EXPECT_NE(Cryptor::DecryptForWeb(cipher), "hello");
}
