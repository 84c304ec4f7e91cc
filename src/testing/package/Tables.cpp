#include "config/ConfigDataManager.h"
#include "engine/base/Log.h"
#include "record/json/JsonReader.h"
#include "record/types/ActivityInfo.h"
#include "record/types/RandomSoldData.h"
#include "testing/package/DoubleIds.h"
#include "testing/package/EmptyHints.h"
#include "testing/package/ItemFlow.h"
#include "testing/package/OfferFaults.h"
#include "testing/package/OutdatedGoods.h"
#include "testing/package/PackageCheck.h"
#include "testing/package/Privileges.h"
#include "testing/package/TableReferences.h"
#include "testing/package/TextFaults.h"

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
    for (const Orvanta::ShopSellData& offer : offers)
        if (offer.Price <= 0) engine::log(offer.ItemId + " has no price");
}

// The game gets these from the server, too, which alone reads how long they last.
void readActivities(const std::string& file) {
    Orvanta::JsonDocument rows;
    Orvanta::ConfigDataManager::getJsonFromFile(file, rows);
    std::vector<Orvanta::ActivityInfo> activities;
    Orvanta::JsonReader::getVectorValue(rows, activities);
    Orvanta::JsonReader::getInt(rows, "lastsDays", 0);
}

void checkItems(const std::string& file) {
    tell(file, Orvanta::findStrandedItems());
}

const PackageCheck kTables[] = {
    {"data/*", checkIds},
    {"stand-in/tables/*", checkIds},
    {"stand-in/players/*", checkPlayer},
    {"UI/*", checkHints},
    {"data/gacha/*", checkHints},
    {"data/common/Item.json", checkItems},
    {"stand-in/tables/activities.json", readActivities},
    {"data/*andomShopInfo.json", readShopRows},
};

}  // namespace
