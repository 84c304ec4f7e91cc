#pragma once

#include "battle/ui/results/WinReport.h"
#include "battle/world/guide/GuideHelper.h"
#include "features/characters/popups/TeamLevelUpLayer.h"
#include "modes/pve/ModeResultLayer.h"

namespace engine {
class ListView;
}

namespace Orvanta {

class RoleLevelInfoUI;

// The end of a team raid or a trial: gives what the stage yields, and reports the win at a tap.
class RaidResultLayer : public ModeResultLayer, public GuideHelper {
public:
    static RaidResultLayer* create(bool isWin, bool isTrial) {
        return createObject<RaidResultLayer>(isWin, isTrial);
    }
    using ModuleUI::init;
    bool init(bool isWin, bool isTrial);

private:
    // The trial for experience.
    bool _showExpResultInfo();
    void countExp(int experience, std::function<void()> then);
    void celebrateLevel(const TeamLevelUpLayer::Params& change);
    void giveVipExp();

    // The team raid, and the trial for copper.
    bool _showRewardInfo();
    void drawCopper();
    void giveRewards();
    void revealRewards();
    void giveTeamExp(int experience);
    void showCopper();

    void allowClosing();
    void onAwaitedTap() override;
    void leave() const;

    bool m_isTrial = false;
    RoleLevelInfoUI* m_levelPanel = nullptr;
    ListView* m_rewardList = nullptr;
    Node* m_copperPlace = nullptr;
    Label* m_copperLabel = nullptr;
    int m_copper = 0;
    int m_vipCopper = 0;
    WinReport m_report{3};
};

}  // namespace Orvanta
