/*
 * Gathers characters, aids or battle items from the player's record as cells and hands them to one
 * scrolling list. Both ways of setting up, with a list loaded here or one bound from a layout, end
 * in initByType, which sets the list's callbacks and then its data. Taps are passed on to whatever
 * callback the owner has set. The first aid or item cell is kept for the guide.
 */
#include "stages/prefight/PlayerTableView.h"

#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/StandIns.h"
#include "core/layout/loadWidget.h"
#include "features/characters/lists/RoleItemNode.h"
#include "features/characters/lists/RoleScorllView.h"
#include "record/GameRecord.h"
#include "record/types/AidEntData.h"

namespace Orvanta {

namespace {

constexpr int kShownStars = 3;

ConfigDataManager& config() {
    return *ConfigDataManager::getInstance();
}

CellItemDataInfo cellOf(const EntityBaseVisualInfo& look, int instanceId) {
    return {
        .cellConfig = config().getCellConfigInfo(look.HeadIcon), .equipInstanceId = instanceId, .count = 1};
}

// An aid that belongs to a character has that one's face. Null when either is unknown.
const EntityBaseVisualInfo* lookOf(const AidEntData& aid) {
    // A negative related id means that no character owns the aid, so its own picture is used.
    if (aid.m_saveRelatedInstanceId < 0) {
        const AidEntInfo* info = config().getAidEntInfoById(aid.m_infoId);
        return info ? &info->visual : nullptr;
    }
    const CharacterData* owner =
        findRecord(GameRecord::getInstance()->m_characterDataMap, aid.m_saveRelatedInstanceId);
    const CharacterEntInfo* info = owner ? config().getCharacterEntInfoById(owner->m_infoId) : nullptr;
    return info ? &info->visual : nullptr;
}

void decorate(ItemBoxWithText& box, TableType type) {
    if (type == TableType::Items) return box.setInnerTextVisible(true);
    box.setStarNodeVisible(true);
    box.setStarNum(kShownStars);
}

}  // namespace

PlayerTableView::Cells PlayerTableView::listRoles(const Filter& filter) {
    Cells cells;
    // Below the wanted level the list is empty, not shortened: with 10, level 9 sees nobody and
    // level 10 sees the characters that fit the job.
    if (GameRecord::getUserLevel() < filter.teamLevel) return cells;
    for (const auto& [instanceId, character] : GameRecord::getInstance()->m_characterDataMap) {
        const CharacterEntInfo* info = config().getCharacterEntInfoById(character.m_infoId);
        if (info && (!filter.job || *filter.job == info->CharacterType))
            cells.push_back(cellOf(info->visual, instanceId));
    }
    return cells;
}

PlayerTableView::Cells PlayerTableView::listAids() {
    const GameRecord& record = *GameRecord::getInstance();
    const int leaderId = record.getCurRoleId(StageType::Normal, 0);
    Cells cells;
    for (const auto& [instanceId, aid] : record.m_aidEntDataMap) {
        // The first test matters when there is no leader: an unowned aid and a missing leader may
        // both have a negative id, and would otherwise count as a match.
        if (aid.m_saveRelatedInstanceId >= 0 && aid.m_saveRelatedInstanceId == leaderId) continue;
        if (const EntityBaseVisualInfo* look = lookOf(aid)) cells.push_back(cellOf(*look, instanceId));
    }
    return cells;
}

PlayerTableView::Cells PlayerTableView::listItems() {
    Cells cells;
    for (const auto& [itemId, count] : GameRecord::getInstance()->firstAttr_ownItemMap) {
        ConsumablesDataInfo* item = config().getConsumablesInfoByName(itemId);
        // The null checks also protect the sort below, which reads each cell's item data directly.
        // Items other than the SP subtype stay out.
        if (count < 1 || !item || !item->itemData || item->itemData->SubType != "SP") continue;
        cells.push_back({.cellConfig = config().getCellConfigInfo(item->itemData->SrcName),
                         .count = count,
                         .kindData = item});
    }
    // A stable sort keeps items of equal rarity in the order in which they were gathered.
    std::ranges::stable_sort(cells, std::greater(),
                             [](const CellItemDataInfo& cell) { return cell.getItemData()->Rarity; });
    return cells;
}

bool PlayerTableView::init(TableType type, const Filter& filter) {
    m_view = orEmpty(loadWidget<RoleScorllView>("UI/Common/RoleScorllView.csb"));
    m_view->setScale(0.8f);
    addChild(m_view);
    initByType(type, filter, 0);
    return true;
}

void PlayerTableView::initAfterCSBLoadedByType(TableType type, const Filter& filter, int checkedCell) {
    // The node's own layout must be loaded already, since listView is looked up among its
    // children.
    bindChildren(this, {bind("listView", m_view)});
    initByType(type, filter, checkedCell);
}

void PlayerTableView::registerNeedToGuideNode() {
    if (m_firstAidCell) {
        m_parentGuideHelper->registerNodeToGuideMap(m_firstAidCell, "guide_prefightAid1", "prefightAid1");
    } else {
        m_parentGuideHelper->registerNodeToGuideMap(m_firstItemCell, "guide_prefightItem1", "prefightItem1");
    }
}

void PlayerTableView::resetCheckedItem() {
    if (m_view) m_view->resetCheckedItem();
}

void PlayerTableView::initByType(TableType type, const Filter& filter, int checkedCell) {
    m_view->setToucehEnable(true);
    // Friends has no list here, so the view stays without callbacks or data.
    if (type == TableType::Friends) return;
    // The table's number is used directly as the view type, so the two enums must agree.
    m_view->setRightViewType(static_cast<RightViewType>(type));
    m_view->setCellChangeCallback([type](RoleItemNode* cell) { decorate(*cell->m_icon, type); });
    m_view->setItemBoxCallback([this](ItemBoxWithText* box, ItemBoxTouchEventType event) {
        // Read at the time of the tap, so the owner can set the callback after creating the table.
        if (m_itemBoxCallback) m_itemBoxCallback(box, event);
    });
    if (type == TableType::Roles) m_view->setCellDataList(listRoles(filter));
    if (type == TableType::Aids) m_firstAidCell = m_view->setCellDataListAndReturnFirstNode(listAids(), -1);
    if (type == TableType::Items)
        m_firstItemCell = m_view->setCellDataListAndReturnFirstNode(listItems(), checkedCell);
}

}  // namespace Orvanta
