#include "app/title/PackageUpdate.h"

#include <thread>

#include "app/title/LoadingCoverScene.h"
#include "engine/text/Label.h"
#include "server/transport/NetworkAlerts.h"
#include "support/ServerTest.h"
#include "testing/server/LoopbackServer.h"

namespace Orvanta {
namespace {

struct Updates {
    bool isAnswered = true;
    bool hasUpdate = false;
    std::string installed;
};

class Channel : public ThirdPlugin {
public:
    explicit Channel(Updates& updates) : m_updates(updates) {}
    bool checkUpdate(const UpdateAnswer& answer) override {
        if (m_updates.isAnswered) answer(m_updates.hasUpdate, "", "");
        return m_updates.isAnswered;
    }
    bool installApk(const std::string& path) override {
        m_updates.installed += path;
        return true;
    }

private:
    Updates& m_updates;
};

class PackageUpdateTest : public ServerTest {
protected:
    void SetUp() override {
        ServerTest::SetUp();
        // A new device would go on to the prologue by itself.
        WebServers::getInstance()->saveACCache("player", "digest", true);
        ThirdPlugin::setInstance(std::make_unique<Channel>(updates));
        LoadingCoverScene::jumpToThisScene();
        cover = LoadingCoverScene::getCurrent();
        cover->setState(CoverState::Idle);
        step();
    }
    void TearDown() override {
        cover = nullptr;
        ServerTest::TearDown();
    }
    // The download has a thread of its own, whose end no frame can know.
    template <class Condition>
    void stepUntil(Condition isTrue) {
        for (int i = 0; i < 2000 && !isTrue(); ++i) {
            step();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        ASSERT_TRUE(isTrue());
    }
    std::string tip() const {
        const Node* layout = *cover->getChildren().begin();
        const Node* place = layout->getChildByName("ProgressNode")->getChildByName("textNode2");
        return dynamic_cast<const Label&>(**place->getChildren().begin()).getString();
    }

    Updates updates;
    RefPtr<LoadingCoverScene> cover;
};

}  // namespace

// Without an answer, too, the player gets to the login.
TEST_F(PackageUpdateTest, OnlyAnUpdateKeepsThePlayerFromTheLogin) {
    cover->_gotoSplashLoginStage();
    for (const auto& [isAnswered, hasUpdate] : {std::pair{true, true}, {true, false}, {false, false}}) {
        updates.isAnswered = isAnswered;
        updates.hasUpdate = hasUpdate;
        cover->setState(CoverState::PackageCheck);
        step();
        EXPECT_EQ(cover->getState(), hasUpdate ? CoverState::PackageCheck : CoverState::Login);
    }
}

TEST_F(PackageUpdateTest, TheChannelUpdatesBehindAClosedScreen) {
    for (const bool hasUpdate : {false, true}) {
        updates.hasUpdate = hasUpdate;
        cover->setState(CoverState::UpdateCheck);
        run(0.15f);
        EXPECT_EQ(WebServerWaitUI::getUI()->isRunning(), hasUpdate);
    }
    showNetworkAlert("", "Try again", nullptr, true);
    step(4 * 400, 0.25f);
    EXPECT_TRUE(WebServerWaitUI::getUI()->isRunning());
}

TEST_F(PackageUpdateTest, APackageIsDownloadedAndInstalled) {
    std::atomic<bool> isBroken = true;
    const LoopbackServer server([&](const std::string& request) {
        const std::string package(1 << 20, 'p');
        if (isBroken) return std::string("HTTP/1.1 500 Broken\r\n\r\n");
        if (!request.starts_with("HEAD")) return LoopbackServer::ok(package);
        return std::string("HTTP/1.1 200 OK\r\nContent-Length: 1048576\r\n\r\n");
    });
    const unsigned holders = cover->getReferenceCount();
    cover->packageUpdate()._startupApkDownloadTask(server.url("/game.apk"), writablePath());
    cover->packageUpdate()._startupApkDownloadTask(server.url("/other.apk"), writablePath());
    stepUntil([] { return openAlert() != nullptr; });
    EXPECT_EQ(cover->getReferenceCount(), holders);

    isBroken = false;
    tapConfirm();
    stepUntil([this] { return !updates.installed.empty(); });
    EXPECT_EQ(updates.installed, writablePath() + "game.apk");
    EXPECT_EQ(tip(), "1.00mb/1.00mb(100.00%)");
    EXPECT_EQ(cover->getReferenceCount(), holders);
}

}  // namespace Orvanta
