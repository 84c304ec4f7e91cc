/*
 * Keeps a constant table of currencies, so that the shops can ask for a confirm limit, tell of a
 * shortage or report a cost without branching on the coin. A caller gets its row from of and calls
 * the methods on it. Null fields in a row switch those methods to their fallbacks.
 */
#include "features/shop/shops/ShopCurrency.h"

#include "app/platform/analytics/umengadapter.h"
#include "config/LocaleManager.h"
#include "config/tables/getWholeParam.h"
#include "core/audio/audio_utils.h"
#include "core/windows/CommonAlerts.h"
#include "player/money/CoinShortage.h"
#include "player/money/CurrencyReports.h"

namespace Orvanta {

namespace {

// Gold has no report function because reportCost handles it by its coin. A row with a shortage key
// needs a sound too, as tellShortage uses both together.
constexpr ShopCurrency kCurrencies[] = {
    {CoinType::Gold, "shopConfirmLimit_b", "id_buyConfirmTipsGold_%d_%s"},
    {CoinType::Copper, "shopConfirmLimit_a", "id_buyConfirmTipsCopper_%d_%s", costCopper,
     "Cost_RandomShopCoin"},
    {CoinType::Pvp, "shopConfirmLimit_c", "id_buyConfirmTipsPvpCoin_%d_%s", costPvpCoin,
     "Cost_RandomShopPvpCoin", "id_pvpCoin_notEnough", "paopao_fail"},
    {CoinType::Guild, "shopConfirmLimit_d", "id_buyConfirmTipsGuildCoin_%d_%s", costGuildCoin,
     "Cost_RandomShopGuildCoin", "id_guildCoin_notEnough", "rdshop_buyFailed"},
    {CoinType::Duel, "shopConfirmLimit_e", "id_buyConfirmTipsDuelCoin_%d_%s", costDuelCoin,
     "Cost_RandomShopDuelCoin", "id_duelCoin_notEnough", "rdshop_buyFailed"},
};
constexpr ShopCurrency kUnknown{CoinType{}, nullptr, "id_buyConfirmTipsCopper_%d_%s"};

}  // namespace

// The result refers to constant data that lives as long as the program, so callers may keep the
// reference.
const ShopCurrency& ShopCurrency::of(int priceType) {
    const auto found = std::ranges::find(kCurrencies, static_cast<CoinType>(priceType), &ShopCurrency::coin);
    return found == std::end(kCurrencies) ? kUnknown : *found;
}

// Without a key the limit is 0, so even a price of 1 lies above it.
int ShopCurrency::getConfirmLimit() const {
    return confirmLimitKey ? getWholeParam(confirmLimitKey, 1) : 0;
}

void ShopCurrency::tellShortage() const {
    if (!shortageKey) {
        showNoCoinAlert(coin, "ItemShopUI");
        return;
    }
    audio_utils::playUISound(shortageSound);
    showNotice(localized(shortageKey));
}

void ShopCurrency::reportCost(const std::string& itemId, int price) const {
    if (coin == CoinType::Gold) umengadapter::buy(itemId, 1, price, "", "", "");
    if (report) report(event, price);
}

}  // namespace Orvanta
