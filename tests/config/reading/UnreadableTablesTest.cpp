/*
 * Reads good, broken and absent tables and checks that only the latter two are reported, with file
 * name and, for syntax errors, the line.
 */
#include <rapidjson/document.h>
#include <tinyxml.h>

#include "config/reading/TableFiles.h"
#include "engine/base/Missing.h"
#include "support/FilesTest.h"

namespace Orvanta {
namespace {

using UnreadableTablesTest = FilesTest;

TEST_F(UnreadableTablesTest, AreNamedWithTheirLine) {
    std::vector<std::string> reports;
    setMissingListener([&](const std::string& text) { reports.push_back(text); });
    put("good.json", "[]");
    put("comma.json", "[\n{},\n]");
    put("good.xml", "<a/>");
    put("tag.xml", "<a>\n<b></c>\n</a>");
    for (const char* file : {"good.json", "comma.json", "none.json"})
        forEachObject(file, [](const rapidjson::Value&) {});
    for (const char* file : {"good.xml", "tag.xml", "none.xml"})
        forEachElement(file, nullptr, [](const TiXmlElement&) {});
    // The listener refers to a local vector, so it is removed before an assertion can leave the
    // test.
    setMissingListener(nullptr);
    ASSERT_EQ(reports.size(), 4);
    EXPECT_TRUE(reports[0].starts_with("comma.json:3: ")) << reports[0];
    EXPECT_EQ(reports[1], "none.json: missing or empty");
    EXPECT_TRUE(reports[2].starts_with("tag.xml:2: ")) << reports[2];
    EXPECT_EQ(reports[3], "none.xml: missing or empty");
}

}  // namespace
}  // namespace Orvanta
