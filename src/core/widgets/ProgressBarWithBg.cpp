/*
 * Builds a sprite that is itself the background and has a progress timer with the bar's picture as
 * its child. The three factories differ only in where the two sprites come from. All of them end
 * in the same init, which takes over the background's frame and sets up the timer.
 */
#include "core/widgets/ProgressBarWithBg.h"

namespace Orvanta {

ProgressBarWithBg* ProgressBarWithBg::createWithFiles(const std::string& background, const std::string& bar,
                                                      ProgressTimer::Type type, float percent) {
    return createObject<ProgressBarWithBg>(Sprite::create(background), Sprite::create(bar), type, percent);
}

ProgressBarWithBg* ProgressBarWithBg::createWithFrames(SpriteFrame* background, SpriteFrame* bar,
                                                       ProgressTimer::Type type, float percent) {
    return createObject<ProgressBarWithBg>(Sprite::createWithFrame(background), Sprite::createWithFrame(bar),
                                           type, percent);
}

ProgressBarWithBg* ProgressBarWithBg::createWithFrameNames(const std::string& background,
                                                           const std::string& bar, ProgressTimer::Type type,
                                                           float percent) {
    return createObject<ProgressBarWithBg>(Sprite::createWithFrameName(background),
                                           Sprite::createWithFrameName(bar), type, percent);
}

bool ProgressBarWithBg::init(Sprite* background, Sprite* bar, ProgressTimer::Type type, float percent) {
    // The factories pass on what they got without a look at it, so a null sprite has to be caught
    // here before its first use.
    if (!Sprite::init() || !background || !bar) return false;
    // Must come before the timer is placed, as the frame gives this sprite its size: 200 by 40
    // puts the timer at 100, 20.
    setFrame(background->getFrame());
    m_progressTimer = ProgressTimer::create(bar);
    m_progressTimer->setPosition(getContentSize().width / 2, getContentSize().height / 2);
    m_progressTimer->setType(type);
    m_progressTimer->setPercentage(percent);
    addChild(m_progressTimer);
    return true;
}

}  // namespace Orvanta
