#include "testing/package/ItemFlow.h"

#include <filesystem>
#include <functional>
#include <set>
#include <span>

#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "engine/io/FileUtils.h"
#include "player/money/Payment.h"
#include "testing/package/TableCells.h"

namespace Orvanta {
namespace {

using Items = std::set<std::string>;

constexpr char kItemFile[] = "data/common/Item.json";

// The values whose name begins like this, in a file or folder.
struct Column {
    std::string_view file;
    std::string_view attribute;
};

constexpr Column kAsked[] = {
    {kItemFile, "combine"},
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
constexpr Column kDrawn[] = {{"data/gacha/", "ItemID"}};
constexpr Column kManuals[] = {{"stand-in/dhamma.json", "stages"}};

// The raid's gate takes the one, the summoning of souls the other.
const Items kTakenByRules{"ChallengeTicket", "StarCoin"};
// What the forge's slots hold.
const Items kForged{"Ore", "Bone", "Wood", "Leather"};

bool isIn(std::span<const Column> columns, const std::string& file, const TableCell& cell) {
    return std::ranges::any_of(columns, [&](const Column& column) {
        return file.starts_with(column.file) && cell.attribute.starts_with(column.attribute);
    });
}

bool isReward(const std::string& file, const TableCell& cell) {
    return cell.attribute.find("eward") != std::string::npos || isIn(kGiven, file, cell);
}

// Counts and weights stand between the ids.
void addItems(const std::string& text, Items& items) {
    constexpr char kSeparators[] = ",:@ ";
    for (std::size_t begin = 0; begin < text.size();) {
        const std::size_t end = std::min(text.find_first_of(kSeparators, begin), text.size());
        const std::string word = text.substr(begin, end - begin);
        if (ConfigDataManager::getInstance()->m_itemInfoMap.contains(word)) items.insert(word);
        begin = end + 1;
    }
}

Items findItemsWhere(const std::function<bool(const std::string& file, const TableCell& cell)>& test) {
    namespace fs = std::filesystem;
    const fs::path package = FileUtils::instance().packagePath();
    Items items;
    for (const char* folder : {"data", "stand-in"}) {
        if (!fs::is_directory(package / folder)) continue;
        for (const auto& entry : fs::recursive_directory_iterator(package / folder)) {
            const std::string file = fs::relative(entry.path(), package).string();
            if (!file.ends_with(".json") && !file.ends_with(".xml")) continue;
            visitCells(file, [&](const TableCell& cell) {
                if (!test(file, cell)) return;
                addItems(cell.text, items);
                // Some maps count by id.
                addItems(cell.attribute, items);
            });
        }
    }
    return items;
}

Items findItems(std::span<const Column> columns) {
    return findItemsWhere(
        [columns](const std::string& file, const TableCell& cell) { return isIn(columns, file, cell); });
}

Items partsOf(const ItemDataInfo& item) {
    Items parts;
    for (const MaterialCombineParam& part : item.combine) parts.insert(part.materialId);
    return parts;
}

// A part may be combined itself.
void addCombined(Items& items) {
    for (bool hasGrown = true; hasGrown;) {
        hasGrown = false;
        for (const auto& [id, item] : ConfigDataManager::getInstance()->m_itemInfoMap) {
            const Items parts = partsOf(item);
            if (!parts.empty() && std::ranges::includes(items, parts)) hasGrown |= items.insert(id).second;
        }
    }
}

bool isWorthSelling(const ItemDataInfo& item) {
    return item.Price > 0 || item.PriceType == static_cast<int>(CoinType::Gold);
}

// The letters and shards of someone, whom the draws may also bring in person.
std::string findPersonOf(const std::string& fragmentId) {
    const FragmentDataInfo* fragment = ConfigDataManager::getInstance()->getFragmentInfoByName(fragmentId);
    const bool isPerson = fragment && (fragment->getRelateCharacterEntInfo() ||
                                       fragment->getRelateAidEntInfo() || fragment->getRelatePolicyEntInfo());
    return isPerson ? fragment->relateId : "";
}

}  // namespace

std::vector<TableFault> findStrandedItems() {
    const Items asked = findItems(kAsked), drawn = findItems(kDrawn), manuals = findItems(kManuals);
    Items given = findItemsWhere(isReward);
    addCombined(given);

    std::vector<TableFault> faults;
    visitCells(kItemFile, [&](const TableCell& cell) {
        if (cell.attribute != "ItemID") return;
        const std::string& id = cell.text;
        const ItemDataInfo* known = findRecord(ConfigDataManager::getInstance()->m_itemInfoMap, id);
        if (!known) return;
        const ItemDataInfo& item = *known;
        const auto tell = [&](const char* fault) { faults.push_back({cell.line, id + fault}); };

        const std::string person = findPersonOf(id);
        const bool isWanted = asked.contains(id) || item.Type == ItemType::Fragment;
        if (isWanted && !given.contains(id)) tell(" is asked for, and nothing gives it");
        const bool isUsed = asked.contains(id) || kTakenByRules.contains(id) ||
                            kForged.contains(item.SubType) || isWorthSelling(item);
        if (item.Type == ItemType::Material && given.contains(id) && !isUsed)
            tell(" is given, and nothing uses it");
        const bool isSoughtInDraws = !person.empty() || (manuals.contains(id) && partsOf(item).empty());
        if (isSoughtInDraws && !drawn.contains(id) && !drawn.contains(person))
            tell(" is sought in the draws, which lack it");
    });
    return faults;
}

}  // namespace Orvanta
