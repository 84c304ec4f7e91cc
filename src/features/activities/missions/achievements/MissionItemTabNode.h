#pragma once

#include "core/layout/loadWidget.h"
#include "features/activities/missions/MissionRewardGrid.h"
#include "features/activities/missions/achievements/AchievementRow.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace Orvanta {

class OrvantaRichLabel;

// An achievement in the mission window's tab: its progress and rewards, and the button that claims them.
class MissionItemTabNode : public AchievementRow {
public:
    static MissionItemTabNode* create() { return createObject<MissionItemTabNode>(); }
    static MissionItemTabNode* createFromCSB(const std::string& file) {
        return loadWidget<MissionItemTabNode>(file);
    }
    void initAfterCSBLoaded() override;

    void setMission(Mission* mission, bool hasGot) override;

private:
    void showClaimState(bool isComplete, bool hasGot);

    Label* m_title = nullptr;
    Label* m_description = nullptr;
    OrvantaRichLabel* m_progress = nullptr;
    Widget* m_claimButton = nullptr;
    Sprite* m_statePicture = nullptr;
    Node* m_glow = nullptr;
    MissionRewardGrid m_rewards;
};

}  // namespace Orvanta
