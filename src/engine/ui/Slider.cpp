/*
 * Keeps a percentage and places a knob picture to show it. Loading a picture, a new percentage and
 * a new size all end in placeKnob, which works out the position afresh.
 */
#include "engine/ui/Slider.h"

#include "engine/ui/WidgetPicture.h"

namespace engine {

Slider* Slider::create(const std::string& knob) {
    return createObject<Slider>(knob);
}

Slider::Slider() {
    setAnchorPoint({0.5f, 0.5f});
    const RefPtr<WidgetPicture> knob = adopt(new WidgetPicture);
    addProtectedChild(knob);
    // A plain pointer: the picture lives on as a child after the local reference ends.
    m_knob = knob;
}

bool Slider::init(const std::string& knob) {
    if (!Widget::init()) return false;
    loadTexture(knob);
    return true;
}

void Slider::loadTexture(const std::string& knob) {
    m_knob->load(knob);
    placeKnob();
}

void Slider::setPercent(int percent) {
    m_percent = std::clamp(percent, 0, 100);
    placeKnob();
}

void Slider::setContentSize(const Size& size) {
    Widget::setContentSize(size);
    placeKnob();
}

void Slider::placeKnob() {
    const Size size = getContentSize(), knob = m_knob->getPictureSize();
    m_knob->fill(knob);
    // The knob's centre marks the value, so half of it sticks out at 0 and at 100. At 25 in a
    // width of 200, a knob 20 wide starts at 50 - 10 = 40.
    m_knob->setPosition(size.width * m_percent / 100 - knob.width / 2, (size.height - knob.height) / 2);
}

}  // namespace engine
