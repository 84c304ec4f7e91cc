#include "config/tables/ItemTables.h"

#include <tinyxml.h>

#include <cstdlib>

#include "config/ConfigDataManager.h"
#include "config/isRoleKind.h"
#include "config/reading/ConfigCheck.h"
#include "config/reading/OnlineRecords.h"
#include "config/reading/TableFiles.h"
#include "config/tables/getWholeParam.h"
#include "core/base/ClampedNumbers.h"
#include "core/text/TextHelpers.h"
#include "features/items/ExtraItemMgr.h"
#include "record/GameRecord.h"
#include "record/OwnedEntities.h"

namespace Orvanta {
namespace {

// "2:M_1,1:M_2": two of the one material, one of the other.
std::vector<MaterialCombineParam> readCombine(const std::string& text) {
    std::vector<MaterialCombineParam> materials;
    for (const std::string& piece : splitToStringVector(text, ",")) {
        const std::size_t colon = piece.find(':');
        if (colon == std::string::npos || colon + 1 == piece.size()) continue;
        materials.push_back({piece.substr(colon + 1), std::atoi(piece.c_str())});
    }
    return materials;
}

const Fields<ItemDataInfo> kItemFields{
    {"ItemID", &ItemDataInfo::ItemID},
    {"ItemName", &ItemDataInfo::ItemName},
    {"Introduction", &ItemDataInfo::Introduction},
    {"description", &ItemDataInfo::description},
    {"SrcName", &ItemDataInfo::SrcName},
    {"Rarity", &ItemDataInfo::Rarity},
    {"PriceType", &ItemDataInfo::PriceType},
    {"Price", &ItemDataInfo::Price},
    {"Type", &ItemDataInfo::Type},
    {"SubType", &ItemDataInfo::SubType},
    {"combine", &ItemDataInfo::combine, readCombine},
};

const Fields<ConsumablesDataInfo> kConsumablesFields{
    {"ID", &ConsumablesDataInfo::id},           {"isUseOnce", &ConsumablesDataInfo::isUseOnce, true},
    {"buffIds", &ConsumablesDataInfo::buffIds}, {"useEffectType", &ConsumablesDataInfo::useEffectType},
    {"buffUse", &ConsumablesDataInfo::buffUse},
};

const Fields<FragmentDataInfo> kFragmentFields{
    {"id", &FragmentDataInfo::id},
    {"requiredCount", &FragmentDataInfo::requiredCount},
    {"type", &FragmentDataInfo::type, getFragmentItemTypeByString},
};

// The numeric parameters that turn a rarity or a count into a price.
struct PriceFactors {
    float a = 1;
    float b = 1;
};

PriceFactors priceFactors(ItemType type) {
    static const std::map<ItemType, std::string> kNames{
        {ItemType::Consumables, "sell_item_"}, {ItemType::Material, "sell_material_"},
        {ItemType::Equip, "sell_equip_"},      {ItemType::Fragment, "sell_fragment_"},
        {ItemType::PetGem, "sell_gem_"},       {ItemType::Extra, "sell_extra_"},
    };
    const std::string* name = findRecord(kNames, type);
    if (!name) return {};
    return {getFormulaParam(*name + "a", 1), getFormulaParam(*name + "b", 1)};
}

constexpr int kMaxStarLevel = 5;

}  // namespace

template <>
RecordFields<ItemDataInfo> describe() {
    return RecordFields<ItemDataInfo>{}.then([](const JsonValue& object, ItemDataInfo& info) {
        kItemFields.read(object, info);
        info.ItemID = OnlineFields(object).getString("ItemID", "");
    });
}
template <>
RecordFields<FragmentDataInfo> describe() {
    return describeBy<OnlineFields>(kFragmentFields);
}

int ItemDataInfo::getSellPrice(int rarity) const {
    const bool isOwn = rarity < 0;
    if (isOwn && Price > 0) return Price;
    const PriceFactors factors = priceFactors(Type);
    const int price = Value(static_cast<float>(isOwn ? Rarity : rarity) * factors.a + factors.b).asInt();
    if (isOwn) Price = price;
    return price;
}

void ItemTables::loadItemInfoMap() {
    forEachObject("data/common/Item.json", [this](const rapidjson::Value& object) {
        ItemDataInfo info;
        kItemFields.read(object, info);
        addItemData(info.ItemID, info);
    });
}

void ItemTables::addItemData(const std::string& id, const ItemDataInfo& info) {
    // What points to the placeholder of this id points to the item from now on.
    if (auto placeholder = m_placeholderMap.extract(id)) {
        placeholder.mapped() = info;
        m_itemInfoMap.insert(std::move(placeholder));
    }
    const auto item = m_itemInfoMap.emplace(id, info).first;
    const ItemDataInfoBase kind{&item->second, id};
    if (info.Type == ItemType::Material) m_materialInfoMap.emplace(id, MaterialDataInfo{kind});
    if (info.Type == ItemType::TreasureBox) addTreasureBoxInfo(id, kind);
}

void ItemTables::setNwItemDataInfo(const ItemDataInfo& info) {
    ItemDataInfo* item = findRecord(m_itemInfoMap, info.ItemID);
    if (!item) return addItemData(info.ItemID, info);
    std::vector<MaterialCombineParam> combine = std::move(item->combine);
    *item = info;
    item->combine = std::move(combine);
    item->Price = info.getSellPrice(-1);
    if (info.Type == ItemType::TreasureBox) addTreasureBoxInfo(info.ItemID, {item, info.ItemID});
}

ItemDataInfo* ItemTables::getItemDataByName(const std::string& id) {
    if (ItemDataInfo* item = findRecord(m_itemInfoMap, id)) return item;
    const auto [entry, isNew] = m_placeholderMap.try_emplace(id);
    ItemDataInfo& item = entry->second;
    if (isNew) {
        item.ItemName = item.description = "ERROR_ITEM: " + id + " ";
        item.SrcName = "UI/Common/Chacha.png";
        item.PriceType = -1;
        item.Type = ItemType::Material;
    }
    return &item;
}

void ItemTables::checkIdIsInItemMap(const std::string& id) {
    if (!m_itemInfoMap.contains(id))
        logCheckConfigLogToFile("###########CONFIG_CHECKER##############" + id +
                                " is not find in ItemInfo.xml");
}

ItemDataInfoBase* ItemTables::getPackDataItemByName(const std::string& id) {
    ConfigDataManager& config = *ConfigDataManager::getInstance();
    if (EquipBaseDataInfo* equip = config.getEquipDataInfoById(id)) return equip;
    if (MaterialDataInfo* material = getMaterialInfoByName(id)) return material;
    if (ConsumablesDataInfo* consumable = getConsumablesInfoByName(id)) return consumable;
    if (CardDataInfo* card = getCardInfoByName(id)) return card;
    if (FragmentDataInfo* fragment = getFragmentInfoByName(id)) return fragment;
    if (PetGemInfo* gem = findRecord(config.m_petGemInfoMap, id)) return gem;
    if (ItemDataInfoBase* box = getTreasureBoxInfoByName(id)) return box;
    return ExtraItemMgr::getInstance()->getExtraDataInfo(id);
}

MaterialDataInfo* ItemTables::getMaterialInfoByName(const std::string& id) {
    return findRecord(m_materialInfoMap, id);
}

void ItemTables::loadConsumablesInfo() {
    forEachElement("data/magicItem/magicItem.xml", nullptr, [this](const TiXmlElement& element) {
        ConsumablesDataInfo info;
        kConsumablesFields.read(&element, info);
        const XmlFields attributes(&element);
        info.effects.emplace(attributes.getString("effectID", ""), attributes.getFloat("effectVal", 0));
        info.itemData = getItemDataByName(info.id);
        m_consumablesInfoMap.emplace(info.id, info);
    });
}

ConsumablesDataInfo* ItemTables::getConsumablesInfoByName(const std::string& id) {
    return findRecord(m_consumablesInfoMap, id);
}

void ItemTables::setNwConsumablesInfoBuffIds(const std::string& id, const std::vector<int>& buffIds) {
    if (ConsumablesDataInfo* info = getConsumablesInfoByName(id)) info->buffIds = buffIds;
}

void ItemTables::loadFragmentInfo() {
    forEachObject("data/fragment/fragment.json", [this](const rapidjson::Value& object) {
        FragmentDataInfo info;
        kFragmentFields.read(object, info);
        addFragmentInfo(info.id, info);
    });
}

void ItemTables::addFragmentInfo(const std::string& id, const FragmentDataInfo& info) {
    const auto [entry, isNew] = m_fragmentInfoMap.emplace(id, info);
    if (!isNew) return;
    FragmentDataInfo& fragment = entry->second;
    fragment.itemData = getItemDataByName(info.id);
    // "Fragment_ASSA_1" completes "ASSA_1".
    fragment.relateId = info.id.substr(info.id.find('_') + 1);
}

FragmentDataInfo* ItemTables::getFragmentInfoByName(const std::string& id) {
    return findRecord(m_fragmentInfoMap, id);
}

int ItemTables::getFragmentLeftCompletedNum(const std::string& fragmentId, bool& forStar) {
    forStar = false;
    const std::string kPrefix = "Fragment_";
    const FragmentDataInfo* fragment = getFragmentInfoByName(fragmentId);
    if (!fragment || !isRoleKind(fragment->type) || fragmentId.size() < kPrefix.size()) return 0;

    int needed = fragment->requiredCount;
    if (const auto starLevel = findOwnedStars(fragment->type, fragmentId.substr(kPrefix.size()))) {
        if (*starLevel >= kMaxStarLevel) return 0;
        forStar = true;
        needed = getEntUpgradeStarLevelFragmentCountByLevel(*starLevel);
    }
    const int* owned = findRecord(GameRecord::getInstance()->firstAttr_ownFragmentMap, fragmentId);
    return std::max(clampedDifference(needed, owned ? *owned : 0), 0);
}

int ItemTables::getEntUpgradeStarLevelFragmentCountByLevel(int starLevel) {
    if (starLevel >= kMaxStarLevel) return -1;
    const std::string key = "upgrade_star_need_" + std::to_string(std::max(starLevel, 1));
    return getWholeParam(key, 1);
}

void ItemTables::addTreasureBoxInfo(const std::string& id, const ItemDataInfoBase& info) {
    m_treasureBoxInfoMap.emplace(id, info);
}

ItemDataInfoBase* ItemTables::getTreasureBoxInfoByName(const std::string& id) {
    return findRecord(m_treasureBoxInfoMap, id);
}

CardDataInfo* ItemTables::getCardInfoByName(const std::string& id) {
    return findRecord(m_cardInfoMap, id);
}

MaterialDataInfo* FragmentDataInfo::getRelateMaterialInfo() const {
    if (type != ItemType::Material) return nullptr;
    return ConfigDataManager::getInstance()->getMaterialInfoByName(relateId);
}

ItemType getFragmentItemTypeByString(const std::string& word) {
    static const std::map<std::string, ItemType> kTypes{
        {"Equip", ItemType::Equip},       {"Material", ItemType::Material},
        {"Fragment", ItemType::Fragment}, {"Consumables", ItemType::Consumables},
        {"AidRole", ItemType::AidRole},   {"PlayRole", ItemType::PlayRole},
        {"Policy", ItemType::Policy},     {"PolicyRole", ItemType::PolicyRole},
    };
    const ItemType* type = findRecord(kTypes, word);
    return type ? *type : ItemType::Material;
}

}  // namespace Orvanta
