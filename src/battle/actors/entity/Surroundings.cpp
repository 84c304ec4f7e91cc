#include "battle/actors/entity/Surroundings.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/render/BattleArmatures.h"
#include "battle/world/scene/GameFrame.h"
#include "core/audio/AudioManager.h"
#include "core/layout/ArmatureHelpers.h"
#include "engine/director/Director.h"

namespace Orvanta {

BaseWorld* worldOf(const EntityObject& entity) {
    return entity.getCurWorld() ? entity.getCurWorld() : GameFrame::currentWorld();
}

GameWorld* gameWorldOf(const EntityObject& entity) {
    return dynamic_cast<GameWorld*>(worldOf(entity));
}

GameWorldRender* worldRenderOf(const EntityObject& entity) {
    const BaseWorld* world = worldOf(entity);
    return world ? world->getRender() : nullptr;
}

bool isInBurstMode(const EntityObject& entity) {
    const GameWorld* world = gameWorldOf(entity);
    return world && world->isInBurstMode();
}

Size screenSize() {
    return Director::instance().getWinSize();
}

float screenXOf(const Node& node) {
    return node.convertToWorldSpaceAR({}).x;
}

bool isStoryPlaying() {
    const DramaManager& dramas = *DramaManager::getGlobalDramaManager();
    return dramas.isDramaPlaying() && !dramas.isPlayingGuideDrama();
}

void playSoundAt(const Node& node, const std::string& name) {
    if (!name.empty()) AudioManager::getInstance()->playInGameSoundEffectOnce(name, node.getPositionX());
}

Node* showFlash(Node& parent, const std::string& name, const std::string& movement, float globalZOrder) {
    Armature* flash = createBattleArmature("UI/FightUI/Animation/" + name + ".csb", name);
    if (!flash) return nullptr;
    playOnceAndRemove(*flash, movement);
    parent.addChild(flash);
    flash->setAllGlobalZOrder(globalZOrder);
    return flash;
}

}  // namespace Orvanta
