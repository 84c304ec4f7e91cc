#include "app/start/GameIniter.h"

#include "app/loading/LoadingUI.h"
#include "app/start/registReaders.h"
#include "app/title/LoadingCoverScene.h"
#include "core/windows/ModuleUI.h"
#include "engine/scene/Scene.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

class GameIniterTest : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        registReaders();
    }
    void TearDown() override {
        LoadingUI::getInstance()->removeFromParent();
        EngineTest::TearDown();
        LoadingUI::deleteInstance();
        ModuleUI::destroy();
    }

    GameIniter* initer = GameIniter::getInstance();
};

TEST_F(GameIniterTest, ALogoutInThePublishersMenuLeadsBackToTheTitle) {
    runScene();
    EXPECT_TRUE(initer->relogin("{\"ac\":\"player\"}"));
    EXPECT_TRUE(initer->isRelogining());
    step(2);
    EXPECT_FALSE(initer->isRelogining());
    EXPECT_TRUE(initer->isRelogin());
    EXPECT_TRUE(LoadingCoverScene::isInLoadingCoverScene());

    EXPECT_EQ(initer->fetchReloginInfo(), "{\"ac\":\"player\"}");
    EXPECT_EQ(initer->fetchReloginInfo(), "");
    EXPECT_FALSE(initer->jumpToLoginSceneInGame()) << "the player is there";
}

TEST_F(GameIniterTest, WhileSomethingLoadsTheWayBackWaits) {
    LoadingUI* loading = LoadingUI::getInstance();
    runScene()->addChild(loading);
    loading->startAction();
    EXPECT_FALSE(initer->jumpToLoginSceneInGame());
    EXPECT_FALSE(loading->isVisible());
    step(5);
    EXPECT_FALSE(LoadingCoverScene::isInLoadingCoverScene());

    loading->setIsComplete(true, 1, 0);
    step(3);
    EXPECT_TRUE(LoadingCoverScene::isInLoadingCoverScene());
    EXPECT_TRUE(loading->isVisible()) << "the next loading shows it again";
    EXPECT_FALSE(initer->isAsyncJumpToLoginSceneInGame());
}

}  // namespace
}  // namespace Orvanta
