/*
 * Shows the shared mission list in the hub's layout, with the background spread over the screen
 * and the window at its centre. Closing is left to closeListener; without one, the close button
 * only finishes the guide step.
 */
#include "modes/pve/wanted/WantedMainUIV3.h"

#include "engine/director/Director.h"
#include "modes/pve/ModePage.h"
#include "player/notices/RecordViews.h"

namespace Orvanta {

namespace {

const FollowsRecord<WantedMainUIV3> kFollows(&WantedMainUIV3::fetchMissions);

}  // namespace

bool WantedMainUIV3::init() {
    const auto close = [this] {
        if (closeListener) closeListener(this);
    };
    if (!initWithList("UI/WantedUI/wantedMainLayerV3.csb", close)) return false;
    bindChildren(m_rootNode, {coverScreen("fill-bg")});
    const Size screen = Director::instance().getWinSize();
    setPosition(screen.width / 2, screen.height / 2);
    return true;
}

}  // namespace Orvanta
