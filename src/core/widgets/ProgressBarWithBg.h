/*
 * Combines a background sprite with the progress timer drawn over it, and lets the share be
 * changed later through that timer.
 */
#pragma once

#include <string>

#include "engine/render/ProgressTimer.h"
#include "engine/render/Sprite.h"

namespace Orvanta {

// A picture of which a share shows, over the middle of its background.
class ProgressBarWithBg : public Sprite {
public:
    // Null when a picture is missing.
    static ProgressBarWithBg* createWithFiles(const std::string& background, const std::string& bar,
                                              ProgressTimer::Type type, float percent);
    static ProgressBarWithBg* createWithFrames(SpriteFrame* background, SpriteFrame* bar,
                                               ProgressTimer::Type type, float percent);
    static ProgressBarWithBg* createWithFrameNames(const std::string& background, const std::string& bar,
                                                   ProgressTimer::Type type, float percent);
    using Sprite::init;
    // Returns false when either sprite is null. The background lends only its frame, while the bar
    // is handed to the timer.
    bool init(Sprite* background, Sprite* bar, ProgressTimer::Type type, float percent);

    // Call it only after init has succeeded, because the timer does not exist before.
    void setPercentage(float percent) { m_progressTimer->setPercentage(percent); }
    ProgressTimer* getProgressTimer() const { return m_progressTimer; }

private:
    // Made by init and added there as a child.
    ProgressTimer* m_progressTimer = nullptr;
};

}  // namespace Orvanta
