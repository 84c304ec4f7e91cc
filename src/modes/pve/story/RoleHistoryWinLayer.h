#pragma once

#include "battle/ui/results/WinReport.h"
#include "modes/pve/ModeResultLayer.h"

namespace Orvanta {

// The end of a won stage of a character's story: draws its three rewards, and reports the win at a tap.
class RoleHistoryWinLayer : public ModeResultLayer {
public:
    static RoleHistoryWinLayer* create() { return createObject<RoleHistoryWinLayer>(); }
    bool init() override;

private:
    void _showRewardInfo();
    void reveal();
    void onAwaitedTap() override;

    Node* m_infoNode = nullptr;
    WinReport m_report{3};
};

}  // namespace Orvanta
