#include "battle/world/model/GameUIWorld.h"

#include "battle/world/model/loading/FighterFiles.h"
#include "battle/world/render/GameWorldRender.h"
#include "config/ConfigDataManager.h"
#include "town/hub/UIWorldScene.h"

namespace Orvanta {

void GameUIWorld::setUIScene(UIWorldScene* scene) {
    getRender()->removeFromParent(false);
    if (scene) scene->getWorldLayer()->addChild(getRender());
}

void GameUIWorld::update(float dt) {
    const RefPtr<GameUIWorld> kept(this);
    BaseWorld::update(dt);
    if (getIsLoading())
        _updateAsync(dt);
    else
        _updateEntity(dt);
}

void GameUIWorld::parseWorldExtend(PreloadedFiles& files) {
    FighterFiles fighters(files);
    for (const OnlineFakePlayerMiniInfo& player : m_fakePlayers) {
        const CharacterEntInfo* character =
            ConfigDataManager::getInstance()->getCharacterEntInfoById(player.charId);
        if (!character) return;
        fighters.addLook(*character, player.equips);
    }
}

}  // namespace Orvanta
