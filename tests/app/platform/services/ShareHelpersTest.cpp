#include "app/platform/services/ShareHelpers.h"

#include "app/platform/services/IShare.h"
#include "engine/io/FileUtils.h"
#include "record/PlayerScoped.h"
#include "support/FilesTest.h"

using namespace Orvanta;

namespace {

struct Request {
    std::map<std::string, std::string> parameters;
    std::function<void(int, const char*)> done;
};

class RecordingShare : public IShare {
public:
    explicit RecordingShare(std::vector<Request>& requests) : m_requests(requests) {}
    void share(const std::map<std::string, std::string>& parameters,
               const std::function<void(int, const char*)>& done) override {
        m_requests.push_back({parameters, done});
    }

private:
    std::vector<Request>& m_requests;
};

}  // namespace

class ShareHelpersTest : public FilesTest {
protected:
    void SetUp() override {
        FilesTest::SetUp();
        IShare::setInstance(std::make_unique<RecordingShare>(requests));
    }
    void TearDown() override {
        IShare::setInstance(nullptr);
        FilesTest::TearDown();
    }

    std::vector<Request> requests;
};

TEST_F(ShareHelpersTest, OnePictureAtATime) {
    put("share.jpg", "picture");
    shareToFriend();
    shareToFriend();
    ASSERT_EQ(requests.size(), 1u);
    const std::string path = requests[0].parameters["imagePath"];
    EXPECT_EQ(FileUtils::instance().readFile(path), "picture");
    EXPECT_EQ(requests[0].parameters["title"], "share_title");

    requests[0].done(1, "cancelled");
    shareToFriend();
    EXPECT_EQ(requests.size(), 2u);
    clock_control::advance(5.1);
    shareToFriend();
    EXPECT_EQ(requests.size(), 3u);
    PlayerScoped::forgetAll();
    shareToFriend();
    EXPECT_EQ(requests.size(), 4u);
}

TEST_F(ShareHelpersTest, AnUpdateBringsItsOwnPicture) {
    PlayerScoped::forgetAll();
    FileUtils::instance().setPackagePath(writablePath() + "/package");
    for (const char* picture : {"old", "new"}) {
        put("package/share.jpg", picture);
        shareToFriend();
        ASSERT_FALSE(requests.empty());
        EXPECT_EQ(FileUtils::instance().readFile(requests.back().parameters["imagePath"]), picture);
        requests.back().done(0, "");
    }
}
