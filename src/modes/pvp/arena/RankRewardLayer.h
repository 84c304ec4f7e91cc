#pragma once

#include <string>

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The new rank, with by how much it has risen or fallen. May have markup.
std::string describeNewRank(int before, int after);

// Tells of the gold for the best rank that the player has had so far.
class RankRewardLayer : public ModuleUI {
public:
    static RankRewardLayer* create(int before, int after, int gold) {
        return createObject<RankRewardLayer>(before, after, gold);
    }
    using ModuleUI::init;
    bool init(int before, int after, int gold);
};

}  // namespace Orvanta
