#pragma once

#include "engine/actions/Action.h"

namespace engine {

// An action of a known length. Subclasses put their target where it stands after a share of the way; the last
// share is exactly 1.
class TimedAction : public Action {
public:
    explicit TimedAction(float seconds) : m_duration(seconds) {}

    void startWithTarget(Node* target) override;
    float step(float dt) override;
    bool isDone() const override { return m_done; }
    float getDuration() const { return m_duration; }

    virtual void progress(float share) = 0;

private:
    float m_duration;
    double m_elapsed = 0;
    bool m_done = false;
};

}  // namespace engine
