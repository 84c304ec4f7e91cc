#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The end of an arena fight.
class PvpResultLayer : public ModuleUI {
public:
    static PvpResultLayer* create(bool isWin) { return createObject<PvpResultLayer>(isWin); }
    using ModuleUI::init;
    bool init(bool isWin);
    void refreshRankLabel(int before, int after);
    void refreshRewardLabel(int count);
    void checkRankReward(int before, int after, int highest, int addGold);
};

}  // namespace Orvanta
