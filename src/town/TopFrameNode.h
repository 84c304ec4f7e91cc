#pragma once

#include "core/Singleton.h"
#include "engine/scene/Node.h"

namespace Orvanta {

// The bar above the town and its windows: money, energy, level. One for the whole run.
class TopFrameNode : public Node, public Singleton<TopFrameNode> {
public:
    void refreshCoinNum();
    void refreshEnergyNum();
    void refreshVisualBattlePoint();
};

}  // namespace Orvanta
