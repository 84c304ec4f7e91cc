#include "features/characters/collection/EntBagView.h"

#include <algorithm>

#include "core/audio/AudioManager.h"
#include "core/base/FindRecord.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/NodeHelpers.h"
#include "core/text/TextHelpers.h"
#include "engine/render/Sprite.h"
#include "features/characters/collection/EntPortrait.h"
#include "player/items/ItemBoxWithText.h"
#include "record/types/AidEntData.h"
#include "record/types/CharacterData.h"
#include "record/types/PolicyEntData.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

namespace {

using State = EntBagData::State;

constexpr float kCellSize = 85;
constexpr float kBoxSize = 107;
constexpr char kMarker[] = "work-sprite";

// Of the fragments that recruit it; 1 is all, and 0 where none can.
float shareOfFragments(const EntBagInfoViewData& view, float whole = 1) {
    if (view.m_fragmentNeeded <= 0) return 0;
    return static_cast<float>(view.m_fragmentOwned) * whole / static_cast<float>(view.m_fragmentNeeded);
}

// The higher comes first.
std::pair<bool, float> rankOf(const EntBagData& entry) {
    const EntBagInfoViewData view = entry.getInfoViewData();
    return {view.m_owned, view.m_owned ? static_cast<float>(view.m_rarity) : shareOfFragments(view)};
}

void showFragmentPercent(const EntBagData& entry) {
    const EntBagInfoViewData view = entry.getInfoViewData();
    const int percent = view.m_owned ? 0 : Value(shareOfFragments(view, 100)).asInt();
    OrvantaRichLabel& label = *entry.m_cell->getPerLabel();
    label.setString(percent > 0 ? createStringFromFormat("[fontColor=255#255#0]%d%%", percent) : "");
    label.setLocalZOrder(101);
}

void showState(const EntBagData& entry) {
    ItemBoxWithText& cell = *entry.m_cell;
    const bool isMarked = entry.m_state == State::Working || entry.m_state == State::Used;
    Sprite& marker = *ChildBinder(&cell).g<Sprite*>(kMarker);
    marker.setVisible(isMarked);
    if (isMarked)
        marker.setPicture(entry.m_state == State::Used ? "UI/PvpLayer/Pvp_Yishangz.png"
                                                       : "UI/Common/Bp_Rwz.png");
    // Not the frame, nor the red dot or the arrows of the selection.
    for (Node* part :
         std::initializer_list<Node*>{cell.getBg(), cell.getIcon(), cell.getChildByName("StarNode")})
        setNodeGray(part, !isMarked && entry.m_instanceId < 0);
}

}  // namespace

bool EntBagView::init() {
    if (!ScrollView::init()) return false;
    scheduleUpdate();
    return true;
}

void EntBagView::update(float dt) {
    ScrollView::update(dt);
    createOne();
}

void EntBagView::updateData(std::vector<EntBagData> items) {
    const std::string selectedId = getSelected() ? getSelected()->m_infoId : "";
    removeAllChildren();
    m_items = std::move(items);
    for (EntBagData& entry : m_items) entry.m_cell = nullptr;
    m_selectIndex = selectedId.empty() ? -1 : indexOf(selectedId);
    updateDataImp();
}

void EntBagView::updateDataImp() {
    const int rows = (static_cast<int>(m_items.size()) + m_columns - 1) / m_columns;
    const auto lengthOf = [this](int cells) {
        return static_cast<float>(cells) * kCellSize + static_cast<float>((cells + 1) * m_gap);
    };
    setInnerContainerSize({lengthOf(m_columns), std::max(lengthOf(rows), getContentSize().height)});
    m_createdCount = 0;
    if (m_sortOnUpdate) sortItems();
    createOne();
    createOne();
}

void EntBagView::setSelectIndex(int index) {
    m_selectIndex = std::min(index, static_cast<int>(m_items.size()) - 1);
    const EntBagData* entry = getSelected();
    if (entry && entry->m_cell) entry->m_cell->setBagNodeIsChecked(true);
}

const EntBagData* EntBagView::getSelected() const {
    return findRecordAt(m_items, m_selectIndex);
}

int EntBagView::indexOf(const std::string& infoId) const {
    const auto found = std::ranges::find(m_items, infoId, &EntBagData::m_infoId);
    return found == m_items.end() ? -1 : static_cast<int>(found - m_items.begin());
}

void EntBagView::refreshStatus(int index) {
    const EntBagData* entry = findRecordAt(m_items, index);
    if (entry && entry->m_cell) showState(*entry);
}

void EntBagView::onItemUpgredeStar(int index) {
    if (const EntBagData* entry = findRecordAt(m_items, index))
        entry->getIconViewData().updateToIcon(entry->m_cell);
}

void EntBagView::onCharAdvanceLev(int charInstanceId) {
    for (const EntBagData& entry : m_items) {
        if (entry.m_type == ItemType::PlayRole && entry.m_instanceId == charInstanceId)
            return entry.getIconViewData().updateToIcon(entry.m_cell);
    }
}

