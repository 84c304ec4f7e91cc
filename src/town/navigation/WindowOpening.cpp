#include "town/navigation/WindowOpening.h"

#include "engine/director/Director.h"
#include "server/transport/WebServerWaitUI.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {

void beginScreenWait() {
    WebServerWaitUI::getUI()->showForUI();
}

void endScreenWait() {
    WebServerWaitUI::getUI()->hideForUI();
}

void attachToTownGuide(GuideHelper& window) {
    if (MainTownScene* town = MainTownScene::getHost()) window.attachToGuideParent(town);
}

void makeTownHost() {
    // The scene that comes has made itself the host: a window that was still loading opens there.
    if (Director::instance().isSceneChangePending()) return;
    if (MainTownScene* town = MainTownScene::getHost()) ModuleUI::setParentLayer(town);
}

}  // namespace Orvanta
