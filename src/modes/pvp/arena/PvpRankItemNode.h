#pragma once

#include "engine/ui/Widget.h"

namespace Orvanta {

struct PvpBoardData;

// In whole percent; 0 without a fight.
int getWinRate(const PvpBoardData& player);

// One player of the arena's leaderboard, as a row.
class PvpRankItemNode : public Widget {
public:
    static PvpRankItemNode* create(const PvpBoardData& player) {
        return createObject<PvpRankItemNode>(player);
    }
    using Widget::init;
    bool init(const PvpBoardData& player);
};

}  // namespace Orvanta
