// What gold and VIP levels bring.
#include <ranges>

#include "journeys/weeks/Errands.h"

namespace Orvanta {
namespace {

bool takeCards(DailyPlayer& player) {
    if (!player.isShown("mothCardBtn")) return false;
    player.open("mothCardBtn");
    const bool hasTaken = takeGifts() > 0;
    closeAll();
    return hasTaken;
}

bool takeFirstGifts(DailyPlayer& player) {
    constexpr int kTiers = 3;
    if (!player.hasDot("firstCashBtn")) return false;
    player.open("firstCashBtn");
    for (int tier = 1; tier <= kTiers; ++tier) {
        player.tap("tagBtn" + std::to_string(tier));
        takeGifts();
    }
    closeAll();
    return true;
}

// One for each level, from the present one down.
bool takePerks(DailyPlayer& player) {
    const auto waits = [&](int level) { return !record().getIsGetVipTequan(level); };
    const int highest = record().getVipLev();
    if (!std::ranges::any_of(std::views::iota(1, highest + 1), waits)) return false;
    player.open("vipBtn");
    player.tap("TequanBtn");
    for (int level = highest; level > 0; --level) {
        if (waits(level)) player.tap("FlingquNode");
        player.wait(1);
        if (level > 1) player.tap("leftArrowBtn");
    }
    closeAll();
    return true;
}

// Energy, and with it experience, until all of the town is open.
bool buyExperience(DailyPlayer& player) {
    if (record().getFuncIsUnlock(FuncUIType::WorldMatch)) return false;
    player.open("addBtn3");
    player.press("buy-bwl", {"buyEnergy"});
    closeAll();
    return player.sweepStage("stage19");
}

}  // namespace

const std::vector<Errand> kPaid{{std::nullopt, takeCards},
                                {std::nullopt, takeFirstGifts},
                                {std::nullopt, becomeVip},
                                {std::nullopt, takePerks},
                                {std::nullopt, buyExperience}};

}  // namespace Orvanta
