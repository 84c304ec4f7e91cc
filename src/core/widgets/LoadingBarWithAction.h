#pragma once

#include <functional>
#include <string>

#include "engine/ui/LoadingBar.h"

namespace Orvanta {

// A bar that moves to its new value in whole percents. It moves on stage only.
class LoadingBarWithAction : public LoadingBar {
public:
    using DoneCallback = std::function<void(float percent)>;

    static LoadingBarWithAction* create(const std::string& picture, int percent);
    using Widget::init;
    bool init(const std::string& picture, int percent);

    // At least one percent a second. The callback may start the next movement.
    void setPercentWithAction(int target, float duration, DoneCallback doneCallback = nullptr);
    // Where the next movement starts; the picture stays.
    void setCurrenPercent(int percent) { m_currentPercent = m_targetPercent = percent; }
    // Shown at once, and the next movement starts from there.
    void jumpToPercent(float percent);
    void update(float dt) override;

private:
    int m_currentPercent = 0;
    int m_targetPercent = 0;
    float m_speed = 0;  // percents a second
    float m_accumulated = 0;
    DoneCallback m_doneCallback;
};

}  // namespace Orvanta
