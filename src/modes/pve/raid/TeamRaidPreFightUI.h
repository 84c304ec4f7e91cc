#pragma once

#include <string>

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"

namespace Orvanta {

class ChooseRoleNode;

// One stage of the team raid, and the choice of the three who fight it.
class TeamRaidPreFightUI : public ModuleUI, public GuideHelper {
public:
    static TeamRaidPreFightUI* create() { return createObject<TeamRaidPreFightUI>(); }
    bool init() override;
    void setStage(const std::string& stageName);
    void followRecord();
    void registerNeedToGuideNode() override;

private:
    void showEntries();
    void countTickets();
    void match();

    Node* m_matchButton = nullptr;
    ChooseRoleNode* m_team = nullptr;
    std::string m_stageName;
    bool m_hasEntry = false;
};

}  // namespace Orvanta
