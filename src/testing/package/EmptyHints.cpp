/*
 * Finds promises in the package that its tables don't keep, one file per call. For a list of draws
 * it compares the ids shown with those that the draws give. For a layout it looks for the buttons
 * in kHints and asks whether the place behind them gives an item of the wanted kind. Both ways
 * gather items through findItemsOf, which reads the tables from disk again at each call.
 */
#include "testing/package/EmptyHints.h"

#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "testing/package/ItemCells.h"

namespace Orvanta {
namespace {

constexpr char kDraws[] = "data/gacha/";

// A button that leads there for items of this kind.
struct Hint {
    std::string_view layout;
    std::string_view button;
    const char* place;
    const char* wanted;
    bool (*isWanted)(const ItemDataInfo& item);
};

bool isPetFood(const ItemDataInfo& item) {
    return item.Type == ItemType::PetExp;
}
bool isPetGem(const ItemDataInfo& item) {
    return item.Type == ItemType::PetGem;
}

constexpr Hint kHints[] = {
    {"UI/Common/PetExpSkipLayer.csb", "skipRaidBtn", "data/stage/teamRaid", "pet food", isPetFood},
    {"UI/Common/PetExpSkipLayer.csb", "skipTiantiStageBtn", "data/pvpActivity/", "pet food", isPetFood},
    {"UI/Common/PetGemSkipLayer.csb", "skipRaidBtn", "data/stage/teamRaid", "gem", isPetGem},
    {"UI/FuncMenuLayerRes/ForgeUI/mtNotEnoughLayer.csb", "skipTiantiBtn", "data/pvpActivity/",
     "forge material", isForged},
    {"UI/FuncMenuLayerRes/ForgeUI/mtNotEnoughLayer.csb", "skipShopBtn", "data/shop/randomShopInfo.json",
     "forge material", isForged},
};

// The place is a prefix, so "data/stage/teamRaid" takes in each table whose path begins like that.
Items findItemsOf(const std::string& place) {
    return findItemsWhere([&place](const std::string& file, const TableCell& cell) {
        return file.starts_with(place) && givesItems(file, cell);
    });
}

// Nobody misses what the game has nowhere, as a package without a forge has no materials for it.
bool isEmpty(const Hint& hint) {
    const auto& items = ConfigDataManager::getInstance()->m_itemInfoMap;
    // The look at the loaded items comes first and spares the walk through the tables when the
    // game has none of this kind. The ids come from listItems, which keeps loaded ones alone, so
    // at() finds them.
    return std::ranges::any_of(items, [&](const auto& entry) { return hint.isWanted(entry.second); }) &&
           std::ranges::none_of(findItemsOf(hint.place),
                                [&](const std::string& id) { return hint.isWanted(items.at(id)); });
}

// "data/gacha/Rare_detail2" tells what "Rare_Gacha.json" gives. Each tenth draw for gold is one of "RareTen".
std::vector<TableFault> findFalseDraws(const std::string& file) {
    Items drawn = findItemsOf(file.substr(0, file.find("_detail")));
    if (!file.starts_with("data/gacha/Normal")) drawn.merge(findItemsOf("data/gacha/RareTen"));
    std::vector<TableFault> faults;
    visitCells(file, [&](const TableCell& cell) {
        if (!cell.text.empty() && !drawn.contains(cell.text))
            faults.push_back({cell.line, "these draws lack " + cell.text});
    });
    return faults;
}

}  // namespace

std::vector<TableFault> findEmptyHints(const std::string& file) {
    if (file.starts_with(kDraws) && file.find("_detail") != std::string::npos) return findFalseDraws(file);
    std::vector<TableFault> faults;
    for (const Hint& hint : kHints) {
        // Several hints share a layout, so the loop goes on after a match.
        if (file != hint.layout) continue;
        visitCells(file, [&](const TableCell& cell) {
            // isEmpty stands last because it walks the whole package; here it runs for the hint's
            // own button alone.
            if (cell.attribute == "name" && cell.text == hint.button && isEmpty(hint))
                faults.push_back({cell.line, cell.text + ": " + hint.place + " gives no " + hint.wanted});
        });
    }
    return faults;
}

}  // namespace Orvanta
