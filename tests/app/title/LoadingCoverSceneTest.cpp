#include "app/title/LoadingCoverScene.h"

#include <thread>

#include "app/loading/LoadingUI.h"
#include "app/platform/services/PushKit.h"
#include "app/start/GameIniter.h"
#include "app/start/PreloadBackgroundThread.h"
#include "app/start/registReaders.h"
#include "app/title/GameEntry.h"
#include "core/windows/ModuleUI.h"
#include "engine/scene/Scene.h"
#include "engine/text/Label.h"
#include "engine/ui/LoadingBar.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "server/WebServers.h"
#include "server/transport/WebServerWaitUI.h"
#include "stages/session/CurrentStage.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

class LoadingCoverSceneTest : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        registReaders();
        GameRecord::deleteInstance();
        WebServers::deleteInstance();
        StageRecordManager::getInstance()->setMaxUnlockStageIdx(0);
        LoadingCoverScene::resetLoginState();
        answerHttp([](const HttpRequest& request, const HttpClient::Answer& answer) {
            request.tag == "initConfig" ? answer(200, "", "1000{}") : answer(0, "", "no network");
        });
        LoadingCoverScene::jumpToThisScene();
        step();
        cover = LoadingCoverScene::getCurrent();
    }
    void TearDown() override {
        cover = nullptr;
        WebServerWaitUI::destroy();
        PushKit::getInstance()->setHandler(nullptr);
        LoadingUI::getInstance()->removeFromParent();
        EngineTest::TearDown();
        LoadingUI::deleteInstance();
        ModuleUI::destroy();
    }

    void login() {
        WebServers::getInstance()->saveACCache("player", "digest", true);
        ASSERT_EQ(WebServers::getInstance()->getAccountName(), "player");
    }
    // The data are loaded by a thread, whose end no frame can know.
    void stepUntilLeft(CoverState state) {
        for (int i = 0; i < 2000 && cover->getState() == state; ++i) {
            step();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        ASSERT_NE(cover->getState(), state);
    }
    float barPercent() const {
        Node* layout = *cover->getChildren().begin();
        return layout->getChildByName("ProgressNode")->getChild<LoadingBar>("loadingBar")->getPercent();
    }
    // The stage whose scene has taken the cover's place.
    std::string shownScene() const {
        const StageGlobalInfoManager* session = findStageSession();
        return session && !cover->isRunning() ? session->getStageName() : "";
    }

    RefPtr<LoadingCoverScene> cover;
};

TEST_F(LoadingCoverSceneTest, ANewDeviceBeginsWithThePrologue) {
    // Its hero is one of the tables.
    PreloadBackgroundThread::getInstance()->start();
    cover->setState(CoverState::Login);
    step();
    ASSERT_EQ(cover->getState(), CoverState::DataLoading) << "no login yet";
    stepUntilLeft(CoverState::DataLoading);
    EXPECT_FLOAT_EQ(barPercent(), 20);
    run(3);
    EXPECT_EQ(shownScene(), "stage0");
    EXPECT_FALSE(LoadingCoverScene::isInLoadingCoverScene());
}

TEST_F(LoadingCoverSceneTest, AfterTheLoginTheTownComes) {
    login();
    GameRecord::getInstance()->setFirstRoleId(0);
    StageRecordManager::getInstance()->setMaxUnlockStageIdx(5);
    cover->setState(CoverState::DataLoading);
    stepUntilLeft(CoverState::DataLoading);
    EXPECT_FLOAT_EQ(barPercent(), 40);
    stepUntilLeft(CoverState::RecordAndConfig);
    EXPECT_EQ(cover->getState(), CoverState::TownLoading);
    run(3);
    EXPECT_EQ(shownScene(), "zhucheng");
}

TEST_F(LoadingCoverSceneTest, ABeginnerFightsTheFirstStageBeforeTheTown) {
    login();
    GameRecord::getInstance()->setFirstRoleId(0);
    for (const char* expected : {"stage1", "zhucheng"}) {
        cover->setState(CoverState::RecordAndConfig);
        stepUntilLeft(CoverState::RecordAndConfig);
        run(3);
        EXPECT_EQ(shownScene(), expected);
        LoadingCoverScene::resetLoginState();
        LoadingCoverScene::jumpToThisScene();
        step();
        cover = LoadingCoverScene::getCurrent();
    }
}

TEST_F(LoadingCoverSceneTest, ABeginnerWhoseFirstStageHasNoMapsComesToTheTown) {
    login();
    GameRecord::getInstance()->setFirstRoleId(0);
    StageRecordManager::getInstance()->m_stageRecordInfos["stage1"].specialEventId = 1;
    cover->setState(CoverState::RecordAndConfig);
    stepUntilLeft(CoverState::RecordAndConfig);
    run(3);
    EXPECT_EQ(shownScene(), "zhucheng");
}

TEST_F(LoadingCoverSceneTest, WhoAsksForTheLoginWhileTheTownLoadsDoesNotGetTheTown) {
    login();
    GameRecord::getInstance()->setFirstRoleId(0);
    StageRecordManager::getInstance()->setMaxUnlockStageIdx(5);
    cover->setState(CoverState::RecordAndConfig);
    step();
    EXPECT_FALSE(GameIniter::getInstance()->jumpToLoginSceneInGame());
    stepUntilLeft(CoverState::RecordAndConfig);
    for (int i = 0; i < 60 && LoadingCoverScene::getCurrent() == cover; ++i) step();
    EXPECT_NE(LoadingCoverScene::getCurrent(), cover);
    EXPECT_TRUE(LoadingCoverScene::isInLoadingCoverScene());
}

TEST_F(LoadingCoverSceneTest, ARecordWithoutACharacterLeadsBackToTheLogin) {
    login();
    cover->setState(CoverState::RecordAndConfig);
    run(1);
    ASSERT_FALSE(ModuleUI::s_waitingStack.empty()) << "the player is told";
    tap(568, 185);
    run(0.4f);
    EXPECT_NE(LoadingCoverScene::getCurrent(), cover);
}

TEST_F(LoadingCoverSceneTest, ALoginsWaitEndsByItselfAndWithItsScene) {
    const auto waits = [] { return WebServerWaitUI::getUI()->getRequestCount(); };
    cover->setState(CoverState::Idle);
    cover->showLoginLoadingFlower(true);
    cover->showLoginLoadingFlower(true);
    EXPECT_EQ(waits(), 1);
    run(29);
    EXPECT_EQ(waits(), 1);
    run(2);
    EXPECT_EQ(waits(), 0);

    cover->showLoginLoadingFlower(true);
    runScene();
    EXPECT_EQ(waits(), 0);
}

TEST_F(LoadingCoverSceneTest, AServerThatCannotBeEnteredLeavesNoWait) {
    login();
    cover->setState(CoverState::Idle);
    for (int attempt = 0; attempt < 2; ++attempt) {
        cover->gameEntry()._enterGame();
        run(1);
        EXPECT_EQ(WebServerWaitUI::getUI()->getRequestCount(), 0) << attempt;
        EXPECT_EQ(cover->getState(), CoverState::Idle);
    }
}

}  // namespace
}  // namespace Orvanta
