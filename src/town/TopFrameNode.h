#pragma once

#include "core/base/Singleton.h"
#include "engine/scene/Node.h"

namespace Orvanta {

// The bar above the town and its windows: money, energy, level. One for the whole run.
class TopFrameNode : public Node, public Singleton<TopFrameNode> {
public:
    void refreshCoinNum();
    void refreshEnergyNum();
    void refreshVisualBattlePoint();
    void refreshGoldNum();
    void refreshCopperNum();
    void refreshVipLev();
    // Level, experience and name.
    void refreshCharInfo(bool withBattlePoint);

    // Seconds to the next point of energy, or -1 while nobody counts.
    int m_energySecondsLeft = -1;
};

}  // namespace Orvanta
