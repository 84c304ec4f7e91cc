#include "core/layout/ArmatureHelpers.h"

#include "engine/armature/Armature.h"
#include "engine/armature/ArmatureAnimation.h"
#include "engine/armature/Bone.h"

namespace Orvanta {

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

void playThen(Armature& armature, const std::string& first, const std::string& next) {
    armature.getAnimation()->play(first, -1, 0);
    onMovementEnd(armature, [animation = armature.getAnimation(), first, next] {
        if (animation->getCurrentMovementName() == first) animation->play(next, -1, 1);
    });
}

bool showOnBone(Armature& armature, const std::string& bone, Node* display) {
    Bone* holder = armature.getBone(bone);
    if (!holder) return false;
    holder->addDisplay(display, 0);
    holder->changeDisplayByIndex(0, true);
    return true;
}

}  // namespace Orvanta
