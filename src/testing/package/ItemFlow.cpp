/*
 * Follows each item of the item table from where it is given to where it is used, and reports
 * where the way breaks off. findStrandedItems first gathers four sets of ids from all tables, then
 * goes through the item table once and holds each id against them. One item can bring several
 * faults, each with the line of its id. The sets are built beforehand because each of them costs a
 * walk through the whole package.
 */
#include "testing/package/ItemFlow.h"

#include <filesystem>

#include "config/ConfigDataManager.h"
#include "config/isRoleKind.h"
#include "core/base/FindRecord.h"
#include "engine/io/FileUtils.h"
#include "testing/package/ItemCells.h"

namespace Orvanta {
namespace {

constexpr char kItemFile[] = "data/common/Item.json";

// Not those of an event, or of the first evening.
bool isDrawn(const std::string& file, const TableCell& cell) {
    // The prefix "data/gacha/Rare" also takes in "data/gacha/RareTen" and whatever else begins
    // like that.
    return cell.attribute == "ItemID" &&
           std::ranges::any_of(std::array{"data/gacha/Normal", "data/gacha/Rare", "data/gacha/Vip"},
                               [&](const char* draws) { return file.starts_with(draws); });
}

bool isOfManual(const std::string& file, const TableCell& cell) {
    return file == "stand-in/dhamma.json" && cell.attribute == "stages";
}

// The letters and shards of someone, whom the draws may also bring in person.
std::string findPersonOf(const std::string& fragmentId) {
    const FragmentDataInfo* fragment = ConfigDataManager::getInstance()->getFragmentInfoByName(fragmentId);
    // A fragment may belong to something other than a person; then the answer is empty, as for an
    // id that is no fragment.
    const bool isPerson = fragment && (fragment->getRelateCharacterEntInfo() ||
                                       fragment->getRelateAidEntInfo() || fragment->getRelatePolicyEntInfo());
    return isPerson ? fragment->relateId : "";
}

// Where the numbers stand that the bag needs to show one of this kind; null when it needs none.
const char* findMissingTable(const ItemDataInfo& item) {
    ConfigDataManager& config = *ConfigDataManager::getInstance();
    const std::string& id = item.ItemID;
    // Equipment may stand in either map, so it is missing only when both lack it.
    if (item.Type == ItemType::Equip && !config.m_equipInfoMap.contains(id) &&
        !config.m_equipSetInfoMap.contains(id))
        return "data/equip/";
    if (item.Type == ItemType::Consumables && !config.getConsumablesInfoByName(id)) return "data/magicItem/";
    return nullptr;
}

}  // namespace

std::vector<TableFault> findStrandedItems() {
    const Items asked = findItemsWhere(asksForItems), given = findGivenItems(),
                drawn = findItemsWhere(isDrawn), manuals = findItemsWhere(isOfManual);
    // What else they ask for and give, other servers keep to themselves.
    const bool hasServer = std::filesystem::is_directory(FileUtils::instance().packagePath() + "/stand-in");

    std::vector<TableFault> faults;
    visitCells(kItemFile, [&](const TableCell& cell) {
        // Returning from the visitor just moves on to the next cell. Parts named under "combine"
        // in the same file are passed over here, so an item is judged at its own row.
        if (cell.attribute != "ItemID") return;
        const std::string& id = cell.text;
        const ItemDataInfo* known = findRecord(ConfigDataManager::getInstance()->m_itemInfoMap, id);
        if (!known) return;
        const ItemDataInfo& item = *known;
        const auto tell = [&](const std::string& fault) { faults.push_back({cell.line, id + fault}); };
        // This check and the next need nothing from the server's tables, so they stand before the
        // return for packages without them.
        if (const char* table = findMissingTable(item)) tell(std::string(" has no line in ") + table);
        if (given.contains(id) && isRoleKind(item.Type) && !isHero(id))
            tell(" is given, and data/object/ has no such hero");
        if (!hasServer) return;

        const std::string person = findPersonOf(id);
        // A fragment counts as wanted even if no table names it as a cost.
        const bool isWanted = asked.contains(id) || item.Type == ItemType::Fragment;
        if (isWanted && !given.contains(id)) tell(" is asked for, and nothing gives it");
        // Fragments that no table asks for pass here, since hasUseOfItsOwn is true for types other
        // than Material and Extra.
        if (given.contains(id) && !asked.contains(id) && !hasUseOfItsOwn(item))
            tell(" is given, and nothing uses it");
        // A manual that can be combined is left out, as the player can make it from its parts.
        const bool isSoughtInDraws = !person.empty() || (manuals.contains(id) && item.combine.empty());
        // Either find will do: the letters themselves or the person they belong to.
        if (isSoughtInDraws && !drawn.contains(id) && !drawn.contains(person))
            tell(" is sought in the draws, which lack it");
    });
    return faults;
}

}  // namespace Orvanta
