#pragma once

#include <map>
#include <string>

#include "core/base/Observable.h"
#include "features/shop/offers/IVipGiftObserver.h"
#include "record/json/Json.h"

namespace Orvanta {

struct VipGiftConfigData {
    std::string Id;
    std::string Name;
    int VipLv = 0;
    // With commas between.
    std::string Reward;
    // How often a player may buy it.
    int Times = 0;
    int PriceType = 0;
    float Price = 0;
    std::string giftSrc;
};

// The gift bags of the VIP levels.
class VipGiftManager : public Observable<IVipGiftObserver> {
public:
    static VipGiftManager* getInstance();

    // Replaces the gift bags.
    void loadConfig(const JsonValue& config);
    void loadRecord(JsonValue& record, JsonAllocator& allocator);
    void forgetPlayer();

    // Null for an unknown bag.
    const VipGiftConfigData* getGiftConfigData(const std::string& giftId) const;
    int getHaveBuyTime(const std::string& giftId) const;
    bool canBuyGift(const std::string& giftId) const;
    bool isSoldOut(const std::string& giftId) const;
    // Also asks the purse.
    bool checkBuyGift(const std::string& giftId, bool pay) const;
    // True when the server is asked. The observers hear the outcome in any case.
    bool asyncBuyGift(const std::string& giftId);

private:
    // The key of the text that says why not, or null.
    const char* findRefusal(const std::string& giftId) const;
    void tell(bool ok, const std::string& giftId, const std::string& message);

    std::map<std::string, VipGiftConfigData> m_giftCfg;
    std::map<std::string, int> m_boughtTimes;
};

}  // namespace Orvanta
