#include "record/storage/CloudStorage.h"

#include "engine/io/FileUtils.h"
#include "support/FilesTest.h"

namespace Orvanta {
namespace {

using LoadResult = CloudStorage::LoadResult;

std::string document(const std::string& uuid, const std::string& data) {
    return CloudStorage::fmtDocument({{uuid, "2024-1-2 3:4:5", "phone"}, data});
}

class CloudStorageTest : public FilesTest {
protected:
    std::string out;
};

TEST_F(CloudStorageTest, copiesAgreeOrThePlayerChooses) {
    const std::string none;
    const std::string local = document("a", "local");
    for (const auto& [localCopy, cloudCopy, result, data] :
         std::vector<std::tuple<std::string, std::string, LoadResult, std::string>>{
             {none, none, LoadResult::nothing, ""},
             {local, none, LoadResult::loaded, "local"},
             {local, document("a", "cloud"), LoadResult::loaded, "local"},
             {local, document("b", "four"), LoadResult::loaded, "local"},
             {local, document("b", "cloud"), LoadResult::conflict, ""},
             {none, document("b", "cloud"), LoadResult::conflict, ""}}) {
        put("player.cs", localCopy);
        put("player.cs.ild", cloudCopy);
        out.clear();
        EXPECT_EQ(CloudStorage("player.cs").load(out), result) << localCopy << cloudCopy;
        EXPECT_EQ(out, data);
    }
}

TEST_F(CloudStorageTest, conflictStaysUntilItIsResolved) {
    put("player.cs", document("a", "local"));
    put("player.cs.ild", document("b", "cloud"));
    CloudStorage storage("player.cs");
    ASSERT_EQ(storage.load(out), LoadResult::conflict);
    EXPECT_EQ(storage.getCloudHeader().hostname, "phone");
    storage.save("later", false);
    FileUtils::instance().removeFile("player.cs.ild");
    EXPECT_EQ(storage.load(out), LoadResult::conflict);

    storage.resolve(true, out);
    EXPECT_EQ(out, "cloud");
    storage.resolve(false, out);
    EXPECT_EQ(out, "cloud") << "resolved already";
    EXPECT_EQ(storage.load(out), LoadResult::loaded);
    EXPECT_EQ(out, "local");
}

TEST_F(CloudStorageTest, savesKeepTheirIdentity) {
    CloudStorage storage("player.cs");
    EXPECT_FALSE(storage.hasLocalData());
    storage.save("first", true, "backup.cs");
    EXPECT_EQ(FileUtils::instance().readFile("backup.cs"), FileUtils::instance().readFile("player.cs"));
    EXPECT_TRUE(storage.hasLocalData());
    const auto savedAt = [] {
        return CloudStorage::parseDocument(FileUtils::instance().readFile("player.cs")).header.time;
    };
    const std::string firstTime = savedAt();
    EXPECT_EQ(FileUtils::instance().readFile("player.cs.ild"), FileUtils::instance().readFile("player.cs"));

    CloudStorage restarted("player.cs");
    EXPECT_EQ(restarted.load(out), LoadResult::loaded);
    EXPECT_EQ(out, "first");
    clock_control::advance(1);
    restarted.save("second", false);
    EXPECT_NE(savedAt(), firstTime);
    EXPECT_EQ(CloudStorage("player.cs").load(out), LoadResult::loaded);
    EXPECT_EQ(out, "second");
}

TEST_F(CloudStorageTest, documentsAreTakenApart) {
    const std::string header = R"({"uuid":"a","time":5,"hostname":"h"})";
    for (const auto& [bytes, uuid, hostname, data] :
         std::vector<std::tuple<std::string, std::string, std::string, std::string>>{
             {std::to_string(header.size()) + "#" + header + "da#ta", "a", "h", "da#ta"},
             {"0#data", "", "", "data"},
             {"3#{]}data", "", "", "data"},
             {"3#1", "", "", ""},
             {"2#[]", "", "", ""},
             {"-5#data", "", "", ""},
             {"99#data", "", "", ""},
             {"data", "", "", ""},
             {"", "", "", ""}}) {
        const CloudStorage::Document document = CloudStorage::parseDocument(bytes);
        EXPECT_EQ(document.header.uuid, uuid) << bytes;
        EXPECT_EQ(document.header.hostname, hostname) << bytes;
        EXPECT_EQ(document.header.time, "") << bytes;
        EXPECT_EQ(document.data, data) << bytes;
    }
}

}  // namespace
}  // namespace Orvanta
