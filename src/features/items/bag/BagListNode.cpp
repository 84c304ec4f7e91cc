#include "features/items/bag/BagListNode.h"

#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/ChildBinder.h"
#include "core/lists/ListHelperManager.h"
#include "core/lists/ListRows.h"
#include "core/text/TextHelpers.h"
#include "engine/render/Sprite.h"
#include "engine/ui/ListView.h"
#include "features/equipment/EquipLookups.h"
#include "features/items/ListHelper.h"
#include "features/items/StackKind.h"
#include "record/GameRecord.h"

namespace Orvanta {

namespace {

// By which its box is kept; empty for one that isn't.
std::string keyOf(const CellItemDataInfo& cell) {
    const ItemDataInfo& item = *cell.getItemData();
    if (item.Type == ItemType::Equip)
        return cell.equipInstanceId == -1 ? "" : std::to_string(cell.equipInstanceId);
    if (!findStackKind(item.Type) && item.Type != ItemType::PetExp) return "";
    return cell.kindData ? cell.kindData->id : item.ItemID;
}

// "Weapon", "Weapon_-1" for every job, or "Weapon_3".
bool isEquipListed(int instanceId, const std::string& filter) {
    const EquipBaseDataInfo* kind = findEquipKindOf(instanceId);
    if (!kind || filter.find(kind->ApartName) == std::string::npos) return false;
    const std::string job = filter.substr(filter.find('_') + 1, 1);
    return filter == kind->ApartName || job == "-" || isInVector(kind->CharacterType, -1) >= 0 ||
           isInVector(kind->CharacterType, std::atoi(job.c_str())) >= 0;
}

bool isListed(const CellItemDataInfo& cell, ItemType list, const std::string& filter) {
    const ItemType type = cell.getItemData()->Type;
    if (list == ItemType::Equip) return type == list && isEquipListed(cell.equipInstanceId, filter);
    const StackKind* kind = findStackKind(type);
    if (list == ItemType::Mixed) return type == ItemType::PetExp || (kind && kind->tab == list);
    return kind && type == list && type != ItemType::TreasureBox;
}

ItemBoxWithText* recount(ItemBoxWithText* box, const std::string& itemId, int equipInstanceId) {
    if (!box) return nullptr;
    box->refreshById(itemId, equipInstanceId);
    if (box->getNum() < 1) box->setIsBeDeleted(true);
    return box;
}

}  // namespace

BagListNode::~BagListNode() {
    stopFilling();
}

void BagListNode::initAfterCSBLoaded() {
    if (std::exchange(m_isCsbInited, true)) return;
    bindChildren(this, {bind("ListView_1", m_listView)});
    m_listView->setSwallowTouches(false);
    snapToRows(*m_listView);
}

void BagListNode::onExit() {
    Node::onExit();
    clear();
}

void BagListNode::clear() {
    stopFilling();
    m_cells.clear();
    m_placedBoxes.clear();
    emptyRows();
}

void BagListNode::stopFilling() {
    if (m_filler) m_filler->clear();
    m_filler = nullptr;
}

// The boxes are used again: their animations must go on.
void BagListNode::emptyRows() {
    for (const RefPtr<Widget>& row : m_rows) row->removeAllChildren(false);
    if (m_listView) m_listView->removeAllItems();
    m_firstBox = nullptr;
}

void BagListNode::setBagItemsWithBagListByType(ItemType type, const std::string& filter,
                                               bool isMaterialMode) {
    stopFilling();
    m_isMaterialMode = isMaterialMode;
    m_cells.clear();
    PackDataMangaer::getInstance()->getPackDataMapByType(
        type, m_cells, isMaterialMode ? PackDataSortType::RubbishFirst : PackDataSortType::Rarity, filter);
    updateView();
}

void BagListNode::updateView() {
    stopFilling();
    emptyRows();
    m_placedBoxes.clear();
    m_laidCount = m_offset = 0;
    // A piece that is gone never needs its box again; of other items there may be more.
    std::erase_if(m_boxes[ItemType::Equip],
                  [](const auto& box) { return !findEquip(std::atoi(box.first.c_str())); });
    const auto place = [this](Node* node, int index) {
        auto* box = static_cast<ItemBoxWithText*>(node);
        box->setSortIndex(index);
        refreshSingleBox(box, index);
    };
    m_filler = ListHelper::create(
        &m_cells, [this](const CellItemDataInfo& cell, int) { return makeBox(cell); }, place);
    ListHelperManager::getInstance()->addHelper(m_filler);
    m_filler->update(0);
}

ItemBoxWithText* BagListNode::makeBox(const CellItemDataInfo& cell) {
    const ItemDataInfo& item = *cell.getItemData();
    const std::string key = keyOf(cell);
    ItemBoxWithText* box = findBox(item.Type, key);
    if (!box) box = createBox();
    if (!box) return nullptr;
    if (!key.empty()) m_boxes[item.Type][key] = box;

    box->setData(cell);
    box->setIsBeDeleted(false);
    if (item.Type == ItemType::Material && m_isMaterialMode) box->setIsCai(item.SubType != "rubbish");
    if (item.Type == ItemType::Fragment) {
        box->getIcon()->setLocalZOrder(100);
        box->getInnerLabel()->setLocalZOrder(120);
    }
    if (item.Type == ItemType::Equip && !key.empty() && cell.equipInstanceId == m_preselectedInstanceId) {
        m_preselectedInstanceId = -1;
        box->setBagNodeIsChecked(true);
    }
    return box;
}

ItemBoxWithText* BagListNode::createBox() const {
    ItemBoxWithText* box = ItemBoxWithText::createFromCSB();
    if (!box) return nullptr;
    box->m_touchCallback = m_clickCallback;
    box->setScale(m_boxScale);
    if (OrvantaRichLabel* name = box->getNameLabel()) name->setVisible(false);
    return box;
}

ItemBoxWithText* BagListNode::findBox(ItemType type, const std::string& key) {
    const RefPtr<ItemBoxWithText>* box = findRecord(m_boxes[type], key);
    return box ? box->get() : nullptr;
}

Widget* BagListNode::getLayout(int row) {
    while (std::ssize(m_rows) <= row) m_rows.emplace_back(Widget::create());
    Widget* layout = m_rows[row];
    if (!layout->getParent()) m_listView->pushBackCustomItem(layout);
    return layout;
}

void BagListNode::fillAtOnce() {
    if (const RefPtr filler = m_filler) filler->finish();
}

void BagListNode::refreshSingleBox(ItemBoxWithText* box, int index) {
    if (box->getIsBeDeleted()) return;
    m_laidCount = index + 1;
    m_placedBoxes.emplace_back(box);
    const int place = index - m_offset;
    const Size size = box->getBoundingBox().size;
    const float margin = static_cast<float>(m_margin);
    const float x = size.width / 2 + margin + static_cast<float>(place % m_columns) * (size.width + m_colGap);
    putBox(*box, place, {x, size.height / 2 + 4}, place < m_columns ? margin : m_rowGap);
}

void BagListNode::refreshBoxListLayout(ItemType type, const std::string& filter) {
    emptyRows();
    std::erase_if(m_placedBoxes, [&](const RefPtr<ItemBoxWithText>& box) {
        return box->getIsBeDeleted() || !isListed(box->m_cellData, type, filter);
    });
    const int count = static_cast<int>(m_placedBoxes.size());
    m_offset = m_laidCount - count;
    const float margin = static_cast<float>(m_margin);
    for (int place = 0; place < count; ++place) {
        ItemBoxWithText& box = *m_placedBoxes[place];
        const Size size = box.getBoundingBox().size;
        const float x = size.width / 2 + margin + static_cast<float>(place % m_columns) * size.width;
        putBox(box, place, {x, size.height / 2}, margin);
    }
}

void BagListNode::putBox(ItemBoxWithText& box, int place, const Vec2& position, float spaceAbove) {
    const Size size = box.getBoundingBox().size;
    Widget* row = getLayout(place / m_columns);
    row->setContentSize({size.width * static_cast<float>(m_columns), size.height + spaceAbove});
    box.setPosition(position);
    row->addChild(&box);
    if (place == 0) m_firstBox = &box;
}

ItemBoxWithText* BagListNode::updateStackBox(ItemType type, const std::string& itemId) {
    return recount(findBox(type, itemId), itemId, -1);
}

ItemBoxWithText* BagListNode::updateEquipBoxById(const std::string& itemId, int equipInstanceId) {
    return recount(findBox(ItemType::Equip, std::to_string(equipInstanceId)), itemId, equipInstanceId);
}

}  // namespace Orvanta
