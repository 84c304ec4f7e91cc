#pragma once

namespace Orvanta {

// How a slot opens; the numbers are data.
enum class PolicySlotCriteriaType : int {
    Never = -1,
    Free = 0,
    Gold = 1,
    Stage = 2,
    TeamLevel = 3,
    VipLevel = 4,
    CharacterCount = 5,
    PieceCount = 6,
    Copper = 7,
};

// The rule of one slot of the formation.
struct PolicySlotCfg {
    PolicySlotCriteriaType type = PolicySlotCriteriaType::Never;
    // A level, a count or a price.
    int targetNum = 0;
    // A stage.
    std::string targetStr;
    // The slots that must be open before it.
    std::vector<int> prevs;
};

}  // namespace Orvanta
