/*
 * Checks how JsonReader turns JSON into C++ values when the input has the wrong type, is out of
 * range or lacks the member. Most tests parse a small text, read it over values that are already
 * set and look at what was replaced and what was kept. Two of them touch state that outlives the
 * test, namely the static switch for upper and lower case and the icon list of ConfigDataManager.
 * The last one checks which texts parseJson refuses before any reading starts.
 */
#include "record/json/JsonReader.h"

#include <cmath>

#include "config/ConfigDataManager.h"
#include "record/json/JsonTexts.h"

namespace Orvanta {
namespace {

// Fractions are cut toward zero (-7.9 gives -7) and values too large for an int stop at its limits
// (2.5e9 gives 2147483647). The integer 4294967296 is different: only getUInt64 takes it, the
// others return the default. Text is read up to the first character that is no digit, so " 12abc"
// gives 12, but getUInt64 accepts no text. The text "null" counts as 0 for getInt, yet
// getConfigInt treats it as absent.
TEST(JsonReaderTest, numbersAcceptWhatCanBeCounted) {
    struct Case {
        const char* value;
        int asInt;
        float asFloat;
        std::uint64_t asUInt64;
        int asConfigInt;
        const char* asConfigString;
    };
    // A default that no row yields as a real result, so a fallback can be told from a parsed
    // number.
    constexpr int kNone = -99;
    constexpr std::uint64_t kNone64 = 99;
    for (const auto& [value, asInt, asFloat, asUInt64, asConfigInt, asConfigString] : std::vector<Case>{
             {"7", 7, 7, 7, 7, "7"},
             {"-1", -1, -1, ~0ull, -1, "-1"},
             {"7.9", 7, 7.9f, kNone64, 7, "7.9"},
             {"-7.9", -7, -7.9f, kNone64, -7, "-7.9"},
             {"2.5e9", 2147483647, 2.5e9f, kNone64, 2147483647, "2.5e+09"},
             {"4294967296", kNone, kNone, 4294967296, kNone, "none"},
             {"true", 1, kNone, kNone64, 1, "none"},
             {"null", kNone, kNone, kNone64, kNone, "none"},
             {"[1]", kNone, kNone, kNone64, kNone, "none"},
             {R"(" 12abc")", 12, 12, kNone64, 12, " 12abc"},
             {R"("-99999999999999999999")", -2147483647 - 1, -1e20f, kNone64, -2147483647 - 1,
              "-99999999999999999999"},
             {R"("null")", 0, 0, kNone64, kNone, "none"},
         }) {
        // The value is pasted in as raw JSON, so a row needs its own quotes to stand for text.
        const JsonDocument object = parsed("{\"k\":" + std::string(value) + "}");
        EXPECT_EQ(JsonReader::getInt(object, "k", kNone), asInt) << value;
        EXPECT_FLOAT_EQ(JsonReader::getFloat(object, "k", kNone), asFloat) << value;
        EXPECT_EQ(JsonReader::getUInt64(object, "k", kNone64), asUInt64) << value;
        EXPECT_EQ(JsonReader::getConfigInt(object, "k", kNone), asConfigInt) << value;
        EXPECT_EQ(JsonReader::getConfigString(object, "k", "none"), asConfigString) << value;
    }
    // A root that is an array has no members, so the default comes back.
    EXPECT_EQ(JsonReader::getInt(parsed("[7]"), "k", kNone), kNone);
}

TEST(JsonReaderTest, textsAreFoundInAnotherCaseOnlyWhileTheConfigurationIsRead) {
    const JsonDocument object = parsed(R"({"name":"low","TITLE":"high","Age":12})");
    EXPECT_EQ(JsonReader::getString(object, "Name", "-"), "-");
    // The switch is static and would stay on for later tests. The checks up to its reset use
    // EXPECT, which goes on after a failure, so the reset is still reached.
    JsonReader::shouldParseStrUpperLowerCheck = true;
    EXPECT_EQ(JsonReader::getString(object, "Name", "-"), "low");
    EXPECT_EQ(JsonReader::getString(object, "Title", "-"), "high");
    // The name fits exactly here, but 12 is a number and getString doesn't convert it.
    EXPECT_EQ(JsonReader::getString(object, "Age", "-"), "-");
    JsonReader::shouldParseStrUpperLowerCheck = false;
}

TEST(JsonReaderTest, listsTakeTheLengthOfTheArray) {
    const JsonDocument object = parsed(R"({"list":[1,"x",3],"other":{}})");
    std::vector<int> list{7, 8, 9, 10, 11};
    JsonReader::getVectorOrList(object, "list", list);
    // The five old entries shrink to three, and "x", which is no number, leaves the 8 already at
    // its place.
    EXPECT_EQ(list, (std::vector<int>{1, 8, 3}));
    JsonReader::getVectorOrList(object, "other", list);
    JsonReader::getVectorOrList(object, "missing", list);
    EXPECT_EQ(list.size(), 3u);

    std::array<int, 2> slots{7, 8};
    JsonReader::getArray(parsed(R"({"list":["x",2,3]})"), "list", slots);
    // A fixed array can't grow: "x" keeps the 7 and the third element is dropped.
    EXPECT_EQ(slots, (std::array<int, 2>{7, 2}));

    std::set<std::string> set{"old"};
    JsonReader::getSetList(parsed(R"({"list":["a",1,"a"]})"), "list", set);
    // A set is replaced, not merged: old is gone, the number 1 becomes an empty text and the
    // second a collapses.
    EXPECT_EQ(set, (std::set<std::string>{"", "a"}));
}

TEST(JsonReaderTest, mapsGainEntriesAndLoseNone) {
    std::map<int, int> map{{3, 1}, {4, 2}};
    JsonReader::getIntKeyValueMap(parsed(R"({"map":{"3":10,"x":4,"5":"no","4":"no"}})"), "map", map);
    // The name x is no number and lands on key 0. An unreadable value keeps the old 2 under key 4
    // but creates key 5 with 0.
    EXPECT_EQ(map, (std::map<int, int>{{0, 4}, {3, 10}, {4, 2}, {5, 0}}));

    std::map<int, int> places{{1, 9}};
    JsonReader::autoConvert(parsed(R"({"policyContentMap":{"1":5,"2":6}})"), places);
    // Here an entry that exists wins over the reply: 1 keeps its 9, and only 2 is added.
    EXPECT_EQ(places, (std::map<int, int>{{1, 9}, {2, 6}}));

    // Lists inside a map come as objects with one member.
    std::map<int, std::vector<int>> teams{{4, {1}}};
    JsonReader::getIntKeyValueMapValue(parsed(R"({"0":{"roleIdList":[1,-1]},"4":5,"6":5})"), teams);
    EXPECT_EQ(teams, (std::map<int, std::vector<int>>{{0, {1, -1}}, {4, {1}}, {6, {}}}));

    std::vector<std::pair<std::string, int>> skills;
    JsonReader::getVectorAsMap(parsed(R"({"s":{"b":2,"a":"no","b":3}})"), "s", skills);
    // A repeated name overwrites in place, so b holds 3 and still comes first.
    EXPECT_EQ(skills, (std::vector<std::pair<std::string, int>>{{"b", 3}, {"a", 0}}));
}

TEST(JsonReaderTest, anyJsonBecomesAnEngineValue) {
    Value value;
    JsonReader::getCustomValue(parsed(R"({"a":[1,2.5,"x",null,true,4294967295],"b":{}})"), value);
    // Engine integers have 32 bits, so 4294967295 wraps to -1, and writing the value back below
    // gives -1 too.
    EXPECT_EQ(value, Value(ValueMap{{"a", ValueList{1, 2.5, "x", Value(), true, -1}}, {"b", ValueMap()}}));

    JsonDocument document;
    getJsonObj(value.asMap().at("a"), document, document.GetAllocator());
    EXPECT_EQ(JsonCreator::getStringFromJson(document), R"([1,2.5,"x",null,true,-1])");
}

TEST(JsonReaderTest, headIconsArePicturesOrPlacesInTheList) {
    // This replaces the list in the shared instance, and nothing puts the old one back. Places
    // count from 0, so "2" gives c.png, and "3" is already past the end.
    ConfigDataManager::getInstance()->m_headIconVec = {"a.png", "b.png", "c.png"};
    for (auto [icon, picture] : std::vector<std::pair<const char*, const char*>>{
             {"UI/x.png", "UI/x.png"},
             {"2", "c.png"},
             {"", "a.png"},
             {"3", "UI/ActivityUI/Hd_Wenhao.png"},
             {"99999999999999999999", "UI/ActivityUI/Hd_Wenhao.png"}}) {
        EXPECT_EQ(JsonReader::translateNetworkHeadIconToLocalIcon(icon), picture) << icon;
    }
}

TEST(JsonReaderTest, deepNestingIsNoJson) {
    JsonDocument document;
    const auto nested = [](int levels) {
        // Brackets inside a text, even after an escaped quote, must not count as levels; otherwise
        // the case with 100 levels would be refused.
        return std::string(levels, '[') + "\"[[\\\"[\"" + std::string(levels, ']');
    };
    EXPECT_TRUE(parseJson(nested(100), document));
    EXPECT_FALSE(parseJson(nested(101), document));
    // Descending one call per bracket at this depth would exhaust the stack, so the text has to be
    // refused without that.
    EXPECT_FALSE(parseJson(std::string(10'000'000, '['), document));
    for (const char* broken : {"", "{", "{\"a\":1", "{a:1}", "[1,]", "{} x"})
        EXPECT_FALSE(parseJson(broken, document));
}

}  // namespace
}  // namespace Orvanta
