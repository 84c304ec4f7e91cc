#pragma once

#include "engine/base/Ref.h"

namespace engine {

class Node;

// Something that a node does over time. Subclasses may step inner actions by hand.
class Action : public Ref {
public:
    // Called just before the first step.
    virtual void startWithTarget(Node* target) { m_target = target; }
    // Uses up to dt and answers what is left of it once the action is done; else 0.
    virtual float step(float dt) = 0;
    virtual bool isDone() const = 0;
    // Deep, and not started.
    virtual Action* clone() const = 0;

    Node* getTarget() const { return m_target; }
    void setTag(int tag) { m_tag = tag; }
    int getTag() const { return m_tag; }
    // Replaces the node's own time scale for this action; inner actions follow the outermost.
    void setUpdateTimeScale(float scale) override {
        Ref::setUpdateTimeScale(scale);
        m_hasOwnTimeScale = true;
    }
    bool hasOwnTimeScale() const { return m_hasOwnTimeScale; }

private:
    Node* m_target = nullptr;
    int m_tag = -1;
    bool m_hasOwnTimeScale = false;
};

}  // namespace engine