void EntBagView::onItemUnlocked(int index, Relayout relayout) {
    EntBagData* entry = findRecordAt(m_items, index);
    if (!entry) return;
    removeCell(*entry);
    const int ownedId = EntBagData::find(entry->m_type, entry->m_infoId).m_instanceId;
    if (ownedId >= 0) entry->m_instanceId = ownedId;
    if (relayout == Relayout::now) updateDataImp();
}

void EntBagView::onCharUnlocked(const CharacterData* character, Relayout relayout) {
    if (character) unlock(ItemType::PlayRole, character->m_infoId, relayout);
}

void EntBagView::onAidUnlocked(const AidEntData* aid, Relayout relayout) {
    if (aid) unlock(ItemType::AidRole, aid->m_infoId, relayout);
}

void EntBagView::onPolicyRoleUnlocked(const PolicyEntData* piece, Relayout relayout) {
    if (piece) unlock(ItemType::PolicyRole, piece->m_infoId, relayout);
}

void EntBagView::onItemLocked(int index, bool movesToFront, bool sortsFromNow) {
    EntBagData* entry = findRecordAt(m_items, index);
    if (!entry) return;
    removeCell(*entry);
    entry->m_instanceId = -1;
    if (movesToFront) std::rotate(m_items.begin(), m_items.begin() + index, m_items.begin() + index + 1);
    m_sortOnUpdate = sortsFromNow;
    updateDataImp();
}

void EntBagView::sortItems() {
    const std::string selectedId = getSelected() ? getSelected()->m_infoId : "";
    std::vector<std::pair<std::pair<bool, float>, EntBagData>> ranked;
    for (const EntBagData& entry : m_items) ranked.emplace_back(rankOf(entry), entry);
    std::ranges::stable_sort(ranked, std::greater(), [](const auto& one) { return one.first; });
    std::ranges::transform(ranked, m_items.begin(), [](const auto& one) { return one.second; });
    if (!selectedId.empty()) m_selectIndex = indexOf(selectedId);
}

// A cell that is there already is drawn anew: its stars or fragments may have changed in another window.
void EntBagView::createOne() {
    const int index = m_createdCount;
    EntBagData* entry = findRecordAt(m_items, index);
    if (!entry) return;
    ++m_createdCount;
    if (!entry->m_cell) createCell(*entry);
    ItemBoxWithText* cell = entry->m_cell;
    entry->getIconViewData().updateToIcon(cell);
    showState(*entry);
    showFragmentPercent(*entry);

    const auto middleOf = [this](int place) {
        return (static_cast<float>(place) + 0.5f) * kCellSize + static_cast<float>((place + 1) * m_gap);
    };
    cell->setPosition(middleOf(index % m_columns),
                      getInnerContainerSize().height - middleOf(index / m_columns));
    if (index == m_selectIndex && isShown()) cell->setBagNodeIsChecked(true);
    if (m_onCellCreated) m_onCellCreated(index, cell);
}

void EntBagView::createCell(EntBagData& entry) {
    ItemBoxWithText* cell = entry.m_cell = ItemBoxWithText::createForPrefight(false);
    cell->setName(entry.m_infoId);
    cell->setContentSize({kCellSize, kCellSize});
    cell->setAnchorPoint({0, 0});
    cell->setScale(kCellSize / kBoxSize);
    arrangePortraitBox(*cell);
    // Clear of the red dot.
    cell->getPerLabel()->setAnchorPoint({0, 0.5f});
    cell->getPerLabel()->setPositionX(-48);
    cell->getInnerLabel()->setLocalZOrder(120);
    cell->m_touchCallback = [this](ItemBoxWithText* box, ItemBoxTouchEventType event) {
        if (event == ItemBoxTouchEventType::clicked) onCellTapped(box);
    };

    Sprite* marker = Sprite::create();
    marker->setPositionY(-30);
    cell->addChild(marker, 200, kMarker);
    if (m_registerNotices) {
        const std::string prefix = entry.m_state == State::Plain ? "hb_" : "hb_g_";
        NoticeManager::getInstance()->registerNode(prefix + entry.m_infoId, cell, {2, 2});
    }
    addChild(cell);
}

void EntBagView::removeCell(EntBagData& entry) {
    if (ItemBoxWithText* cell = std::exchange(entry.m_cell, nullptr)) cell->removeFromParent();
}

void EntBagView::onCellTapped(const ItemBoxWithText* cell) {
    const auto entry = std::ranges::find(m_items, cell, &EntBagData::m_cell);
    if (entry == m_items.end()) return;
    AudioManager::getInstance()->playSoundEffectOnce("click", true);
    setSelectIndex(static_cast<int>(entry - m_items.begin()));
    if (m_onSelect) m_onSelect();
}

void EntBagView::unlock(ItemType type, const std::string& infoId, Relayout relayout) {
    const auto entry = std::ranges::find_if(
        m_items, [&](const EntBagData& one) { return one.m_type == type && one.m_infoId == infoId; });
    if (entry != m_items.end()) onItemUnlocked(static_cast<int>(entry - m_items.begin()), relayout);
}

}  // namespace Orvanta
