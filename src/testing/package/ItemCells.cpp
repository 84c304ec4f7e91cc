/*
 * Tells which items the package's tables ask for and which they give. visitTables hands the cells
 * of the tables to a visitor, asksForItems and givesItems judge a cell by its file and attribute,
 * and listItems takes the ids out of it. findItemsWhere joins these steps for a test of the
 * caller's choice, and findGivenItems adds what can be combined from the result. Whether a word is
 * an id is decided by the loaded item map.
 */
#include "testing/package/ItemCells.h"

#include <filesystem>
#include <span>

#include "config/ConfigDataManager.h"
#include "engine/io/FileUtils.h"
#include "player/money/Payment.h"

namespace Orvanta {
namespace {

// The values whose name begins like this, in a file or folder.
struct Column {
    std::string_view file;
    std::string_view attribute;
};

constexpr Column kAsked[] = {
    {"data/common/Item.json", "combine"},
    {"data/goldMine/", "upgradeItem"},
    {"data/soul/soulAdvance.json", "item"},
    {"data/soul/soulUpgrade.json", "item"},
    {"data/soul/soulDecompose.json", "decompose"},
    {"stand-in/dhamma.json", "stages"},
    {"stand-in/rarityAdvanceCfg.json", "itemList"},
    {"stand-in/skillAdvance.json", "advanceMtIds"},
    {"stand-in/tables/activities.json", "strTarget"},
    {"stand-in/tables/artifacts.json", "costMtId"},
    {"stand-in/tables/studyLevels.json", "uploadNeedItems"},
};
// Beside all whose name speaks of rewards.
constexpr Column kGiven[] = {
    {"data/dropTable/", "drop"},
    {"data/gacha/", "ItemID"},
    {"data/guild/", "ItemId"},
    {"data/shop/", "ItemId"},
    {"stand-in/tables/forts.json", "r"},
    {"stand-in/tables/soulLamps.json", ""},
    {"stand-in/tables/studyLevels.json", "getItemIds"},
};

// The raid's gate takes the one, the summoning of souls the other.
const Items kTakenByRules{"ChallengeTicket", "StarCoin"};

// Both parts are prefixes and mind upper and lower case: "ItemId" for "data/shop/" doesn't match
// an attribute "ItemID", but does match "ItemId2".
bool isIn(std::span<const Column> columns, const std::string& file, const TableCell& cell) {
    return std::ranges::any_of(columns, [&](const Column& column) {
        return file.starts_with(column.file) && cell.attribute.starts_with(column.attribute);
    });
}

// Counts and weights stand between the ids.
void addItems(const std::string& text, Items& items) {
    constexpr char kSeparators[] = ",:@ ";
    for (std::size_t begin = 0; begin < text.size();) {
        // Without a further separator the search returns npos, which min turns into the end of the
        // text. In "A:3,B" the words are "A", "3" and "B"; the "3" is dropped unless an item has
        // that id. After "B", begin is 6, past the size of 5, and the loop ends.
        const std::size_t end = std::min(text.find_first_of(kSeparators, begin), text.size());
        const std::string word = text.substr(begin, end - begin);
        if (ConfigDataManager::getInstance()->m_itemInfoMap.contains(word)) items.insert(word);
        begin = end + 1;
    }
}

// A part may be combined itself.
void addCombined(Items& items) {
    // Repeats until a round adds nothing, because a product may be visited before its part. If A
    // needs B, B needs C and C is given, a round that meets A first adds just B, and the next adds
    // A. It ends, as the set only grows and the items are finite. Amounts play no part.
    for (bool hasGrown = true; hasGrown;) {
        hasGrown = false;
        for (const auto& [id, item] : ConfigDataManager::getInstance()->m_itemInfoMap) {
            const bool isMade =
                !item.combine.empty() && std::ranges::all_of(item.combine, [&](const auto& part) {
                    return items.contains(part.materialId);
                });
            if (isMade) hasGrown |= items.insert(id).second;
        }
    }
}

}  // namespace

void visitTables(const TableVisitor& visit) {
    namespace fs = std::filesystem;
    const fs::path package = FileUtils::instance().packagePath();
    for (const char* folder : {"data", "stand-in"}) {
        if (!fs::is_directory(package / folder)) continue;
        for (const auto& entry : fs::recursive_directory_iterator(package / folder)) {
            // The path is made relative to the package because the columns and the callers compare
            // it with prefixes such as "data/shop/".
            const std::string file = fs::relative(entry.path(), package).string();
            if (file.ends_with(".json") || file.ends_with(".xml"))
                visitCells(file, [&](const TableCell& cell) { visit(file, cell); });
        }
    }
}

bool asksForItems(const std::string& file, const TableCell& cell) {
    return isIn(kAsked, file, cell);
}

bool givesItems(const std::string& file, const TableCell& cell) {
    // Leaving out the first letter finds both "Reward" and "reward", anywhere in the name.
    return cell.attribute.find("eward") != std::string::npos || isIn(kGiven, file, cell);
}

Items listItems(const TableCell& cell) {
    Items items;
    addItems(cell.text, items);
    // Some maps count by id.
    addItems(cell.attribute, items);
    return items;
}

Items findItemsWhere(const std::function<bool(const std::string& file, const TableCell& cell)>& test) {
    Items items;
    visitTables([&](const std::string& file, const TableCell& cell) {
        if (test(file, cell)) items.merge(listItems(cell));
    });
    return items;
}

Items findGivenItems() {
    Items given = findItemsWhere(givesItems);
    addCombined(given);
    return given;
}

bool isForged(const ItemDataInfo& item) {
    static const Items kKinds{"Ore", "Bone", "Wood", "Leather"};
    return kKinds.contains(item.SubType);
}

bool hasUseOfItsOwn(const ItemDataInfo& item) {
    // A price in gold counts even when the price itself is 0.
    const bool isWorthSelling = item.Price > 0 || item.PriceType == static_cast<int>(CoinType::Gold);
    const bool isUsedUp = item.Type != ItemType::Material && item.Type != ItemType::Extra;
    return isUsedUp || isWorthSelling || isForged(item) || kTakenByRules.contains(item.ItemID);
}

}  // namespace Orvanta
