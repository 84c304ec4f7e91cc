#include "town/navigation/WindowOpening.h"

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
    if (MainTownScene* town = MainTownScene::getHost()) ModuleUI::setParentLayer(town);
}

}  // namespace Orvanta
