#include "server/pending/OpenDeed.h"

#include <cstdint>

#include "core/base/ClampedNumbers.h"
#include "player/money/Payment.h"
#include "record/GameRecord.h"
#include "record/json/DescribeRecord.h"

namespace Orvanta {

template <>
RecordFields<OpenDeed> describe() {
    return {{"gold", &OpenDeed::gold},
            {"copper", &OpenDeed::copper},
            {"spentGold", &OpenDeed::spentGold},
            {"spentCopper", &OpenDeed::spentCopper}};
}

OpenDeed OpenDeed::begin() {
    const GameRecord& player = *GameRecord::getInstance();
    return {player.m_saveGold, player.m_saveCopper, player.statistics_totalCostGold,
            player.statistics_totalCostCopper};
}

void OpenDeed::countPrice() const {
    if (gold < 0) return;
    const OpenDeed present = begin();
    const auto uncounted = [](int before, int after, int countedBefore, int counted) {
        return clampToInt(std::int64_t{before} - after - (std::int64_t{counted} - countedBefore));
    };
    const int goldPrice = uncounted(gold, present.gold, spentGold, present.spentGold);
    const int copperPrice = uncounted(copper, present.copper, spentCopper, present.spentCopper);
    if (goldPrice > 0) countGoldSpent(goldPrice);
    if (copperPrice > 0) countCopperSpent(copperPrice);
}

}  // namespace Orvanta
