#pragma once

namespace Orvanta {

class OperateLayer;

// A new skill or aid is presented in the middle of the screen and flies onto its button. The battle waits.
struct UnlockEffect {
    enum class Kind { skill, aid };

    void unlockEffectShow(OperateLayer& layer) const;

    Kind kind = Kind::skill;
    std::string iconFile;
    std::string titleKey;
    // On the screen.
    Vec2 target;
    // When it has landed.
    std::function<void()> openButton;
    // Plays afterwards; may be empty.
    std::string dramaName;
};

// With nothing to present only its time passes: a drama may wait for the end.
void letUnlockEffectPass(OperateLayer& layer);

}  // namespace Orvanta
