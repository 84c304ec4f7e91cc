#include "testing/server/ChineseTexts.h"

#include "support/FilesTest.h"

namespace Orvanta {
namespace {

using ChineseTextsTest = FilesTest;

TEST_F(ChineseTextsTest, TakeThePlaceOfTheServersOwnWordsAlone) {
    put("stand-in/chinese.json", R"({"A purse": "钱袋", "Rank %s, %": "第%s名"})");
    put("data/LocalTextInfo/LocalTextInfo.json",
        R"([{"ID": "Rank players, %", "ch": "玩家排名", "en": ""}])");
    for (const auto& [text, expected] : std::vector<std::pair<Value, Value>>{
             {"A purse", "钱袋"},
             {"A purse of gold", "A purse of gold"},
             {"Rank 3, %", "第3名"},
             {"Rank , %", "Rank , %"},
             {"Rank players, %", "Rank players, %"},
             {R"({"msg":"A purse"})", R"({"msg":"钱袋"})"},
             {ValueMap{{"A purse", ValueList{"A purse", 7}}}, ValueMap{{"A purse", ValueList{"钱袋", 7}}}},
         })
        EXPECT_EQ(inChinese(text), expected) << text.asString();
}

}  // namespace
}  // namespace Orvanta
