#include "server/transport/DelayCallFunc.h"

#include "battle/world/drama/DramaManager.h"
#include "engine/actions/Actions.h"
#include "engine/director/Director.h"
#include "engine/scene/Scene.h"

namespace Orvanta {

void DelayCallFunc(const std::function<void()>& call, bool force) {
    if (!force && !DramaManager::getGlobalDramaManager()->isPlayingGuideDrama()) return;
    Scene* scene = Director::instance().runningScene();
    if (scene) scene->runAction(actions::sequence({actions::delay(1), actions::call(call)}));
}

}  // namespace Orvanta
