/*
 * Builds two lines, each a caption with a value beside it, and rewrites the values every second.
 * Each tick reads a fresh EnergyCountdown, so the node keeps no time of its own.
 */
#include "town/topbar/EnergyTimeRestoreNode.h"

#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/text/TimeTexts.h"

#include "town/topbar/EnergyCountdown.h"

namespace Orvanta {
namespace {

constexpr float kFontSize = 20;
constexpr Color4B kOutline{0, 0, 0};

std::string getCountdownText(int seconds) {
    // Negative means that nothing is counted, while 0 is still shown as a time.
    return seconds < 0 ? "--:--:--" : getCommonTimeStrHMS(seconds);
}

}  // namespace

bool EnergyTimeRestoreNode::init() {
    if (!Widget::init()) return false;
    m_nextLabel = addLine("Next energy restore time:", 0);
    m_fullLabel = addLine("All energy restore time:", -30);
    // Fills the values at once; the schedule's first call comes a second later.
    tick();
    schedule([this](float) { tick(); }, 1, "TopFrameNodeUpdate");
    return true;
}

OrvantaRichLabel* EnergyTimeRestoreNode::addLine(const std::string& textKey, float y) {
    Label* caption = TTFLabelHelper::create("", kFontSize, TextAlign::center, 0);
    // Captions end at x = 0 and values start at x = 100, so texts of any length keep the gap
    // between them.
    caption->setAnchorPoint({1, 0.5f});
    caption->enableOutline(kOutline, 2);
    caption->setPositionY(y);
    TTFLabelHelper::setShrinkString(caption, localized(textKey), 520);
    addChild(caption);

    OrvantaRichLabel* value = TTFLabelHelper::createRichLabel("", kFontSize, 99999);
    value->setDefaultOutLineColor(kOutline);
    value->setDefaultOutLineSize(2);
    value->setAnchorPoint({0, 0.5f});
    value->setPosition(100, y);
    addChild(value);
    return value;
}

void EnergyTimeRestoreNode::tick() {
    const EnergyCountdown seconds = EnergyCountdown::read();
    m_nextLabel->setString(getCountdownText(seconds.toNext));
    m_fullLabel->setString(getCountdownText(seconds.toFull));
}

}  // namespace Orvanta
