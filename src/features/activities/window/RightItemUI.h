#pragma once

#include "engine/ui/Widget.h"
#include "features/activities/activities/ActivityRef.h"

namespace engine {
class Label;
}  // namespace engine

namespace Orvanta {

class OrvantaRichLabel;
class RewardUI;

// The pane for activities without a tab: period, description and the reward of the first step.
class RightItemUI : public Widget {
public:
    static RightItemUI* create() { return createObject<RightItemUI>(); }
    bool init() override;
    void setActivity(const ActivityRef& activity);

private:
    void layOutDownwards();

    // Its children are the lines, from the top.
    Node* m_holder = nullptr;
    Label* m_timeLabel = nullptr;
    OrvantaRichLabel* m_descLabel = nullptr;
    RewardUI* m_reward = nullptr;
    ActivityRef m_activity;
};

}  // namespace Orvanta
