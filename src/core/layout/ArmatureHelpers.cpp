/*
 * Plays armature movements and reports their end, and puts nodes on bones. The play functions
 * start a movement without looping and share one wait, which ends at the complete event, or by a
 * timer when the movement is missing. The wait owns the armature's movement handler, so a new one
 * drops an earlier one that still waits for its event.
 */
#include "core/layout/ArmatureHelpers.h"

#include "core/base/CallLater.h"
#include "core/base/atMostOnce.h"
#include "engine/armature/Armature.h"
#include "engine/armature/ArmatureAnimation.h"
#include "engine/armature/Bone.h"

namespace Orvanta {

namespace {

// For the movement that was begun last.
void waitForEnd(Armature& armature, bool isMissing, std::function<void()> ended) {
    constexpr float kMoment = 0.05f;
    ArmatureAnimation& animation = *armature.getAnimation();
    const auto end = [&animation, ended = std::move(ended)] {
        // Before the callback, which may begin another movement; clearing afterwards would take
        // away the handler of that one.
        animation.setMovementHandler(nullptr);
        if (ended) ended();
    };
    animation.setMovementHandler(nullptr);
    // A missing movement sends no complete event to wait for, so a timer stands in. Without
    // armature data the handler is used all the same.
    if (isMissing && armature.getArmatureData()) {
        runAfter(armature, kMoment, end);
        return;
    }
    animation.setMovementHandler([end](Armature*, MovementEventType type, const std::string&) {
        if (type == MovementEventType::complete) end();
    });
}

}  // namespace

void playToEnd(Armature& armature, const std::string& movement, std::function<void()> ended) {
    if (movement.empty()) return playToEnd(armature, 0, std::move(ended));
    armature.getAnimation()->play(movement, -1, 0);
    waitForEnd(armature, !armature.getAnimation()->hasMovement(movement), std::move(ended));
}

void playToEnd(Armature& armature, int movement, std::function<void()> ended) {
    armature.getAnimation()->playWithIndex(movement, -1, 0);
    // Indices start at 0, so with three movements index 3 is already missing.
    waitForEnd(armature, movement >= armature.getAnimation()->getMovementCount(), std::move(ended));
}

void playToEvent(Armature& armature, const std::string& movement, const std::string& event,
                 std::function<void()> reached) {
    const std::function<void()> once = atMostOnce(std::move(reached));
    // Set before the movement starts, so that an event in its first frame is heard. The end calls
    // the same function, and whichever comes first counts.
    armature.getAnimation()->setFrameHandler([event, once](Armature*, const std::string& name) {
        if (name == event) once();
    });
    playToEnd(armature, movement, once);
}

void playOnceAndRemove(Armature& armature, const std::string& movement, std::function<void()> ended) {
    playToEnd(armature, movement, [&armature, ended = std::move(ended)] {
        armature.removeFromParent();
        if (ended) ended();
    });
}

void playThen(Armature& armature, const std::string& first, const std::string& next) {
    // The last argument makes the next movement loop. When the first one is missing, the next
    // follows after the short timer.
    playToEnd(armature, first, [animation = armature.getAnimation(), next] { animation->play(next, -1, 1); });
}

bool showOnBone(Armature& armature, const std::string& bone, Node* display) {
    Bone* holder = armature.getBone(bone);
    if (!holder) return false;
    holder->addDisplay(display, 0);
    // The bone may be showing another of its displays, so it is switched to the new one.
    holder->changeDisplayByIndex(0, true);
    return true;
}

}  // namespace Orvanta
