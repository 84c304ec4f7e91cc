#include "modes/pve/ModePage.h"

#include "battle/world/drama/DramaManager.h"
#include "core/audio/SoundID.h"
#include "core/audio/audio_utils.h"
#include "core/base/CallLater.h"
#include "core/layout/ScreenHelpers.h"
#include "engine/ui/Widget.h"
#include "town/hub/UIWorldScene.h"

namespace Orvanta {

ChildBinding coverScreen(const std::string& name) {
    return [name](const ChildBinder& children) {
        if (Node* background = children.g<Node*>(name))
            background->setScale(background->getScaleX() * getScreenScale());
    };
}

ChildBinding leadToTown(const std::string& name) {
    return onTap(name, [] {
        audio_utils::playUISound(SoundID::SD_COMMON_CLOSE);
        UIWorldScene::enterUIWorldScene(false);
    });
}

void announcePage(Node& page, const std::string& dramaEvent) {
    runAfter(page, 0.2f, [dramaEvent] { DramaManager::getGlobalDramaManager()->onUserEvent(dramaEvent); });
    UIWorldScene::playHubMusic();
}

bool wasDragged(const Widget& button) {
    constexpr float kLongestTap = 20;
    return std::abs(button.getTouchEndPosition().x - button.getTouchBeganPosition().x) > kLongestTap;
}

}  // namespace Orvanta
