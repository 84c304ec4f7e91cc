#include "app/start/StartupScene.h"

#include "app/start/BuildSwitches.h"
#include "app/start/GameIniter.h"
#include "app/start/ModeFlags.h"
#include "app/start/PreloadBackgroundThread.h"
#include "app/start/registReaders.h"
#include "app/title/LoadingCoverScene.h"
#include "config/LocaleManager.h"
#include "core/base/Logging.h"
#include "core/files/ResourceFiles.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/ScreenHelpers.h"
#include "core/text/KeywordStringVerifier.h"
#include "core/windows/ModuleUI.h"
#include "engine/actions/Actions.h"
#include "engine/armature/ArmatureDataManager.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "engine/io/FileUtils.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/render/Sprite.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/Scene.h"
#include "features/social/ranks/LeaderBoardDataManager.h"
#include "features/social/ranks/OnlineLeaderBoardImp.h"
#include "modes/pvp/live/MultiPlayDelegate.h"
#include "modes/pvp/live/MultiPlayerMatchKit.h"
#include "modes/pvp/live/Protocols.h"
#include "record/StageRecordManager.h"
#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {
namespace {

constexpr float kZOrder = 1000;

bool saysYes(const std::string& markerFile) {
    return FileUtils::instance().readFile(markerFile).find("yes") != std::string::npos;
}

void readMarkerFiles() {
    if (isDebugMode) isDebugMode = saysYes("debugMode.txt");
    isDisplayFPS = isDisplayCustomDebugInfo = saysYes("showDebugInfo.txt");
    isMailBehaviorMode = saysYes("mailBehaviorMode.txt");
    g_titleIndex = std::atoi(FileUtils::instance().readFile("xw_mode.txt").c_str());
    isUseDorvelTitle = g_titleIndex == 0;
}

void prepareLiveMatches() {
    constexpr int kPlayers = 2;
    Protocols::initProtocols();
    MultiPlayerMatchKit::init(kPlayers, kPlayers, MultiPlayerMatchKit::KitType::Bluetooth,
                              MultiPlayDelegate::getInstance());
}

void prepareStages() {
    StageRecordManager::getInstance()->unlockFirstStages();
    StageGlobalInfoManager::ensure();
}

}  // namespace

void StartupScene::jumpToThisScene() {
    Director::instance().replaceScene(createScene());
}

Scene* StartupScene::createScene() {
    Scene* scene = Scene::create();
    scene->addChild(create());
    return scene;
}

bool StartupScene::init() {
    if (isUseSplashScreen()) {
        showSplash();
    } else {
        gotoNextScene();
    }
    runAction(actions::sequence({actions::delay(0.1f), actions::call([this] { initGame(); })}));
    ModuleUI::create();
    ModuleUI::clearAllWindow();
    ModuleUI::setParentLayer(this);
    setAllGlobalZOrder(kZOrder);
    return true;
}

void StartupScene::showSplash() {
    if (Sprite* picture = Sprite::create("frontPage.png")) {
        picture->setPosition(phoneSize.width / 2, phoneSize.height / 2);
        addChild(picture);
    }
    runAction(actions::sequence({actions::delay(1), actions::call([this] { gotoNextScene(); })}));
}

// The main thread reads no table before all of them are loaded.
void StartupScene::gotoNextScene() {
    scheduler().runOnMainThread([scene = RefPtr(this)] {
        if (!scene->m_isInitFinished || !scene->m_isTitleLoaded ||
            PreloadBackgroundThread::getInstance()->isLoading())
            return scene->gotoNextScene();
        prepareStages();
        LoadingCoverScene::jumpToThisScene(true);
    });
}

void StartupScene::initGame() {
    if (std::exchange(m_isInitStarted, true)) return;
    preloadTitle();
    readMarkerFiles();
    registReaders();
    if (!isOfflineVer())
        LeaderBoardDataManager::getInstance()->setCurImp(std::make_unique<OnlineLeaderBoardImp>());
    KeywordStringVerifier::getInstance()->init();
    prepareLiveMatches();
    GameIniter::initSDKs();
    m_isInitFinished = true;
}

// What the title would read in its first frame takes several frames' time.
void StartupScene::preloadTitle() {
    LocaleManager::getInstance()->load();  // some pictures are drawn for a language
    LayoutFilesInfo files;
    layout_loader::scan("CoverUI/LoadingCoverLayer.csb", files);
    files.armatures.insert("CoverUI/COVERLOGO.ExportJson");
    for (const std::string& picture : files.pictures)
        TextureCache::instance().addImageAsync(picture, nullptr);
    ArmatureDataManager::instance().addFilesAsync(
        {files.armatures.begin(), files.armatures.end()},
        [this](int loaded, int all) { m_isTitleLoaded = loaded == all; }, this);
    TTFLabelHelper::createRichLabel("Title", 20, 100);  // reads the font
}

}  // namespace Orvanta
