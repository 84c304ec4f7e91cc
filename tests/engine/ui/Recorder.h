#pragma once

#include <vector>

#include "engine/ui/Widget.h"

// The touch events that a widget has sent, in order.
class Recorder {
public:
    explicit Recorder(engine::Widget* widget) {
        widget->addTouchEventListener([this](engine::Ref*, engine::Widget::TouchEventType type) {
            m_events.push_back(static_cast<int>(type));
        });
    }
    Recorder(const Recorder&) = delete;

    std::vector<int> take() { return std::exchange(m_events, {}); }

private:
    std::vector<int> m_events;
};
