/*
 * Loads the tooltip's layout and rewrites the clock and both energy countdowns every second. The
 * count of purchases is passed in and written once, so a newer count needs a new tooltip.
 */
#include "town/topbar/EnergyTimeTooltipNode.h"

#include <algorithm>

#include "app/platform/java/DeviceFacts.h"
#include "core/base/SecondsOfDay.h"
#include "core/layout/ChildBinder.h"
#include "core/text/TextHelpers.h"
#include "core/text/TimeTexts.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/text/Label.h"

#include "town/topbar/EnergyCountdown.h"

namespace Orvanta {
namespace {

std::string getCountdownText(int seconds) {
    // The -1 of an idle countdown becomes 0 and so reads as zero time, and anything beyond a day
    // is held at one day.
    return getCommonTimeStrHMSwithDot(std::clamp(seconds, 0, kSecondsOfDay));
}

// Device time in 24 hours, each part with two digits: 9:05:07 gives 09:05:07.
std::string getClockText() {
    int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0;
    GetNowTime(year, month, day, hour, minute, second);
    return createStringFromFormat("%02d:%02d:%02d", hour, minute, second);
}

}  // namespace

bool EnergyTimeTooltipNode::init(int bought, int allowed) {
    Node* root = layout_loader::load("UI/Common/EnergyTimeNode.csb");
    // Fails before any label is bound, so tick() is not scheduled with null labels.
    if (!root) return false;
    addChild(root);
    Label* countLabel = nullptr;
    bindChildren(root, {bind("next-time-label", m_nextLabel), bind("all-time-label", m_fullLabel),
                        bind("time-label", m_clockLabel), bind("buy-count-label", countLabel)});
    countLabel->setString(createStringFromFormat("%d/%d", bought, allowed));
    // Must follow the binding, as it writes to all three labels.
    tick();
    schedule([this](float) { tick(); }, 1, "TopFrameNodeUpdate");
    return true;
}

void EnergyTimeTooltipNode::tick() {
    const EnergyCountdown seconds = EnergyCountdown::read();
    m_clockLabel->setString(getClockText());
    m_nextLabel->setString(getCountdownText(seconds.toNext));
    m_fullLabel->setString(getCountdownText(seconds.toFull));
}

}  // namespace Orvanta
