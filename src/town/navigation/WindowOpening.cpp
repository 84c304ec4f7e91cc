#include "town/navigation/WindowOpening.h"

#include "core/base/CallLater.h"
#include "engine/director/Director.h"
#include "server/transport/ScreenWait.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {

void openBehindWait(Node& page, std::function<void()> open) {
    constexpr float kMoment = 0.05f;
    callLater(kMoment, [wait = ScreenWait(), page = RefPtr(&page), open = std::move(open)] {
        if (page->isRunning()) open();
    });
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
