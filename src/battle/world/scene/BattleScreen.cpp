#include "battle/world/scene/BattleScreen.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/world/render/BattleArmatures.h"
#include "battle/world/scene/GameFrame.h"
#include "config/LocaleManager.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/ScreenHelpers.h"
#include "engine/armature/Armature.h"

namespace Orvanta {

Vec2 screenCentre() {
    return {phoneSize.width * 0.5f, phoneSize.height * 0.5f};
}

void addAt(Node& parent, Node* node, const Vec2& position, float globalZOrder) {
    if (!node) return;
    node->setPosition(position);
    parent.addChild(node);
    node->setAllGlobalZOrder(globalZOrder);
}

void playOnceAt(Node& parent, Armature* armature, int movementIndex, const Vec2& position, float globalZOrder,
                const std::function<void()>& done) {
    if (!armature || movementIndex >= armature->getAnimation()->getMovementCount())
        return done ? done() : void();
    playOnceAndRemove(*armature, {}, done);
    armature->getAnimation()->playWithIndex(movementIndex, -1, 0);
    addAt(parent, armature, position, globalZOrder);
}

Armature* createFightArmature(const std::string& name) {
    return createBattleArmature("UI/FightUI/Animation/" + name + ".csb", name);
}

std::string localizedLine(std::string line) {
    const EntityObject* player = GameFrame::currentPlayer();
    if (const std::size_t place = line.find("%s"); place != line.npos)
        line.replace(place, 2, player ? localized(player->getNickName()) : "");
    return localized(line);
}

}  // namespace Orvanta
