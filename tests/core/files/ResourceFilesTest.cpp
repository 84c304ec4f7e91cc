/*
 * Tests how resource files are found and read: the order of their sources, the cleaning of line
 * ends, attribute values with fallbacks, the offline mark and the masking of bytes. Most tests
 * write a file with put and read it back through the function under test, while the helpers for
 * line ends and masking work on strings alone.
 */
#include "core/files/ResourceFiles.h"

#include <tinyxml.h>

#include "core/files/AttributeValues.h"
#include "core/files/ByteHelper.h"
#include "server/downloads/OnlineFileCache.h"
#include "support/FilesTest.h"

using namespace Orvanta;

class ResourceFilesTest : public FilesTest {
protected:
    // The cache is shared by the process, and its text would hide the files of later tests.
    ~ResourceFilesTest() override { OnlineFileCache::deleteInstance(); }
};

TEST_F(ResourceFilesTest, OnlineTextThenMaskedThenPlainFile) {
    EXPECT_EQ(getFileData("data/x.xml"), "");
    put("data/x.xml", "<plain/>");
    EXPECT_EQ(getFileData("data/x.xml"), "<plain/>");
    // The masked name leads to the plain file as long as no masked one exists.
    EXPECT_EQ(getFileData("data/x.fsp"), "<plain/>");
    put("data/x.fsp", ByteHelper::confuseData("<masked/>"));
    // Now both files exist and the masked one wins; online text in turn wins over both.
    EXPECT_EQ(getFileData("data/x.xml"), "<masked/>");
    OnlineFileCache::getInstance()->appendFileData("data/x.xml", "<online/>");
    EXPECT_EQ(getFileData("data/x.xml"), "<online/>");
}

TEST_F(ResourceFilesTest, DocumentWithAnyLineEnds) {
    put("a.xml", "<a>\r\n<b on=\"yes\" off=\"Yes\" n=\"7\" f=\"1.5\" t=\"x\"/>\r\n</a>\r");
    TiXmlDocument document;
    loadFileToDoc("missing.xml", document);
    EXPECT_TRUE(document.NoChildren());
    loadFileToDoc("a.xml", document);
    ASSERT_FALSE(document.Error());
    const TiXmlElement* element = document.RootElement()->FirstChildElement("b");
    EXPECT_TRUE(getBoolValue(element, "on", false));
    // Only the exact "yes" is true. "Yes" gives false and not the fallback, which is kept for a
    // missing attribute.
    EXPECT_FALSE(getBoolValue(element, "off", true));
    EXPECT_TRUE(getBoolValue(element, "none", true));
    EXPECT_EQ(getIntValue(element, "n", 1), 7);
    // "x" is no number, so the fallback 1 comes back.
    EXPECT_EQ(getIntValue(element, "t", 1), 1);
    EXPECT_EQ(getFloatValue(element, "f", 0), 1.5f);
    EXPECT_EQ(getStringValue(element, "t", ""), "x");
    EXPECT_EQ(getStringValue(nullptr, "t", "fallback"), "fallback");
}

TEST(ResourceFiles, CarriageReturnsGo) {
    // One "\r" goes per line end, so "a\r\r\n" keeps the other. A "\r" at the very end goes too.
    for (auto [text, expected] : std::vector<std::pair<std::string, const char*>>{
             {"a\r\nb\r\n", "a\nb\n"}, {"a\r\r\n", "a\r\n"}, {"a\r", "a"}, {"", ""}}) {
        removeLFFromData(text);
        EXPECT_EQ(text, expected);
    }
}

TEST_F(ResourceFilesTest, OfflineMark) {
    // The last line before an empty one or the end decides: "yes\n\nno" stops at the gap and is
    // offline, "yes\nno\n" is not.
    for (const auto& [content, isOffline] : std::vector<std::pair<const char*, bool>>{
             {"no\nyes", true}, {"yes\n\nno", true}, {"yes\r\n", true}, {"yes\nno\n", false}}) {
        put("offlineMode.txt", content);
        EXPECT_EQ(isOfflineVer(), isOffline) << content;
    }
}

TEST(ByteHelper, RunsOfShiftedBytes) {
    const std::string masked = "\x10\x51\x13\x52\x10";
    EXPECT_EQ(ByteHelper::unConfuseData(masked), "AAA");
    EXPECT_EQ(ByteHelper::computeUnConfuseDataSize(masked), 3u);
    // A lone byte left over at the end is ignored.
    EXPECT_EQ(ByteHelper::unConfuseData(masked + "x"), "AAA");
    EXPECT_EQ(ByteHelper::unConfuseData(""), "");
    // Covers no bytes, a doubled letter, and a very long run of the lowest byte followed by the
    // highest.
    for (const std::string& plain : {std::string(), std::string("abbc"), std::string(1000, '\0') + "\xFF"}) {
        const std::string hidden = ByteHelper::confuseData(plain);
        EXPECT_EQ(hidden.size(), ByteHelper::computeConfuseDataSize(plain));
        EXPECT_EQ(ByteHelper::unConfuseData(hidden), plain);
    }
}
