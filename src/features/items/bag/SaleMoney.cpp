#include "features/items/bag/SaleMoney.h"

#include "config/records/ItemRecords.h"
#include "core/audio/audio_utils.h"

namespace Orvanta {

CoinType getSaleCurrency(const ItemDataInfo& item) {
    return static_cast<CoinType>(item.PriceType);
}

DeedPrice getSaleGain(const ItemDataInfo& item, int price) {
    const CoinType coin = getSaleCurrency(item);
    return {coin == CoinType::Gold || coin == CoinType::Copper ? -price : 0, coin};
}

void creditSale(const DeedPrice& gain) {
    audio_utils::playUISound("package_sell");
    gain.take();
}

}  // namespace Orvanta
