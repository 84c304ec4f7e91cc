#pragma once

#include "player/time/secondsUntil.h"
#include "record/types/FulikaData.h"

namespace Orvanta {

// Its "buyStatus", but whoever's card has ended may buy it again.
inline int getFulikaStatus(const FulikaData& card) {
    return card.end_time > 0 && secondsUntil(card.end_time) <= 0 ? 0 : card.buyStatus;
}

}  // namespace Orvanta
