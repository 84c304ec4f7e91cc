#pragma once

#include "battle/ui/results/PatientExit.h"
#include "modes/pve/ModeResultLayer.h"
#include "record/types/PveDuelStageData.h"

namespace Orvanta {

class OrvantaRichLabel;

// The end of a won duel, which it reports: when that is accepted the level is paid, and the ladder climbed.
class PveDuelWinLayer : public ModeResultLayer {
public:
    static PveDuelWinLayer* create() { return createObject<PveDuelWinLayer>(); }
    bool init() override;

private:
    void _showRewardInfo();
    void reveal();
    void _updateCoinGetLabel();
    void onAwaitedTap() override;
    void _uploadDataToServer();

    PveDuelStageData m_stage;
    Node* m_infoNode = nullptr;
    OrvantaRichLabel* m_copperLabel = nullptr;
    int m_shownCopper = 0;
    // Of the level's own copper; the total has the battle's, too.
    int m_copperLeft = 0;
    int m_copperTotal = 0;
    PatientExit m_exit;
};

}  // namespace Orvanta
