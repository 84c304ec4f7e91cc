/*
 * Shows the shared mission list in a layout of its own, with a close button that works only while
 * the window is on top.
 */
#include "modes/pve/wanted/WantedMainUI.h"

#include "player/notices/RecordViews.h"

namespace Orvanta {

namespace {

const FollowsRecord<WantedMainUI> kFollows(&WantedMainUI::fetchMissions);

}  // namespace

bool WantedMainUI::init() {
    if (!initWithList("UI/WantedUI/wantedMainLayer.csb", [this] { closeIfOnTop(); })) return false;
    return true;
}

}  // namespace Orvanta
