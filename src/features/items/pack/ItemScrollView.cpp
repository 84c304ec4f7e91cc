#include "features/items/pack/ItemScrollView.h"

#include "battle/world/drama/DramaManager.h"
#include "config/tables/belongsToSet.h"
#include "core/base/FindRecord.h"
#include "core/layout/ChildBinder.h"
#include "core/lists/ListHelperManager.h"
#include "engine/ui/ListView.h"
#include "features/equipment/EquipLookups.h"
#include "features/equipment/tooltips/EquipInfoTooltipUI.h"
#include "features/items/ListHelper.h"
#include "record/GameRecord.h"

namespace Orvanta {

namespace {

constexpr char kEquipPopup[] = "npx-node";
// Above the tooltip, which takes every other touch.
constexpr float kEquipButtonZOrder = 1510;

bool isWorn(int instanceId) {
    EquipData* equip = findEquip(instanceId);
    return equip && equip->getEquipCharInstanceId() >= 0;
}

bool isDramaPlaying() {
    return DramaManager::getGlobalDramaManager()->isDramaPlaying();
}

bool sticksOutOf(const Node& node, const Node& view) {
    const auto edge = [](const Node& of, float share) {
        return of.convertToWorldSpace({0, share * of.getContentSize().height}).y;
    };
    return edge(node, 0) < edge(view, 0) || edge(node, 1) > edge(view, 1);
}

}  // namespace

ItemScrollView::~ItemScrollView() {
    stopFilling();
}

void ItemScrollView::initAfterCSBLoaded() {
    if (std::exchange(m_isCsbInited, true)) return;
    bindChildren(this, {bind("ListView_1", m_listView)});
    m_listView->setSwallowTouches(true);
}

void ItemScrollView::onExit() {
    Node::onExit();
    clear();
}

void ItemScrollView::stopFilling() {
    if (m_filler) m_filler->clear();
    m_filler = nullptr;
}

void ItemScrollView::clear() {
    stopFilling();
    m_cells.clear();
    m_rows.clear();
    if (m_listView) m_listView->removeAllItems();
}

void ItemScrollView::setPackItemsWithPackListByType(ItemType type, const std::string& filter,
                                                    PackDataSortType sortType) {
    clear();
    PackDataMangaer::getInstance()->getPackDataMapByType(type, m_cells, sortType, filter);
    updateView();
}

void ItemScrollView::updateView() {
    stopFilling();
    m_rows.clear();
    m_listView->removeAllItems();
    m_cellsToFill = m_cells;
    const RefPtr<IListHelper> filler =
        ListHelper::create(&m_cellsToFill, [this](CellItemDataInfo cell, int position) {
            const bool isLast = position + 1 >= std::ssize(m_cellsToFill);
            addRow(cell);
            if (isLast && m_filledCallback) std::exchange(m_filledCallback, nullptr)();
            return nullptr;
        });
    m_filler = filler;
    ListHelperManager::getInstance()->addHelper(filler);
    filler->update(0);
    filler->update(0);
}

void ItemScrollView::arrangeLike(const std::vector<CellItemDataInfo>& former) {
    std::map<int, std::size_t> places;
    for (const CellItemDataInfo& cell : former) places.emplace(cell.equipInstanceId, places.size());
    std::ranges::stable_sort(m_cells, {}, [&places](const CellItemDataInfo& cell) {
        const std::size_t* place = findRecord(places, cell.equipInstanceId);
        return place ? *place : places.size();
    });
    updateView();
}

void ItemScrollView::fillAtOnce() {
    if (const RefPtr filler = m_filler) filler->finish();
}

void ItemScrollView::addRow(const CellItemDataInfo& cell) {
    const bool hasGoneMeanwhile = cell.equipInstanceId >= 0 && !findEquip(cell.equipInstanceId);
    PackListItemNode* row = hasGoneMeanwhile ? nullptr : createRow(cell);
    if (!row) return;
    const Size size = row->getContentSize();
    if (m_rows.empty()) row->setContentSize({size.width, size.height + 18});
    m_rows.push_back(row);
    m_listView->pushBackCustomItem(row);
    if (const auto added = m_rowAddedCallback) added(row);
}

PackListItemNode* ItemScrollView::createRow(const CellItemDataInfo& cell) {
    const bool isInEquipWindow = m_hostType == UITypeName::EquipFunc;
    PackListItemNode* row = PackListItemNode::createFromCsb(
        isInEquipWindow ? "UI/EquipUI/PackListItemNode.csb" : "UI/Common/PackListItemNode.csb");
    if (!row) return nullptr;
    if (____is_in_equip_layer && !isInEquipWindow)
        row->setCallback([this](PackListItemNode* tapped, auto...) { onEquipRowTapped(*tapped); });
    else
        row->setCallback(std::bind_front(&ItemScrollView::itemClickCallback, this));
    row->setCanTouch(m_isTouchEnabled);
    refreshItem(row, cell);
    if (const auto created = m_rowCreatedCallback) created(row, cell);
    return row;
}

void ItemScrollView::refreshItem(PackListItemNode* row, const CellItemDataInfo& cell) {
    const int instanceId = cell.equipInstanceId;
    row->setData(cell);
    row->setItemEquiped(isWorn(instanceId));
    const EquipBaseDataInfo* kind = findEquipKindOf(instanceId);
    if (kind && !m_selectedIds.empty()) row->setArmBgVisible(m_selectedIds.contains(instanceId));
    row->setSetMarkTouchable(belongsToSet(kind));
}

void ItemScrollView::setAllPackItemsUnequiped() {
    for (PackListItemNode* row : m_rows) row->setItemEquiped(isWorn(row->getEquipInstanceId()));
}

void ItemScrollView::selectItems(const std::set<int>& equipInstanceIds) {
    m_selectedIds = equipInstanceIds;
    for (PackListItemNode* row : m_rows)
        if (findEquip(row->getEquipInstanceId()))
            row->setArmBgVisible(m_selectedIds.contains(row->getEquipInstanceId()));
}

void ItemScrollView::refreshItems(const std::set<int>& equipInstanceIds) {
    const auto hasGone = [&](int id) { return equipInstanceIds.contains(id) && !findEquip(id); };
    std::erase_if(m_cells, [&](const CellItemDataInfo& cell) { return hasGone(cell.equipInstanceId); });
    for (PackListItemNode* row : std::vector(m_rows)) {
        if (hasGone(row->getEquipInstanceId())) {
            std::erase(m_rows, row);
            m_listView->removeItem(row);
        } else if (equipInstanceIds.contains(row->getEquipInstanceId())) {
            refreshItem(row, CellItemDataInfo(row->getCell()));
        }
    }
}

void ItemScrollView::uncheckAllRows() {
    for (PackListItemNode* row : m_rows) row->setIsChecked(false);
}

void ItemScrollView::setTouchEnabled(bool isEnabled) {
    m_isTouchEnabled = isEnabled;
    for (PackListItemNode* row : m_rows) row->setCanTouch(isEnabled);
}

void ItemScrollView::itemClickCallback(PackListItemNode* row, ItemBoxWithText* box,
                                       ItemBoxTouchEventType event) {
    uncheckAllRows();
    if (const auto callback = m_clickCallback) callback(row, box, event);
}

void ItemScrollView::report(PackListItemNode* row, ItemBoxTouchEventType event) const {
    if (const auto callback = m_clickCallback) callback(row, row->getIconBox(), event);
}

void ItemScrollView::onEquipRowTapped(PackListItemNode& row) {
    if (!s_rowLock.Lock(500)) return;
    uncheckAllRows();
    for (PackListItemNode* other : m_rows)
        if (Node* popup = other->getChildByName(kEquipPopup)) popup->setVisible(false);
    row.setIsChecked(true);
    report(&row, ItemBoxTouchEventType::rowChosen);

    const Node* mark = row.getChildByName("tzIcon");
    EquipInfoTooltipUI::showTip((mark ? mark : &row)->convertToWorldSpaceAR({0, 0}), row.getEquipInstanceId(),
                                "");
    if (Node* popup = row.getChildByName(kEquipPopup)) offerEquipButton(row, *popup);
}

void ItemScrollView::offerEquipButton(PackListItemNode& row, Node& popup) {
    popup.setVisible(!row.isEquiped());
    const RefPtr<PackListItemNode> held(&row);
    EquipInfoTooltipUI* tooltip = EquipInfoTooltipUI::getInstance();
    tooltip->m_reinforceSuccessCallback = [held] {
        held->refreshPowerByInstanceId(held->getEquipInstanceId());
    };
    tooltip->m_closeCallback = [held, &popup, tooltip, order = getGlobalZOrder()] {
        if (GameRecord::getInstance()->getIsCompletedByGuideId("guide_completed")) popup.setVisible(false);
        popup.setAllGlobalZOrder(order);
        tooltip->m_closeCallback = nullptr;
    };

    auto* button = ChildBinder(&popup).g<Widget*>("npx-btn");
    const bool isClipped = sticksOutOf(*button, *m_listView) && !isDramaPlaying();
    button->setAllGlobalZOrder(isClipped ? getGlobalZOrder() : kEquipButtonZOrder);
    if (isDramaPlaying()) s_guidedButtonLock.Lock(800);
    button->addClickEventListener([this, &row](Ref*) {
        if (isDramaPlaying() && !s_guidedButtonLock.Lock(800)) return;
        const RefPtr<PackListItemNode> tapped(&row);
        EquipInfoTooltipUI::hiddenTip();
        report(tapped, ItemBoxTouchEventType::clicked);
    });
}

}  // namespace Orvanta
