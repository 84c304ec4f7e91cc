#pragma once

#include "core/layout/loadWidget.h"
#include "engine/ui/Widget.h"
#include "features/activities/missions/MissionRewardGrid.h"
#include "features/activities/missions/MissionRow.h"

namespace engine {
class Label;
}

namespace Orvanta {

class OrvantaRichLabel;

// A daily mission. Its button claims it when it is done, and until then leads to where it is done.
class DayMissionItemNode : public MissionRow {
public:
    static DayMissionItemNode* create() { return createObject<DayMissionItemNode>(); }
    static DayMissionItemNode* createFromCSB(const std::string& file) {
        return loadWidget<DayMissionItemNode>(file);
    }
    void initAfterCSBLoaded() override;

    void setMission(Mission* mission, bool hasGot) override;
    void onClaimeBtnPressed(Ref* sender, Widget::TouchEventType type);
    void navTo();

    std::function<void(const Mission& mission)> m_navCallback;

private:
    Mission* findMission() const;
    void showTexts(Mission& mission);
    void showButton(bool isComplete, bool hasGot);
    void claimOffline(Mission& mission);
    void claimOnline();
    void onClaimed(const std::string& id, const ClaimedCallback& callback);

    OrvantaRichLabel* m_title = nullptr;
    OrvantaRichLabel* m_description = nullptr;
    Label* m_vitality = nullptr;
    Widget* m_button = nullptr;
    // A layout may do without these two.
    Label* m_progress = nullptr;
    Node* m_stamp = nullptr;
    MissionRewardGrid m_rewards;
};

}  // namespace Orvanta
