/*
 * Builds a centred row of stars that either stand at once or drop in one by one, and turns a pass
 * level into its letter. A count below 1 makes init() fail.
 */
#include "stages/chapters/StageStarNode.h"

#include "core/audio/audio_utils.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "stages/MainRoad.h"

namespace Orvanta {

namespace {

using namespace actions;

// Indexed by the number of stars minus one.
constexpr const char* kDropSounds[kMaxStars] = {"Onestar", "Towstar", "Threestar"};
constexpr float kDropPause = 0.2f;

void drop(Sprite* star) {
    star->setVisible(true);
    star->setScale(2);
    star->runAction(spawn({fadeIn(0.2f), scaleTo(0.3f, 1), moveBy(0.3f, {0, -30})}));
}

}  // namespace

std::string getLevelByInt(int passLevel) {
    // Level 0 gives C and 2 gives A; the cap keeps higher levels inside the letters.
    return passLevel < 0 ? "" : std::string(1, "CBAS"[std::min(passLevel, kMaxStars)]);
}

bool StageStarNode::init(int count, Look look) {
    if (count < 1) return false;
    const int shown = std::min(count, kMaxStars);
    std::vector<Action*> steps;
    for (int i = 0; i < shown; ++i) {
        Sprite* star = Sprite::create("UI/Common/UI_Star.png");
        if (!star) return false;
        // Three stars stand at -1, 0 and 1 widths, two at -0.5 and 0.5.
        star->setPositionX((i - (shown - 1) / 2.f) * star->getContentSize().width);
        star->setVisible(look == Look::still);
        addChild(star);
        // The pause is shorter than the 0.3 of a drop, so neighbouring drops overlap.
        steps.insert(steps.end(), {call([star] { drop(star); }), delay(kDropPause)});
    }
    if (look == Look::dropping) {
        runAction(sequence(steps));
        if (count <= kMaxStars) audio_utils::playUISound(kDropSounds[count - 1]);
    }
    return true;
}

}  // namespace Orvanta
