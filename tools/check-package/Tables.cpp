#include "PackageCheck.h"
#include "config/ConfigDataManager.h"
#include "engine/base/Log.h"
#include "record/json/JsonReader.h"
#include "record/types/RandomSoldData.h"
#include "testing/package/TableReferences.h"

namespace {

void checkIds(const std::string& file) {
    for (const Orvanta::TableFault& fault : Orvanta::findDanglingIds(file))
        engine::log(file + ":" + std::to_string(fault.line) + ": " + fault.text);
}

// The game gets the rows of these shops from the server.
void readShopRows(const std::string& file) {
    Orvanta::JsonDocument rows;
    Orvanta::ConfigDataManager::getJsonFromFile(file, rows);
    std::vector<Orvanta::ShopSellData> offers;
    std::vector<Orvanta::RandomSoldData> stocks;
    Orvanta::JsonReader::getVectorValue(rows, offers);
    Orvanta::JsonReader::getVectorValue(rows, stocks);
}

const PackageCheck kTables[] = {
    {"data/*", checkIds},
    {"data/*andomShopInfo.json", readShopRows},
};

}  // namespace
