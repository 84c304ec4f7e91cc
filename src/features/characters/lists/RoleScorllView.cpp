#include "features/characters/lists/RoleScorllView.h"

#include "app/Navigation.h"
#include "core/layout/ChildBinder.h"
#include "core/lists/ListHelperManager.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/ui/ScrollView.h"
#include "features/characters/WhereToGet.h"
#include "player/rules/GuideStatus.h"
#include "record/GameRecord.h"
#include "record/types/AidEntData.h"
#include "town/windows/SharedPopups.h"

namespace Orvanta {

namespace {

constexpr float kRowHeight = 115;
constexpr float kFirstRowDrop = 60;
constexpr float kRoleCellX = 255;
constexpr float kRoleCellScale = 0.8f;
constexpr int kFirstMadeUpId = 1000000;

bool hasRecord(RightViewType type, const CellItemDataInfo& cell) {
    const GameRecord& record = *GameRecord::getInstance();
    if (type == RightViewType::Roles) return record.m_characterDataMap.contains(cell.equipInstanceId);
    if (type == RightViewType::Aids) return record.m_aidEntDataMap.contains(cell.equipInstanceId);
    return cell.getItemData() != nullptr;
}

}  // namespace

void RoleScorllView::initAfterCSBLoaded() {
    OVUIProtocol::initAfterCSBLoaded();
    bindChildren(this, {bind("ScrollView", m_scrollView)});
    m_cellChangeCallback = nullptr;
    m_scrollView->setSwallowTouches(false);
}

void RoleScorllView::setCellDataList(const std::vector<CellItemDataInfo>& cells) {
    clear();
    m_cellDatas = cells;
    updateView();
}

Node* RoleScorllView::setCellDataListAndReturnFirstNode(const std::vector<CellItemDataInfo>& cells,
                                                        int checkId) {
    m_checkId = checkId;
    clear();
    if (cells.empty()) return nullptr;
    m_cellDatas = cells;
    for (int id = kFirstMadeUpId; CellItemDataInfo & cell : m_cellDatas) {
        if (cell.equipInstanceId == -1) cell.equipInstanceId = id;
        ++id;
    }
    updateView();
    return m_cells.empty() ? nullptr : m_cells.front();
}

void RoleScorllView::setPackItemsWithPackListByType(ItemType type, const std::string& packList) {
    clear();
    PackDataMangaer::getInstance()->getPackDataMapByType(type, m_cellDatas, PackDataSortType::None, packList);
    updateView();
}

void RoleScorllView::clear() {
    stopBuilding();
    m_cellDatas.clear();
    m_cells.clear();
    if (m_scrollView) m_scrollView->removeAllChildren();
}

void RoleScorllView::setToucehEnable(bool isEnabled) {
    m_touchEnabled = isEnabled;
    for (RoleItemNode* cell : m_cells) cell->setCanTouch(isEnabled);
}

void RoleScorllView::resetCheckedItem() {
    m_checkId = -1;
    for (RoleItemNode* cell : m_cells) cell->setIsChecked(false);
}

void RoleScorllView::itemClickCallback(RoleItemNode* cell, ItemBoxTouchEventType event) {
    resetCheckedItem();
    cell->setIsChecked(true);
    if (m_itemBoxCallback) m_itemBoxCallback(cell->m_icon, event);
}

void RoleScorllView::_showLoadingSprite() {
    constexpr char kName[] = "LoadingSprite";
    Sprite* wheel = getChildByName(kName) ? nullptr : Sprite::create("UI/UI_Loading.png");
    if (!wheel) return;
    wheel->runAction(actions::repeatForever(actions::rotateBy(0.5f, 360)));
    wheel->runAction(actions::sequence({actions::delay(1.5f), actions::removeSelf()}));
    addChild(wheel, 0, kName);
}

void RoleScorllView::updateView() {
    if (!m_scrollView) return;
    std::erase_if(m_cellDatas,
                  [this](const CellItemDataInfo& cell) { return !hasRecord(m_rightViewType, cell); });
    const std::size_t rows = m_cellDatas.size() + (m_showShopLink ? 1 : 0);
    m_scrollView->setInnerContainerSize(
        {m_scrollView->getInnerContainerSize().width, kRowHeight * static_cast<float>(rows)});
    m_scrollView->jumpToTop();
    m_scrollView->setClippingEnabled(true);

    m_listHelper = ListHelper::create(
        &m_cellDatas, [this](const CellItemDataInfo& data, int) { return createCell(data); },
        [this](Node* cell, int) { addCell(static_cast<RoleItemNode&>(*cell)); });
    ListHelperManager::getInstance()->addHelper(m_listHelper);
    m_listHelper->update(0);
    m_listHelper->setDelay(0.2f);
}

void RoleScorllView::stopBuilding() {
    if (m_listHelper) m_listHelper->clear();
    m_listHelper = nullptr;
}

RoleItemNode* RoleScorllView::createCell(const CellItemDataInfo& data) {
    const bool isItem = m_rightViewType == RightViewType::Items;
    RoleItemNode* cell =
        RoleItemNode::createFromCsb(isItem ? "UI/Common/CharListItem6.csb" : "UI/Common/RoleItemNode.csb");
    if (!cell) return nullptr;
    cell->settypeAndInfo(m_rightViewType, data);
    cell->setScale(isItem ? 1 : kRoleCellScale);
    cell->setCanTouch(m_touchEnabled);
    cell->m_clickCallback = std::bind_front(&RoleScorllView::itemClickCallback, this);
    if (m_checkId >= 0 && m_checkId == data.equipInstanceId) {
        m_checkId = -1;
        if (!isInGuide()) cell->setIsChecked(true);
    }
    return cell;
}

void RoleScorllView::addCell(RoleItemNode& cell) {
    placeInNextRow(cell,
                   m_rightViewType == RightViewType::Items ? cell.getContentSize().width / 2 : kRoleCellX);
    if (m_cellChangeCallback) m_cellChangeCallback(&cell);
    m_cells.push_back(&cell);
    if (m_cells.size() == m_cellDatas.size() && std::exchange(m_showShopLink, false)) addShopLink();
}

void RoleScorllView::addShopLink() {
    Widget* link =
        createReverseZBGListItem([](Ref*) { navigationFromMainTo(kRandomShopLink, "StageInfoUI"); });
    if (!link) return;
    link->setAnchorPoint({0.5f, 0.5f});
    placeInNextRow(*link, m_cells.back()->getPositionX());
}

void RoleScorllView::placeInNextRow(Node& cell, float x) {
    const float drop = kFirstRowDrop + kRowHeight * static_cast<float>(m_cells.size());
    cell.setPosition(x, m_scrollView->getInnerContainerSize().height - drop);
    m_scrollView->addChild(&cell);
}

}  // namespace Orvanta
