#include "features/shop/offers/VipGiftManager.h"

#include "config/LocaleManager.h"
#include "core/base/FindRecord.h"
#include "player/money/DeedPrice.h"
#include "player/money/Payment.h"
#include "record/GameRecord.h"
#include "record/PlayerScoped.h"
#include "record/json/JsonReader.h"
#include "server/functions/WebServersCustom.h"
#include "server/transport/DeedQueue.h"

namespace Orvanta {

namespace {

const PlayerScoped kForget([] { VipGiftManager::getInstance()->forgetPlayer(); });

VipGiftConfigData readGift(const JsonValue& entry) {
    return {.Id = JsonReader::getString(entry, "Id", ""),
            .Name = JsonReader::getString(entry, "Name", ""),
            .VipLv = JsonReader::getInt(entry, "VipLv", 0),
            .Reward = JsonReader::getString(entry, "Reward", ""),
            .Times = JsonReader::getInt(entry, "Times", 0),
            .PriceType = JsonReader::getInt(entry, "PriceType", 0),
            .Price = JsonReader::getFloat(entry, "Price", 0),
            .giftSrc = JsonReader::getString(entry, "giftSrc", "")};
}

}  // namespace

VipGiftManager* VipGiftManager::getInstance() {
    static VipGiftManager instance;
    return &instance;
}

void VipGiftManager::loadConfig(const JsonValue& config) {
    m_giftCfg.clear();
    const JsonValue* gifts = JsonReader::find(config, "gift_bag_cfg");
    if (!gifts || !gifts->IsObject()) return;
    for (const auto& gift : gifts->GetObject()) m_giftCfg[gift.name.GetString()] = readGift(gift.value);
}

void VipGiftManager::loadRecord(JsonValue& record, JsonAllocator&) {
    m_boughtTimes.clear();
    JsonReader::getValueByKey(record, "gift", m_boughtTimes);
}

void VipGiftManager::forgetPlayer() {
    m_boughtTimes.clear();
}

const VipGiftConfigData* VipGiftManager::getGiftConfigData(const std::string& giftId) const {
    return findRecord(m_giftCfg, giftId);
}

int VipGiftManager::getHaveBuyTime(const std::string& giftId) const {
    const int* times = findRecord(m_boughtTimes, giftId);
    return times ? *times : 0;
}

bool VipGiftManager::canBuyGift(const std::string& giftId) const {
    return !findRefusal(giftId);
}

bool VipGiftManager::isSoldOut(const std::string& giftId) const {
    const VipGiftConfigData* gift = getGiftConfigData(giftId);
    return gift && getHaveBuyTime(giftId) >= gift->Times;
}

bool VipGiftManager::checkBuyGift(const std::string& giftId, bool pay) const {
    if (!canBuyGift(giftId)) return false;
    const VipGiftConfigData& gift = *getGiftConfigData(giftId);
    return checkCanPayCost(Value(gift.Price).asInt(), static_cast<CoinType>(gift.PriceType), pay);
}

bool VipGiftManager::asyncBuyGift(const std::string& giftId) {
    if (const char* refusal = DeedQueue::isBusy() ? "ing" : findRefusal(giftId)) {
        tell(false, giftId, localized(refusal));
        return false;
    }
    const auto take = [this, giftId](bool isOk, const Value&) {
        if (isOk) ++m_boughtTimes[giftId];
        tell(isOk, giftId, isOk ? "" : localized("id_buy_failed"));
    };
    const VipGiftConfigData& gift = *getGiftConfigData(giftId);
    WebServersCustom::sendCustomMsg(
        "buy_vip_gift", ValueMap{{"id", giftId}},
        afterPaying(Value(gift.Price).asInt(), static_cast<CoinType>(gift.PriceType), take));
    return true;
}

const char* VipGiftManager::findRefusal(const std::string& giftId) const {
    const VipGiftConfigData* gift = getGiftConfigData(giftId);
    if (!gift) return "id_vg_no_gift";
    if (GameRecord::getInstance()->getVipLev() < gift->VipLv) return "id_vg_level_limit";
    return isSoldOut(giftId) ? "id_vg_times_limit" : nullptr;
}

void VipGiftManager::tell(bool ok, const std::string& giftId, const std::string& message) {
    notify(&IVipGiftObserver::OBS_HaveBuyVipGift, ok, giftId, message);
}

}  // namespace Orvanta
