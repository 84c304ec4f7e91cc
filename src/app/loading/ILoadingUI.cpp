/*
 * Holds what the loading screens share: running the removal callbacks, letting the battle go on,
 * and finding a screen by its type.
 */
#include "app/loading/ILoadingUI.h"

#include "app/loading/LoadingUI.h"
#include "app/loading/TeamRaidLoadingUI.h"
#include "app/start/GameIniter.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/GameFrame.h"

namespace Orvanta {

void ILoadingUI::runRemoveCallbacks() {
    // The list is emptied before the loop, so each callback runs once, and one that registers
    // another doesn't disturb the loop.
    for (const auto& callback : std::exchange(m_removeCallbacks, {}))
        if (callback) callback();
}

void ILoadingUI::finishLoading() {
    const GameFrame* battle = GameFrame::s_pCurFrame;
    if (GameWorld* world = battle ? battle->getWorld() : nullptr) world->resumeGame(true);
    GameIniter::getInstance()->checkAsyncJumpToLoginSceneInGame();
}

ILoadingUI* getLoadingUIByType(LoadingUIType type) {
    switch (type) {
        case LoadingUIType::Normal:
            return LoadingUI::getInstance();
        case LoadingUIType::TeamRaid:
            return TeamRaidLoadingUI::getInstance();
    }
    // Reached by a number cast to the enum that matches no case.
    return nullptr;
}

}  // namespace Orvanta
