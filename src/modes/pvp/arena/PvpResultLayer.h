#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The end of an arena fight: the new rank and the coins. Any touch leads back to the arena.
class PvpResultLayer : public ModuleUI {
public:
    static PvpResultLayer* create(bool isWin) { return createObject<PvpResultLayer>(isWin); }
    using ModuleUI::init;
    bool init(bool isWin);

    // Out of the battle, behind the loading screen above this host.
    static void leaveForArena(Node& host);

    void refreshRankLabel(int before, int after);
    void refreshRewardLabel(int count);
    // For a best rank: pays the gold, and tells of it.
    void checkRankReward(int before, int after, int highest, int addGold);

private:
    void leaveOnTouch();

    bool m_isLeaving = false;
};

}  // namespace Orvanta
