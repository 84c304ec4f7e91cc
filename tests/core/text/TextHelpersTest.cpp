#include "core/text/TextHelpers.h"

#include "support/FilesTest.h"

using namespace Orvanta;

TEST(TextHelpers, FormatIsCutAtItsLimit) {
    EXPECT_EQ(createStringFromFormat("%d/%s", 3, "x"), "3/x");
    EXPECT_EQ(createStringFromFormat("%s", std::string(20000, 'a').c_str()), std::string(10239, 'a'));
}

TEST(TextHelpers, TwoRulesOfSplitting) {
    struct Case {
        const char* text;
        const char* separator;
        std::vector<int> numbers;
        std::vector<std::string> texts;
    };
    for (const auto& [text, separator, numbers, texts] : std::vector<Case>{
             {"1,2,3", ",", {1, 2, 3}, {"1", "2", "3"}},
             {"1,2,", ",", {1, 2}, {"1", "2", ""}},
             {"1,,2", ",", {1}, {"1", "", "2"}},
             {",1", ",", {}, {"", "1"}},
             {"7", ",", {7}, {"7"}},
             {"", ",", {}, {}},
             {"1;;2", ";;", {1, 2}, {"1", "2"}},
             {"1,x,2", ",", {1, 0, 2}, {"1", "x", "2"}},
         }) {
        EXPECT_EQ(splitToIntVector(text, separator), numbers) << text;
        EXPECT_EQ(splitToFloatVector(text, separator), std::vector<float>(numbers.begin(), numbers.end()));
        EXPECT_EQ(splitToStringList(text, separator).size(), numbers.size()) << text;
        EXPECT_EQ(splitToStringVector(text, separator), texts) << text;
    }
    EXPECT_EQ(splitToStringSet("b,a,b", ","), (std::set<std::string>{"a", "b"}));
    EXPECT_TRUE(splitToIntVector("1,2", "").empty());
}

TEST(TextHelpers, Replacement) {
    EXPECT_EQ(replaceAllStr("/n/nA/n", "/n", "\n"), "\n\nA\n");
    EXPECT_EQ(replaceAllStr("aa", "a", "aa"), "aaaa");
    EXPECT_EQ(replaceAllStr("abc", "", "x"), "abc");
    std::string text = "a-b--c";
    removeCharactorInString(text, "-");
    EXPECT_EQ(text, "abc");
}

TEST(TextHelpers, CharactersAreNotBytes) {
    const std::string text = "剑侠客a";
    EXPECT_EQ(UTF8Count(text), 4);
    EXPECT_EQ(UTF8Split(4, text), 6);
    EXPECT_EQ(UTF8Split(0, text), 0);
    EXPECT_EQ(cutStringToSize(text, 4), "剑侠...");
    EXPECT_EQ(cutStringToSize(text, 10), text);
    EXPECT_EQ(cutStringToSize("ab\xE5", 3), "ab\xE5");
}

class AvatarTest : public FilesTest {};

TEST_F(AvatarTest, SmallVariantWhenThereIsOne) {
    put("UI/avatar_small/a.png", "x");
    EXPECT_EQ(avatar2AvatarSmall("UI/avatar/a.png"), "UI/avatar_small/a.png");
    EXPECT_EQ(avatar2AvatarSmall("UI/avatar/b.png"), "UI/avatar/b.png");
    EXPECT_EQ(avatar2AvatarSmall("UI/icon/a.png"), "UI/icon/a.png");
}

TEST(TextHelpers, OnlyAsciiLettersBecomeSmall) {
    std::string text = "Ab-Z\u00c9\u00e9";
    EXPECT_EQ(strTolower(text), "ab-z\u00c9\u00e9");
}
