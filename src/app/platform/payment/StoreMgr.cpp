/*
 * Holds the list of products and the player's times for double gold, and builds the purchase
 * description for the payment channels. The products come from the server through
 * `reqRefreshStore`, which lets one request run at a time and tells the observers when it is
 * answered. The times come with the player's record and again with each confirmed order, and
 * `isDoubleForBuy` combines them with the product's settings.
 */
#include "app/platform/payment/StoreMgr.h"

#include <algorithm>

#include "app/platform/channels/PlayerNames.h"
#include "config/LocaleManager.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Clock.h"
#include "record/GameRecord.h"
#include "record/PlayerScoped.h"
#include "record/json/JsonReader.h"
#include "record/types/ServerInfo.h"
#include "server/NetWorkTime.h"
#include "server/ServerSession.h"
#include "server/functions/WebServersPayments.h"

namespace Orvanta {
namespace {

constexpr const char* kDefaultStoreChannel = "t000116";
constexpr const char* kNextBuyTimes = "charge_item_time_map";
constexpr float kLowestPrice = 0.01f;
// Both time-outs of a request. A failed one is sent again from its alert only, which may never have opened.
constexpr double kLongestRefresh = 120;

const PlayerScoped kForget([] { StoreMgr::getInstance()->forgetPlayer(); });

std::string priceText(float price) {
    // "%g" drops trailing zeros: 6 gives "6" and 0.99 gives "0.99". A price of 0 is raised to
    // "0.01".
    return createStringFromFormat("%g", std::max(price, kLowestPrice));
}

}  // namespace

const StoreProductData* StoreMgr::getProduct(const std::string& id) const {
    const auto found = std::ranges::find(m_products, id, &StoreProductData::itemId);
    // Points into `m_products`, so it must not be kept across a `setProducts`, which may move or
    // drop the element.
    return found == m_products.end() ? nullptr : &*found;
}

bool StoreMgr::isCardItem(const StoreProductData& product) {
    return product.ItemType == StoreProductData::kTimedCard ||
           product.ItemType == StoreProductData::kForeverCard;
}

bool StoreMgr::isDoubleForBuy(const std::string& id) const {
    const StoreProductData* product = getProduct(id);
    // Unknown products, those without the offer and both kinds of card never give double.
    if (!product || product->double_open == 0 || isCardItem(*product)) return false;
    const int nextTime = getNextBuyTime(id);
    // Without a reset the offer holds until a time is recorded: -1 for never bought passes, 1 or
    // more doesn't.
    if (product->double_Reset == 0) return nextTime < 1;
    // With a reset it returns once the time has passed: for 1000 it is still false at 1000 and
    // true at 1001. The -1 of a product never bought lies in the past, so it gives double at once.
    return static_cast<int>(NetWorkTime::getTime()) > nextTime;
}

int StoreMgr::getNextBuyTime(const std::string& id) const {
    const auto found = m_nextBuyTimes.find(id);
    return found == m_nextBuyTimes.end() ? -1 : static_cast<int>(found->second);
}

PayParams StoreMgr::makePayParams(const StoreProductData& product) {
    const GameRecord& record = *GameRecord::getInstance();
    const ServerSession& servers = serverSession();
    const ServerInfo* server = servers.getCurrentServerInfo();
    // The texts "0" and "unlogin" stand in when no server is chosen, so every key is present and
    // callers can use `at`.
    return {{"ItemId", product.itemId},
            {"Product_Id", product.itemId},
            {"Product_Name", product.ItemName},
            {"Product_Desc", product.ItemName},
            {"Server_Id", server ? std::to_string(server->id) : "0"},
            {"Server_Name", server ? server->name : "unlogin"},
            {"Product_Price", priceText(product.price)},
            {"Product_Count", "1"},
            {"Role_Id", getNoTovixId(servers.getAccountName())},
            {"Role_Name", getNoname(record.getPlayerName())},
            {"Role_Level", std::to_string(record.getUserLevel())},
            {"Vip_Level", std::to_string(record.getVipLev())},
            {"Role_Grade", "1"},
            {"Role_Balance", "1"},
            {"Ratio", "10"},
            {"CoinNum", std::to_string(record.m_saveGold)},
            {"CoinName", localized("id_yb")},
            {"PartyName", localized("id_wu")}};
}

bool StoreMgr::reqRefreshStore(const std::function<void(bool)>& done) {
    // The end time serves as lock and time-out in one. Asked at uptime 50, it refuses further
    // requests until 170, unless an answer sets it back to 0 earlier.
    if (uptime() < m_refreshEnd) {
        if (done) done(false);
        return false;
    }
    // Set before the request goes out, so that it can't overwrite the 0 that an answer sets.
    m_refreshEnd = uptime() + kLongestRefresh;
    const auto onProducts = [done](bool isOk, const std::vector<StoreProductData>& products) {
        StoreMgr& store = *getInstance();
        store.m_refreshEnd = 0;
        if (isOk) store.setProducts(products);
        // The products are already in place when `done` runs, and the observers follow after it.
        // They are told of a failed request too, with the old products still there.
        if (done) done(isOk);
        store.notify(&IStoreObserver::OBS_OnRefreshStore);
    };
    WebServersPayments::getShopSellInfo(m_storeChannel, onProducts);
    return true;
}

void StoreMgr::loadOnlineRecord(const JsonValue& record) {
    JsonReader::getValueByKey(record, kNextBuyTimes, m_nextBuyTimes);
    // A record without a channel gets the default, so the text is empty only until the first
    // record is loaded.
    m_storeChannel = JsonReader::getString(record, "store_channel", kDefaultStoreChannel);
}

void StoreMgr::forgetPlayer() {
    m_nextBuyTimes.clear();
    // Lifts the lock as well, so the next player needn't wait for the request of the last one.
    m_refreshEnd = 0;
}

void StoreMgr::buySuccessImp(const std::string&, const JsonValue& reply) {
    // The reply brings the times after the purchase, so `isDoubleForBuy` follows the server and
    // nothing is worked out here.
    JsonReader::getValueByKey(reply, kNextBuyTimes, m_nextBuyTimes);
}

}  // namespace Orvanta
