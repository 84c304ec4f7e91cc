/*
 * Reads one member as float, integer and string, and checks when the default of the caller is used
 * and how values are converted.
 */
#include "config/reading/JsonValues.h"

#include <rapidjson/document.h>

using namespace Orvanta;

TEST(JsonValuesTest, MembersOfEveryKind) {
    struct Case {
        const char* json;
        float asFloat;
        int asInt;
        const char* asString;
    };
    // The text "null" counts as missing. An integer beyond 32 bits gives the default, while a
    // floating number that is too large is clamped, here to the largest int. Text is read up to
    // its first unfit character: "2.5x" gives 2.5, "none" gives 0.
    for (const auto& [json, asFloat, asInt, asString] : std::vector<Case>{
             {"{}", 9, 9, "default"},
             {R"({"a": null})", 9, 9, "default"},
             {R"({"a": "null"})", 9, 9, "default"},
             {R"({"a": true})", 9, 9, "default"},
             {R"({"a": [1]})", 9, 9, "default"},
             {R"({"a": 4294967296})", 9, 9, "default"},
             {R"({"a": 3.9})", 3.9f, 3, "3"},
             {R"({"a": -3.9})", -3.9f, -3, "-3"},
             {R"({"a": 7})", 7, 7, "7"},
             {R"({"a": "2.5x"})", 2.5f, 2, "2.5x"},
             {R"({"a": "none"})", 0, 0, "none"},
             {R"({"a": 1e300})", std::numeric_limits<float>::infinity(), std::numeric_limits<int>::max(),
              "2147483647"},
         }) {
        rapidjson::Document object;
        object.Parse(json);
        EXPECT_EQ(getFloatByKey(object, "a", 9), asFloat) << json;
        EXPECT_EQ(getIntByKey(object, "a", 9), asInt) << json;
        EXPECT_EQ(getStringByKey(object, "a", "default"), asString) << json;
    }
}
