/*
 * Checks how a Value converts between kinds, grows into a map and survives being written to a
 * property list and read back.
 */
#include "engine/base/Value.h"

#include <gtest/gtest.h>

#include "engine/io/PropertyList.h"

using namespace engine;

TEST(Value, ConvertsWithoutFailing) {
    EXPECT_EQ(Value("12").asInt(), 12);
    EXPECT_EQ(Value("twelve").asInt(), 0);
    EXPECT_EQ(Value(3.9).asInt(), 3);
    // Fractions are cut towards zero, not rounded down; numbers too large for an int stop at its
    // limit.
    EXPECT_EQ(Value(-3.9).asInt(), -3);
    EXPECT_EQ(Value(1e20).asInt(), 2147483647);
    // The shortest text for the float, not the digits of its widened double.
    EXPECT_EQ(Value(0.1f).asString(), "0.1");
    EXPECT_EQ(Value(true).asInt(), 1);
    EXPECT_EQ(Value(ValueList{1}).asString(), "");
    EXPECT_THROW(Value(ValueMap{}).asMap().at("absent"), std::out_of_range);
}

TEST(Value, MapsGrowAsTheyAreWrittenTo) {
    // The number is given up once a key is written; the missing inner map appears on the way.
    Value value = 7;
    value["a"]["b"] = 1;
    value["a"]["c"] = "x";
    EXPECT_EQ(value, Value(ValueMap{{"a", ValueMap{{"b", 1}, {"c", "x"}}}}));
}

TEST(Value, KeepsKindsThroughAPropertyList) {
    // Kinds must not blur: the number 12 and the text "12" stay apart, and so do blanks, line ends
    // and characters that are markup in XML.
    const ValueMap settings{{"volume", 12},
                            {"12", "12"},
                            {"text", "<a & b> \"ü\" 武林"},
                            {"blank", "  "},
                            {"lines", "one\r\n  two"},
                            {"empty", ""},
                            {"on", true},
                            {"share", 0.1},
                            {"list", ValueList{1, "1", ValueMap{{"k", false}}}}};
    EXPECT_EQ(parsePropertyList(writePropertyList(settings)), settings);
    // Unusable or cut off text gives an empty map; even the key already read is dropped.
    for (const char* text : {"", "nonsense", "<plist><dict><key>a</key>", "<plist/>"})
        EXPECT_TRUE(parsePropertyList(text).empty()) << text;
}
