#pragma once

#include <array>
#include <string>

#include "battle/ui/sweep/FightSweepUI.h"
#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"
#include "player/notices/IGlobalObserver.h"

namespace engine {
class Label;
}

namespace Orvanta {

class ButtonWithLabel;
class ChooseRoleNode;
class FightSweepConfirmUI;
class ItemBoxWithText;
struct SimpleInfo;
struct SweepRules;

// One stage of a character's story: its drops, its price and the team, to be fought or swept.
class RoleHistoryPreFightUI : public ModuleUI, public GuideHelper, public IGlobalObserver {
public:
    static RoleHistoryPreFightUI* create() { return createObject<RoleHistoryPreFightUI>(); }
    RoleHistoryPreFightUI();
    ~RoleHistoryPreFightUI() override;
    bool init() override;
    void setStageInfo(const std::string& stageId, int entriesLeft);
    void refreshSuggestPowerLabel();
    void followRecord();

    void enableUItouch(bool isEnabled) override;
    void registerNeedToGuideNode() override;
    void OBS_sweepChanged() override;

    std::function<void()> m_afterSweep;

private:
    struct DropItem {
        ItemBoxWithText* box = nullptr;
        Label* name = nullptr;
    };

    const SimpleInfo& getStage() const;
    void addDropSlots();
    void showDrops();
    void fight();
    void goOn();
    SweepRules getSweepRules() const;
    void offerSweep();
    void fillQuestion(FightSweepConfirmUI& question) const;
    void sweep(FightSweepConfirmUI& question, bool isTen);
    void onSwept(const FightSweepUI::DataParam& result);

    ButtonWithLabel* m_fightButton = nullptr;
    ButtonWithLabel* m_sweepButton = nullptr;
    ChooseRoleNode* m_team = nullptr;
    std::array<DropItem, 3> m_drops;

    std::string m_stageId;
    int m_entriesLeft = -1;
};

}  // namespace Orvanta
