/*
 * Plays armature movements again and again, either at a fixed interval or after random pauses. The
 * fixed form is one endless action on the armature. The random form goes in a circle: pause, play,
 * and the movement's complete event starts the next pause, so it needs the handler that it sets.
 */
#include "core/layout/ArmatureIntervals.h"

#include "core/base/RandomIndex.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"

namespace Orvanta {
namespace {

void playAfterRandomPauses(Armature* armature, float mean, float spread,
                           const std::function<void(ArmatureAnimation&)>& play) {
    const auto pauseAndPlay = [=](Armature* figure) {
        // With mean 5 and spread 2, a share of 0.25 gives 5 - 2 + 1 = 4 seconds. A spread wider
        // than the mean could give a negative pause, which becomes 0.
        const float pause = std::max(mean - spread + 2 * spread * randomShare(), 0.0f);
        const auto start = [=] { play(*figure->getAnimation()); };
        figure->runAction(actions::sequence({actions::delay(pause), actions::call(start)}));
    };
    armature->getAnimation()->setMovementHandler(
        [=](Armature* figure, MovementEventType type, const std::string&) {
            if (type == MovementEventType::complete) pauseAndPlay(figure);
        });
    pauseAndPlay(armature);
}

}  // namespace

void playAnimationWithInterval(Armature* armature, const std::string& movement, float interval) {
    const auto play = [=] { armature->getAnimation()->play(movement); };
    armature->runAction(
        actions::repeatForever(actions::sequence({actions::call(play), actions::delay(interval)})));
}

void playAnimationWithInterval(Armature* armature, int movementIndex, float mean, float spread) {
    playAfterRandomPauses(armature, mean, spread, [=](ArmatureAnimation& animation) {
        animation.playWithIndex(movementIndex, -1, 0);
    });
}

void playAnimationWithInterval(Armature* armature, const std::string& movement, float mean, float spread) {
    playAfterRandomPauses(armature, mean, spread, [=](ArmatureAnimation& animation) {
        // While something else plays, this turn is skipped, and the complete event of that other
        // movement starts the next pause.
        if (!animation.isPlaying()) animation.play(movement, -1, 0);
    });
}

}  // namespace Orvanta
