#include "app/start/StartupScene.h"

#include "app/start/ModeFlags.h"
#include "app/title/LoadingCoverScene.h"
#include "core/base/Logging.h"
#include "core/windows/ModuleUI.h"
#include "engine/io/FileUtils.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/Scene.h"
#include "record/StageRecordManager.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

class StartupSceneTest : public EngineTest {
protected:
    void TearDown() override {
        EngineTest::TearDown();
        ModuleUI::destroy();
        isDebugMode = isDisplayFPS = isDisplayCustomDebugInfo = isMailBehaviorMode = false;
    }
};

TEST_F(StartupSceneTest, TheTitleFollowsTheSplashOnceTheGameIsPrepared) {
    StartupScene::jumpToThisScene();
    run(0.9f);
    EXPECT_FALSE(LoadingCoverScene::isInLoadingCoverScene());
    for (const char* picture : {"CoverUI/sky.png", "CoverUI/logo.png", "Role/Figures.png"})
        EXPECT_TRUE(TextureCache::instance().get(picture)) << picture;
    run(0.2f);
    EXPECT_TRUE(LoadingCoverScene::isInLoadingCoverScene());
    EXPECT_TRUE(StageRecordManager::getInstance()->checkStageIsUnlock("stage1"));
}

TEST_F(StartupSceneTest, MarkerFilesChooseTheModes) {
    struct Case {
        const char* marker;
        bool isOn;
        const char* title;
        int titleIndex;
    };
    for (const Case& c : std::vector<Case>{{"", false, "", 0},
                                           {"YES", false, "2", 2},
                                           {"say yes to all", true, "none", 0},
                                           {"no", false, " 7 editions", 7}}) {
        isDebugMode = true;
        for (const char* file : {"debugMode.txt", "showDebugInfo.txt", "mailBehaviorMode.txt"})
            FileUtils::instance().writeFile(file, c.marker);
        FileUtils::instance().writeFile("xw_mode.txt", c.title);
        const RefPtr<StartupScene> scene = StartupScene::create();
        scene->initGame();
        for (const bool mode : {isDebugMode, isDisplayFPS, isDisplayCustomDebugInfo, isMailBehaviorMode})
            EXPECT_EQ(mode, c.isOn) << c.marker;
        EXPECT_EQ(g_titleIndex, c.titleIndex) << c.title;
        EXPECT_EQ(isUseDorvelTitle, c.titleIndex == 0);
    }
    g_titleIndex = 0;
}

}  // namespace
}  // namespace Orvanta
