#pragma once

namespace engine {
class Armature;
class Label;
}  // namespace engine

namespace Orvanta {

class OperateLayer;

// The time that is left of a stage with a timer, among the battle's tips. It warns of the last half minute.
class StageTimeHint {
public:
    // A live match shows its seconds in a label of its own.
    StageTimeHint(OperateLayer& layer, Label& matchTimeLabel);

    void _updateTimeHint();
    void resetWinFailedParams();
    bool isInCriticalTime() const;
    void setVisible(bool isVisible) { m_node->setVisible(isVisible); }

private:
    void build();
    float secondsLeft() const;
    void setWarning(bool isWarning);

    OperateLayer& m_layer;
    Label& m_matchTimeLabel;
    RefPtr<Node> m_node = Node::create();
    Label* m_label = nullptr;
    Armature* m_timeWarnArmature = nullptr;
    // In seconds of the battle's time; -1 for none.
    int m_stageDeadline = -1;
    bool m_isWarning = false;
};

}  // namespace Orvanta
