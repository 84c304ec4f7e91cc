#include "town/hub/BuildingTouch.h"

#include "battle/world/model/scenery/EnvObject.h"
#include "core/audio/audio_utils.h"
#include "core/windows/ModuleUI.h"
#include "engine/ui/Button.h"

namespace Orvanta {

namespace {

constexpr float kPressedScale = 1.1f;
// The world follows the finger, so a drag ends on the building that it began on.
constexpr float kLongestTap = 20;

}  // namespace

Widget* addTouchArea(EnvObject& house, const std::string& name) {
    Button* button = Button::create("UI/MainScene/fakeBtn.png");
    const Rect& custom = house.getCustomTouchBox();
    const bool isCustom = custom.size.width > 0 && custom.size.height > 0;
    const Rect box = house.getBoundingBox();
    const Rect area = isCustom ? custom : Rect(box.origin - house.getPosition(), box.size);
    button->setContentSize({1, 1});
    button->setAnchorPoint({0, 0});
    button->setPosition(area.origin);
    button->setScale(area.size.width, area.size.height);
    button->setSwallowTouches(false);
    button->setName(name);
    house.addChild(button);
    button->setAllGlobalZOrder(house.getGlobalZOrder());
    return button;
}

bool followBuildingTouch(Widget& touchArea, Widget::TouchEventType type) {
    using enum Widget::TouchEventType;
    if (type == moved) return false;
    playClickSound(type);
    touchArea.getParent()->setScale(type == began ? kPressedScale : 1);
    // A late answer may have opened a window under the finger.
    return type == ended && ModuleUI::s_waitingStack.empty() &&
           std::abs(touchArea.getTouchEndPosition().x - touchArea.getTouchBeganPosition().x) <= kLongestTap;
}

}  // namespace Orvanta
