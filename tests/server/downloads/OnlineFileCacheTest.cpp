#include "server/downloads/OnlineFileCache.h"

#include <rapidjson/document.h>

#include "support/FilesTest.h"

namespace Orvanta {

class OnlineFileCacheTest : public FilesTest {
protected:
    ~OnlineFileCacheTest() override { OnlineFileCache::deleteInstance(); }

    static void load(const char* config) {
        JsonDocument document;
        ASSERT_TRUE(parseJson(config, document));
        OnlineFileCache::getInstance()->loadFixedFiles(document);
    }
};

TEST_F(OnlineFileCacheTest, DeliveredTextsWinOverPackagedFiles) {
    put("data/rules.txt", "packaged");
    const OnlineFileCache& cache = *OnlineFileCache::getInstance();
    load(R"({"fixedFiles": {"data/rules.txt": "new", "data/gacha/gachaExplain.txt": "a", "data/odd.txt": 1},
             "gachaExplainTxt": "b"})");
    load("{}");
    EXPECT_EQ(cache.getFileData("data/rules.txt", true), "new");
    EXPECT_EQ(cache.getFileData("data/gacha/gachaExplain.txt", false), "b");
    EXPECT_TRUE(cache.isFileExist("data/odd.txt"));

    // An empty text leaves the packaged one.
    load(R"({"fixedFiles": {"data/rules.txt": ""}})");
    EXPECT_EQ(cache.getFileData("data/rules.txt", true), "packaged");
    EXPECT_EQ(cache.getFileData("data/rules.txt", false), "");
    EXPECT_FALSE(cache.isFileExist("data/none.txt"));
}

}  // namespace Orvanta
