#include "features/items/bag/SaleMoney.h"

#include "config/records/ItemRecords.h"
#include "core/audio/audio_utils.h"
#include "core/base/ClampedNumbers.h"
#include "record/GameRecord.h"

namespace Orvanta {

CoinType getSaleCurrency(const ItemDataInfo& item) {
    return static_cast<CoinType>(item.PriceType);
}

void creditSale(const ItemDataInfo& item, int price) {
    audio_utils::playUISound("package_sell");
    GameRecord& record = *GameRecord::getInstance();
    if (getSaleCurrency(item) == CoinType::Gold) record.setGoldCoin(clampedSum(record.m_saveGold, price));
    if (getSaleCurrency(item) == CoinType::Copper)
        record.setCopperCoin(clampedSum(record.m_saveCopper, price));
}

}  // namespace Orvanta
