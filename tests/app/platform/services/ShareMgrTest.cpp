#include "app/platform/services/ShareMgr.h"

#include <rapidjson/document.h>

#include "app/platform/services/IShare.h"
#include "support/FilesTest.h"

using namespace Orvanta;

namespace {

constexpr const char* kTwoEntries = R"([{"id": "stage", "title": "won"}, {"id": "gacha"}])";

struct Listener : IShareObserver {
    void OBS_onShareResult(int code) override { codes.push_back(code); }
    std::vector<int> codes;
};

class ShareMgrTest : public FilesTest {
protected:
    void TearDown() override {
        IShare::destroy();
        FilesTest::TearDown();
    }

    std::size_t entriesAfter(const std::string& config) {
        put("data/share/share.json", R"([{"id": "stage"}, {"id": "stage"}, {"id": "gacha"}, 7])");
        ShareMgr shares;
        shares.loadCfgFromFile();
        JsonDocument document;
        EXPECT_TRUE(parseJson(config, document));
        shares.loadOnlineCfg(document);
        return shares.getShareCfgs("stage").size();
    }

    Listener listener;
    int results = 0;
};

TEST_F(ShareMgrTest, TheServersListTakesTheFilesPlace) {
    EXPECT_EQ(entriesAfter("{}"), 2u);
    EXPECT_EQ(entriesAfter(R"({"shareInfo": 5})"), 2u);
    EXPECT_EQ(entriesAfter(std::string(R"({"shareInfo": )") + kTwoEntries + "}"), 1u);
    EXPECT_EQ(entriesAfter(R"({"shareInfo": "[{\"id\": \"stage\"}]"})"), 1u);
    EXPECT_EQ(entriesAfter(R"({"shareInfo": "no list"})"), 0u);
}

TEST_F(ShareMgrTest, AShareEndsOnceInTheNextTurn) {
    ShareMgr::getInstance()->AddObserver(&listener);
    IShare::getInstance()->share({}, [this](int code, const char*) { results += code == 0; });
    EXPECT_EQ(results, 0);
    step(2);
    EXPECT_EQ(results, 1);
    IShare::getInstance()->onShareResult(IShare::RetCode::failure, "no network");
    step();
    EXPECT_EQ(results, 1);
    EXPECT_EQ(listener.codes, (std::vector<int>{0, 1}));
    ShareMgr::getInstance()->RemoveObserver(&listener);
}

}  // namespace
