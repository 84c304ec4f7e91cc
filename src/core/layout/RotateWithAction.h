#pragma once

#include "engine/actions/Action.h"
#include "engine/base/RefPtr.h"

namespace Orvanta {

// Runs a movement and turns its node along the way, like an arrow.
class RotateWithAction : public Action {
public:
    static RotateWithAction* create(Action* inner);
    void initWithAction(Action* inner) { setInnerAction(inner); }
    void setInnerAction(Action* inner) { m_inner = inner; }

    void startWithTarget(Node* target) override;
    float step(float dt) override;
    bool isDone() const override { return m_inner->isDone(); }
    Action* clone() const override { return create(m_inner->clone()); }

private:
    RefPtr<Action> m_inner;
};

}  // namespace Orvanta
