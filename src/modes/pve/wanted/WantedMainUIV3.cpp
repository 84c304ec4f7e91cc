#include "modes/pve/wanted/WantedMainUIV3.h"

#include "core/layout/ScreenHelpers.h"
#include "engine/director/Director.h"

namespace Orvanta {

bool WantedMainUIV3::init() {
    const auto close = [this] {
        if (closeListener) closeListener(this);
    };
    if (!initWithList("UI/WantedUI/wantedMainLayerV3.csb", close)) return false;
    Node& background = *ChildBinder(m_rootNode).g<Node*>("fill-bg");
    background.setScale(background.getScale() * getScreenScale());
    const Size screen = Director::instance().getWinSize();
    setPosition(screen.width / 2, screen.height / 2);
    return true;
}

}  // namespace Orvanta
