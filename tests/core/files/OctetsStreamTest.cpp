/*
 * Tests the byte stream that packs values for files and messages. Values go in with << and come
 * out with >> in the same order, since the bytes carry no marks of their types. Reading moves a
 * position forward, and too few bytes raise StreamEnd. The file tests write a stream out, read it
 * into another and compare the bytes, also when the disk is full.
 */
#include "core/files/OctetsStream.h"

#include <filesystem>

#include "engine/io/FileUtils.h"
#include "support/FilesTest.h"
#include "support/FullDisk.h"

namespace Orvanta {
namespace {

using OctetsStreamTest = FilesTest;

OctetsStream streamOf(std::string bytes) {
    return OctetsStream(Octets(std::move(bytes)));
}

TEST_F(OctetsStreamTest, valuesAreStoredLittleEndianWithoutPadding) {
    OctetsStream stream;
    stream << 1 << true << 1.0f << std::string("abc") << static_cast<short>(-2) << -3L;
    using namespace std::string_literals;
    // Text has its length in four bytes before it, and a long takes four bytes whatever its size
    // in memory. The s suffix keeps the zero bytes, at which a plain literal would be cut off.
    EXPECT_EQ(stream.octets().bytes(),
              "\1\0\0\0"
              "\1"
              "\0\0\x80\x3f"
              "\3\0\0\0abc"
              "\xfe\xff"
              "\xfd\xff\xff\xff"s);

    int number = 0;
    bool flag = false;
    float fraction = 0;
    std::string text;
    short small = 0;
    long time = 0;
    stream >> number >> flag >> fraction >> text >> small >> time;
    EXPECT_EQ(std::tie(number, flag, fraction, text, small, time),
              std::tuple(1, true, 1.0f, "abc"s, -2, -3L));
    EXPECT_EQ(stream.position(), stream.octets().size());
}

TEST_F(OctetsStreamTest, aReadPastTheEndThrowsAndChangesNothing) {
    const OctetsStream stream = streamOf("\1\2\3");
    int number = 7;
    EXPECT_THROW(stream >> number, StreamEnd);
    EXPECT_EQ(number, 7);
    short small = 0;
    // The failed read did not move the position, so the short gets the first two bytes, 1 and 2,
    // low byte first.
    stream >> small;
    EXPECT_EQ(small, 0x0201);

    using namespace std::string_literals;
    // One length claims 4 bytes where 3 follow, the other is the largest that four bytes hold.
    // Both must be refused before the target text is touched.
    for (const std::string& length : {"\4\0\0\0"s, "\xff\xff\xff\xff"s}) {
        std::string text = "old";
        EXPECT_THROW(streamOf(length + "abc") >> text, StreamEnd);
        EXPECT_EQ(text, "old");
    }
}

TEST_F(OctetsStreamTest, listsAppendWhatTheyRead) {
    OctetsStream stream;
    stream << std::vector<std::string>{"b", ""} << std::vector<int>{};
    std::vector<std::string> texts{"a"};
    std::vector<int> numbers{1};
    stream >> texts >> numbers;
    // The "a" that was there stays in front, and an empty list adds nothing.
    EXPECT_EQ(texts, (std::vector<std::string>{"a", "b", ""}));
    EXPECT_EQ(numbers, std::vector<int>{1});
}

TEST_F(OctetsStreamTest, copiesPartWhenOneIsWrittenTo) {
    Octets first("ab");
    Octets second = first;
    // Writing to the copy must not reach the first one.
    second.append("c", 1);
    EXPECT_EQ(first.bytes(), "ab");
    EXPECT_EQ(second.bytes(), "abc");
}

TEST_F(OctetsStreamTest, filesBringTheSameBytesBack) {
    const std::string path = FileUtils::instance().writablePath() + "stream.rd";
    OctetsStream written;
    written << std::string(1000, 'x') << 5;
    ASSERT_TRUE(written.writeToFile(path));

    OctetsStream read;
    // Content from before the read, which the file's bytes must replace and not follow.
    read << 1;
    ASSERT_TRUE(read.readFromFile(path));
    EXPECT_EQ(read.octets().bytes(), written.octets().bytes());
    EXPECT_EQ(read.position(), 0u);
    // With the file gone, the next read meets a missing one. Failures are reported by false.
    std::filesystem::remove(path);

    EXPECT_FALSE(read.readFromFile(path));
    EXPECT_FALSE(written.writeToFile("/no/such/folder/file"));
    EXPECT_FALSE(read.readFromFile(FileUtils::instance().writablePath())) << "a folder";
    EXPECT_EQ(IStreamIO::create(static_cast<StreamIOType>(1)), nullptr);
}

TEST_F(OctetsStreamTest, AFullDiskKeepsTheOldFile) {
    const std::string path = FileUtils::instance().writablePath() + "stream.rd";
    OctetsStream old;
    old << std::string("old");
    ASSERT_TRUE(old.writeToFile(path));
    {
        // Writing fails as long as this object lives. The old file must survive, so it may not be
        // emptied before the new bytes are stored.
        const FullDisk disk;
        OctetsStream written;
        written << std::string("newer");
        EXPECT_FALSE(written.writeToFile(path));
    }
    OctetsStream read;
    ASSERT_TRUE(read.readFromFile(path));
    EXPECT_EQ(read.octets().bytes(), old.octets().bytes());
}

}  // namespace
}  // namespace Orvanta
