/*
 * Takes apart the packed texts of a room's record and works out what things cost. Bed names and
 * price entries go through the same split at the last colon, each with its own default for a
 * missing number.
 */
#include "modes/pve/study/StudyRoomRules.h"

#include "config/tables/ParameterTables.h"
#include "core/text/TextHelpers.h"
#include "modes/pve/getGradeColor.h"
#include "player/money/Payment.h"
#include "record/GameRecord.h"
#include "record/types/StudyRoomData.h"

namespace Orvanta {

namespace {

// An id or a key may have colons of its own.
std::pair<std::string, int> splitAtLastColon(const std::string& text, int missing) {
    const std::size_t colon = text.rfind(':');
    // "a:b:3" gives "a:b" and 3, and "a" gives "a" and the default. A tail that is no number, as
    // in "a:", gives 0.
    if (colon == std::string::npos) return {text, missing};
    return {text.substr(0, colon), std::atoi(text.c_str() + colon + 1)};
}

}  // namespace

BedName BedName::of(const std::string& bedName) {
    const auto [key, grade] = splitAtLastColon(bedName, 0);
    // A grade without a colour gives black.
    return {key, getGradeColor(grade).value_or(Color3B(0, 0, 0))};
}

bool checkNeedItemIsEnough(const StudyRoomData& room, std::vector<std::string>& itemIds,
                           std::vector<int>& counts) {
    bool isEnough =
        getOwnedCoins(room.uploadCoinTp == 1 ? CoinType::Gold : CoinType::Copper) >= room.uploadNeedCoin;
    // Goes on after a shortage, as callers need the full lists. "12:3,15" means three of 12 and
    // one of 15.
    for (const std::string& entry : splitToStringList(room.uploadNeedItems, ",")) {
        const auto [itemId, count] = splitAtLastColon(entry, 1);
        itemIds.push_back(itemId);
        counts.push_back(count);
        if (GameRecord::getInstance()->getItemInfoItemCount(itemId) < count) isEnough = false;
    }
    return isEnough;
}

std::string getStudyYieldId(const StudyRoomData& room) {
    // Without a comma, find gives npos and substr takes the whole text.
    return room.getItemIds.substr(0, room.getItemIds.find(','));
}

int getQuickDonePrice(int rarity, int starLevel, float effectK) {
    // With parameters 10, 5 and 20, rarity 3, star level 2 and effectK 1.5, the price is (30 + 10
    // + 20) * 1.5 = 90.
    const float base = static_cast<float>(rarity) * getFormulaParam("hangupCost1_a", 1) +
                       static_cast<float>(starLevel) * getFormulaParam("hangupCost1_b", 1) +
                       getFormulaParam("hangupCost1_c", 1);
    return Value(base * effectK).asInt();
}

}  // namespace Orvanta
