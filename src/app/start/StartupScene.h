#pragma once

#include "core/windows/StateEnableModuleUI.h"

namespace engine {
class Scene;
}

namespace Orvanta {

// The first picture. Behind it the game prepares itself once, then the title screen follows.
class StartupScene : public StateEnableModuleUI {
public:
    static void jumpToThisScene();
    static Scene* createScene();
    static StartupScene* create() { return createObject<StartupScene>(); }
    bool init() override;

    void initGame();
    // As soon as the game is prepared.
    void gotoNextScene();

    void enableLayerTouch() override {}
    void disableLayerTouch() override {}

private:
    void showSplash();
    void preloadTitle();

    bool m_isInitStarted = false;
    bool m_isInitFinished = false;
    bool m_isTitleLoaded = false;
};

}  // namespace Orvanta
