#pragma once

#include <string>

#include "engine/ui/Widget.h"

namespace engine {

class WidgetPicture;

// Shows a whole percentage by a knob along its width; takes no touches.
class Slider : public Widget {
public:
    static Slider* create(const std::string& knob = "");
    Slider();
    using Widget::init;
    bool init(const std::string& knob);

    void loadTexture(const std::string& knob);
    void setPercent(int percent);
    int getPercent() const { return m_percent; }

    void setContentSize(const Size& size) override;

private:
    void placeKnob();

    WidgetPicture* m_knob;
    int m_percent = 0;
};

}  // namespace engine
