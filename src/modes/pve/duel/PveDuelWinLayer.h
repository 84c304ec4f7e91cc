#pragma once

#include "modes/pve/ModeResultLayer.h"

namespace Orvanta {

class OrvantaRichLabel;

// The end of a won duel: pays the level, and at a tap reports it and climbs the ladder.
class PveDuelWinLayer : public ModeResultLayer {
public:
    static PveDuelWinLayer* create() { return createObject<PveDuelWinLayer>(); }
    bool init() override;

private:
    void _showRewardInfo();
    void reveal();
    void _updateCoinGetLabel();
    void onAwaitedTap() override;
    static void _uploadDataToServer(const std::function<void()>& then);

    Node* m_infoNode = nullptr;
    OrvantaRichLabel* m_copperLabel = nullptr;
    int m_shownCopper = 0;
    // Of the level's own copper; the total has the battle's, too.
    int m_copperLeft = 0;
    int m_copperTotal = 0;
};

}  // namespace Orvanta
