#include "core/text/KeywordStringVerifier.h"

#include "support/FilesTest.h"

using namespace Orvanta;

class KeywordStringVerifierTest : public FilesTest {
protected:
    KeywordStringVerifier verifier;
};

TEST_F(KeywordStringVerifierTest, ReadsTheFile) {
    verifier.init();
    EXPECT_TRUE(verifier.isStringOk("abc"));
    put("sv.key", "abc\n\n \na b\nabc\r\nlast");
    verifier.init();
    for (const auto& [text, isOk] : std::vector<std::pair<const char*, bool>>{
             {"xxabcxx", false}, {"ABC", true}, {"a b", false}, {" ", true}, {"ab", true}, {"last", false}}) {
        EXPECT_EQ(verifier.isStringOk(text), isOk) << text;
    }
    verifier.resetKeywords({});
    EXPECT_FALSE(verifier.isStringOk("abc"));
    verifier.resetKeywords({"new", ""});
    EXPECT_TRUE(verifier.isStringOk("abc"));
    EXPECT_FALSE(verifier.isStringOk("anew"));
}

TEST_F(KeywordStringVerifierTest, MasksWordAfterWord) {
    struct Case {
        std::vector<std::string> words;
        std::string text;
        const char* masked;
    };
    for (auto [words, text, masked] : std::vector<Case>{{{"abc"}, "abcabc", "******"},
                                                        {{"abc"}, "clean", "clean"},
                                                        {{"ab", "abc"}, "abcd", "**cd"},
                                                        {{"*a"}, "*aa", "***"},
                                                        {{"*", "侠"}, "大侠*", "大****"}}) {
        verifier.resetKeywords(words);
        const bool isClean = text == masked;
        EXPECT_EQ(verifier.replace(text, '*'), isClean);
        EXPECT_EQ(text, masked);
    }
}

TEST_F(KeywordStringVerifierTest, AgreesWithAPlainSearch) {
    std::srand(1);
    const auto randomText = [](int length) {
        std::string text;
        while (length-- > 0) text += static_cast<char>('a' + std::rand() % 3);
        return text;
    };
    for (int round = 0; round < 200; ++round) {
        std::vector<std::string> words;
        for (int i = 0; i < 6; ++i) words.push_back(randomText(2 + std::rand() % 4));
        verifier.resetKeywords(words);
        const std::string text = randomText(10);
        const bool isClean = std::none_of(words.begin(), words.end(), [&](const std::string& word) {
            return text.find(word) != std::string::npos;
        });
        EXPECT_EQ(verifier.isStringOk(text), isClean) << text;
    }
}
