#include "core/text/CheckedFormat.h"

using namespace Orvanta;

TEST(CheckedFormat, FillsOnlyWhatFits) {
    struct Case {
        const char* format;
        std::vector<FormatValue> values;
        const char* result;
    };
    for (const auto& [format, values, result] : std::vector<Case>{
             {"%02d:%02d", {1, 5}, "01:05"},
             {"%s has %d%%, %.1f", {"Li", 50, 2.25f}, "Li has 50%, 2.2"},
             {"%ld and %llu", {7, 8u}, "7 and 8"},
             {"no place", {3}, "no place"},
             {"%s", {3}, "%s"},
             {"%d", {"text"}, "%d"},
             {"%s then %d", {1, 2}, "%s then 2"},
             {"%d %d %s", {1}, "1 %d %s"},
             {"%n%d", {4}, "%n4"},
             {"%*d", {4}, "%*d"},
             {"%999999999d", {4}, "4"},
             {"100%", {4}, "100%"},
             {"50%完成 %d", {4}, "50%完成 4"},
             {"%5s|%-3d|%x", {"ab", 1, 255}, "   ab|1  |ff"},
         }) {
        EXPECT_EQ(formatChecked(format, values), result) << format;
    }
}
