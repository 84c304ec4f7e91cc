#include "config/ConfigDataManager.h"
#include "core/widgets/CoinIcon.h"
#include "engine/base/Log.h"
#include "record/json/JsonReader.h"
#include "record/types/ActivityInfo.h"
#include "record/types/RandomSoldData.h"
#include "record/types/StoreProductData.h"
#include "testing/package/DoubleIds.h"
#include "testing/package/EmptyHints.h"
#include "testing/package/ItemFlow.h"
#include "testing/package/OfferFaults.h"
#include "testing/package/OutdatedGoods.h"
#include "testing/package/PackageCheck.h"
#include "testing/package/Privileges.h"
#include "testing/package/TableReferences.h"
#include "testing/package/TextFaults.h"
#include "testing/server/rules/ShopRules.h"

namespace {

void tell(const std::string& file, const std::vector<Orvanta::TableFault>& faults) {
    for (const Orvanta::TableFault& fault : faults)
        engine::log(file + ":" + std::to_string(fault.line) + ": " + fault.text);
}

void checkIds(const std::string& file) {
    static const Orvanta::OutdatedGoods outdatedGoods;
    for (const auto& find : {Orvanta::findDanglingIds, Orvanta::findDoubleIds, Orvanta::findTextFaults,
                             Orvanta::findProfitableOffers})
        tell(file, find(file));
    tell(file, outdatedGoods.findIn(file));
}

void checkPlayer(const std::string& file) {
    static const Orvanta::Privileges privileges;
    tell(file, privileges.findIn(file));
}

void checkHints(const std::string& file) {
    tell(file, Orvanta::findEmptyHints(file));
}

// The game gets the rows of these shops from the server.
void readShopRows(const std::string& file) {
    Orvanta::JsonDocument rows;
    Orvanta::ConfigDataManager::getJsonFromFile(file, rows);
    std::vector<Orvanta::ShopSellData> offers;
    std::vector<Orvanta::RandomSoldData> stocks;
    Orvanta::JsonReader::getVectorValue(rows, offers);
    Orvanta::JsonReader::getVectorValue(rows, stocks);
    using enum Orvanta::CoinType;
    constexpr std::array kCoins{Gold, Copper, Pvp, Guild, Duel};
    for (const Orvanta::ShopSellData& offer : offers) {
        if (offer.Price <= 0 || offer.PriceType <= 0 || offer.Num <= 0)
            engine::log(offer.ItemId + " lacks Price, PriceType or Num");
        else if (std::ranges::count(kCoins, static_cast<Orvanta::CoinType>(offer.PriceType)) == 0)
            engine::log(offer.ItemId + " has no coin of PriceType " + std::to_string(offer.PriceType));
    }
    for (const Orvanta::RandomSoldData& stock : stocks)
        if (stock.LimitNum <= 0) engine::log(stock.ItemId + " lacks LimitNum");
    constexpr std::size_t kRoom = 8;
    if (offers.size() > kRoom) engine::log("a shop's window has room for eight goods");
}

// The game gets these from the server, too, which alone reads how long they last.
void readActivities(const std::string& file) {
    Orvanta::JsonDocument rows;
    Orvanta::ConfigDataManager::getJsonFromFile(file, rows);
    std::vector<Orvanta::ActivityInfo> activities;
    Orvanta::JsonReader::getVectorValue(rows, activities);
    Orvanta::JsonReader::getInt(rows, "lastsDays", 0);
}

// For real money.
void readProducts(const std::string& file) {
    Orvanta::JsonDocument rows;
    Orvanta::ConfigDataManager::getJsonFromFile(file, rows);
    std::vector<Orvanta::StoreProductData> products;
    Orvanta::JsonReader::getVectorValue(rows, products);
    Orvanta::JsonReader::getInt(rows, "days", 0);
    for (std::size_t row = 0; row < products.size(); ++row) {
        const Orvanta::StoreProductData& product = products[row];
        // The game takes an absent number for 60, and the server for none.
        const int gold = Orvanta::JsonReader::getInt(rows[static_cast<unsigned>(row)], "Gold_Coin", 0);
        if (product.price <= 0 || (product.ItemType == product.kGold && gold <= 0))
            engine::log(product.itemId + " lacks price or Gold_Coin");
    }
}

void checkWelfareCards(const std::string& file) {
    for (engine::Value& card : Orvanta::readRows(file))
        if (card["price"].asDouble() <= 0) engine::log(card["item_id"].asString() + " lacks price");
}

void checkEffects(const std::string&) {
    for (const auto& [id, effect] : Orvanta::ConfigDataManager::getInstance()->m_skillEffectInfoMap)
        if (effect.className.empty()) engine::log("effect " + std::to_string(id) + " lacks className");
}

void checkItems(const std::string& file) {
    tell(file, Orvanta::findStrandedItems());
}

const PackageCheck kTables[] = {
    {"data/*", checkIds},
    {"stand-in/*.json", checkIds},
    {"stand-in/players/*", checkPlayer},
    {"UI/*", checkHints},
    {"data/gacha/*", checkHints},
    {"data/common/Item.json", checkItems},
    {"stand-in/tables/activities.json", readActivities},
    {"data/*andomShopInfo.json", readShopRows},
    {"stand-in/tables/products.json", readProducts},
    {"stand-in/tables/welfareCards.json", checkWelfareCards},
    {"data/skill/skillEffect.xml", checkEffects},
};

}  // namespace
