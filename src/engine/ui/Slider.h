#pragma once

#include <string>

#include "engine/ui/Widget.h"

namespace engine {

// Shows a whole percentage along its width; takes no touches.
class Slider : public Widget {
public:
    static Slider* create(const std::string& picture = "");
    using Widget::init;
    bool init(const std::string& picture);

    void loadTexture(const std::string& name);
    void setPercent(int percent);
    int getPercent() const { return m_percent; }

private:
    int m_percent = 0;
};

}  // namespace engine
