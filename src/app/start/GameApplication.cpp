#include "app/start/GameApplication.h"

#include <cstdlib>

#include "app/start/ModeFlags.h"
#include "app/start/PreloadBackgroundThread.h"
#include "app/start/StartupScene.h"
#include "core/base/Logging.h"
#include "core/layout/ScreenHelpers.h"
#include "engine/director/Director.h"
#include "engine/io/FileUtils.h"
#include "engine/text/Label.h"
#include "record/GameRecord.h"

namespace Orvanta {

GameApplication::~GameApplication() {
    GameRecord::getInstance()->save();
}

RunOptions GameApplication::options() {
    RunOptions options;
    options.name = "orvanta";
    options.title = "Orvanta";
    options.logFile = "game.log";
    return options;
}

bool GameApplication::hasData() {
    return FileUtils::instance().fileExists("data/LocalTextInfo/LocalTextInfo.json");
}

bool GameApplication::onLaunch() {
    LogDebug("applicationDidFinishLaunching", "start");
    srand48(static_cast<long>(now()));
    PreloadBackgroundThread::getInstance()->start();

    Director& director = Director::instance();
    if (!director.getView()) director.setView(View::create(wantedViewKind(), "My Game", contextAttributes()));
    director.setDisplayStats(isDisplayFPS);
    director.setDebugInfoShown(isDisplayCustomDebugInfo);
    director.setAnimationInterval(1.0 / 30);
    phoneSize = director.getWinSize();
    Label::setSystemFontFile("fonts/wqy-microhei.ttc");

    StartupScene::jumpToThisScene();
    LogDebug("applicationDidFinishLaunching", "end");
    return true;
}

// The director holds all sounds meanwhile, and lets go on what was heard before.
void GameApplication::onBackground() {
    Director::instance().stopAnimation();
    LogDebug("applicationDidEnterBackground", "enter background");
}

void GameApplication::onForeground() {
    Director::instance().startAnimation();
    LogDebug("applicationWillEnterForeground", "enter foreground");
}

}  // namespace Orvanta
