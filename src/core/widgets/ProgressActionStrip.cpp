/*
 * Shows one percentage with two bars, the front one covering a red one. The front bar jumps to a
 * new value, while on a loss the red one runs down behind it. Both setters keep the value in
 * m_percent, which tells a rise from a fall and gives the tip its place.
 */
#include "core/widgets/ProgressActionStrip.h"

#include "core/widgets/LoadingBarWithAction.h"
#include "engine/ui/ImageView.h"

namespace Orvanta {

ProgressActionStrip* ProgressActionStrip::create(const std::string& backFile, const std::string& frontFile,
                                                 const std::string& tipFile) {
    return createObject<ProgressActionStrip>(backFile, frontFile, tipFile);
}

bool ProgressActionStrip::init(const std::string& backFile, const std::string& frontFile,
                               const std::string& tipFile) {
    if (!Node::init()) return false;
    m_backBar = LoadingBarWithAction::create(backFile, 100);
    m_backBar->setColor(Color3B(255, 0, 0));
    addChild(m_backBar, 1);
    m_frontBar = LoadingBarWithAction::create(frontFile, 100);
    addChild(m_frontBar, 2);
    if (tipFile.empty()) return true;
    m_tipImage = ImageView::create(tipFile);
    m_tipImage->setVisible(false);
    addChild(m_tipImage, 3);
    return true;
}

void ProgressActionStrip::setFlipx(bool flipped) {
    for (Node* bar : {m_backBar, m_frontBar}) bar->setRotation(flipped ? 180 : 0);
}

void ProgressActionStrip::setPercentBoth(float percent) {
    m_backBar->jumpToPercent(percent);
    m_frontBar->jumpToPercent(percent);
    m_percent = percent;
    placeTip(false);
}

void ProgressActionStrip::setPercentWithAction(float percent, float duration) {
    // An equal value touches nothing, so a fall that is still running goes on and the tip stays as
    // it is.
    if (percent == m_percent) return;
    const bool rises = percent > m_percent;
    m_percent = percent;
    m_frontBar->jumpToPercent(percent);
    if (rises) {
        m_backBar->jumpToPercent(percent);
    } else {
        // From 80 to 50 the front bar shows 50 at once, and the red between the two shrinks over
        // the duration. The movement takes whole percents: 49.7 becomes 49.
        m_backBar->setPercentWithAction(static_cast<int>(percent), duration);
    }
    placeTip(rises);
}

void ProgressActionStrip::placeTip(bool visible) {
    if (!m_tipImage) return;
    m_tipImage->setPositionX(m_backBar->getContentSize().width * (m_percent / 100 - 0.5f));
    m_tipImage->setVisible(visible);
}

}  // namespace Orvanta
