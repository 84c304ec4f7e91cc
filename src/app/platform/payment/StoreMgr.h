#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "app/platform/payment/IStoreObserver.h"
#include "app/platform/payment/PayParams.h"
#include "core/base/Observable.h"
#include "core/base/Singleton.h"
#include "record/json/Json.h"
#include "record/types/StoreProductData.h"

namespace Orvanta {

// The products on sale for real money, and when each gives double gold again.
class StoreMgr : public Singleton<StoreMgr>, public Observable<IStoreObserver> {
public:
    const std::vector<StoreProductData>& getProducts() const { return m_products; }
    void setProducts(const std::vector<StoreProductData>& products) { m_products = products; }
    bool hasProducts() const { return !m_products.empty(); }
    // Null for an unknown product.
    const StoreProductData* getProduct(const std::string& id) const;
    static bool isCardItem(const StoreProductData& product);

    bool isDoubleForBuy(const std::string& id) const;
    // In server time; -1 for what the player never bought.
    int getNextBuyTime(const std::string& id) const;

    // The store that this build sells through; empty until a server is entered.
    const std::string& getStoreChannel() const { return m_storeChannel; }

    // What every payment channel is told of a purchase and of its buyer.
    static PayParams makePayParams(const StoreProductData& product);

    // Asks the server what is on sale. False, also for `done`, while it is being asked.
    bool reqRefreshStore(const std::function<void(bool)>& done);

    void loadOnlineRecord(const JsonValue& record);
    // The products stay.
    void forgetPlayer();
    // The server has confirmed an order.
    void buySuccessImp(const std::string& productId, const JsonValue& reply);

private:
    std::string m_storeChannel;
    std::map<std::string, std::uint64_t> m_nextBuyTimes;
    std::vector<StoreProductData> m_products;
    // On the clock that never jumps; 0: nobody asks.
    double m_refreshEnd = 0;
};

}  // namespace Orvanta
