#include "battle/world/render/BattleArmatures.h"

#include "battle/actors/visuals/ArmatureCache.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/armature/ArmatureAnimation.h"

namespace Orvanta {

Armature* createBattleArmature(const std::string& file, const std::string& name) {
    ArmatureCache::getInstance()->addWorldCache(file, "");
    return Armature::create(name);
}

void onMovementEnd(Armature& armature, std::function<void()> ended) {
    armature.getAnimation()->setMovementHandler(
        [ended = std::move(ended)](Armature*, MovementEventType type, const std::string&) {
            if (type == MovementEventType::complete) ended();
        });
}

void playOnceAndRemove(Armature& armature, const std::string& movement, std::function<void()> ended) {
    if (movement.empty())
        armature.getAnimation()->playWithIndex(0, -1, 0);
    else
        armature.getAnimation()->play(movement, -1, 0);
    onMovementEnd(armature, [&armature, ended = std::move(ended)] {
        armature.removeFromParent();
        if (ended) ended();
    });
}

Action* runAfter(Node& node, float seconds, std::function<void()> step) {
    return node.runAction(actions::sequence({actions::delay(seconds), actions::call(std::move(step))}));
}

}  // namespace Orvanta
