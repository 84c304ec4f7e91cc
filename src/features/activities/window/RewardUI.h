#pragma once

#include <string>

#include "engine/ui/Widget.h"
#include "features/activities/activities/ActivityRef.h"

namespace engine {
class Button;
}  // namespace engine

namespace Orvanta {

class OrvantaRichLabel;

// One step of an activity without a tab: condition, rewards and a button that claims them from the server.
class RewardUI : public Widget {
public:
    static RewardUI* create() { return createObject<RewardUI>(); }
    bool init() override;
    void setActivity(const ActivityRef& activity, int step);
    void getReward();

private:
    void onClaimed(const ActivityRef& activity, int step);
    void refreshButton();
    void _changeBtnBg(const std::string& picture);

    Node* m_layout = nullptr;
    OrvantaRichLabel* m_conditionLabel = nullptr;
    Button* m_getButton = nullptr;
    ActivityRef m_activity;
    int m_step = 0;
};

}  // namespace Orvanta
