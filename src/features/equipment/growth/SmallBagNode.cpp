#include "features/equipment/growth/SmallBagNode.h"

#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/FindRecord.h"
#include "core/layout/ChildBinder.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/ScrollView.h"
#include "features/equipment/ItemBoxLooks.h"

namespace Orvanta {
namespace {

constexpr float kBoxSize = 107;

}  // namespace

void SmallBagNode::initAfterCSBLoaded() {
    OVUIProtocol::initAfterCSBLoaded();
    bindChildren(this, {bind("content", m_content), bind("bagKongNode", m_emptyNode)});
}

void SmallBagNode::refreshData(const std::vector<SmallBagItemModel>& entries) {
    m_content->removeAllChildren();
    m_entries = entries;
    for (SmallBagItemModel& entry : m_entries) entry.box = nullptr;
    refreshDataImp();
    m_content->jumpToTop();
}

void SmallBagNode::refreshMergeDataByItemInfo(const std::vector<SmallBagItemModel>& entries) {
    removeEntries([&entries](const SmallBagItemModel& old) {
        return std::ranges::find(entries, old.item, &SmallBagItemModel::item) == entries.end();
    });
    for (const SmallBagItemModel& entry : entries) {
        const auto known = std::ranges::find(m_entries, entry.item, &SmallBagItemModel::item);
        if (known != m_entries.end())
            known->count = entry.count;
        else
            m_entries.push_back({entry.instanceId, entry.item, nullptr, entry.count});
    }
    refreshDataImp();
}

void SmallBagNode::removeItemByInstanceIds(const std::set<int>& instanceIds, bool redraw) {
    removeEntries(
        [&instanceIds](const SmallBagItemModel& entry) { return instanceIds.contains(entry.instanceId); });
    if (redraw) refreshDataImp();
}

void SmallBagNode::setAllGetEffectShow(const std::vector<int>& instanceIds) {
    for (const SmallBagItemModel& entry : m_entries)
        if (entry.box) entry.box->setGetEffctShow(isInVector(instanceIds, entry.instanceId) >= 0);
}

SmallBagItemModel* SmallBagNode::getItemData(int index) {
    return findRecordAt(m_entries, index);
}

SmallBagItemModel* SmallBagNode::getItemDataByInstanceId(int instanceId) {
    const auto found = std::ranges::find(m_entries, instanceId, &SmallBagItemModel::instanceId);
    return found == m_entries.end() ? nullptr : &*found;
}

void SmallBagNode::onEnter() {
    Node::onEnter();
    scheduleUpdate();
}

void SmallBagNode::onExit() {
    unscheduleUpdate();
    Node::onExit();
}

void SmallBagNode::refreshDataImp() {
    const auto margin = static_cast<float>(m_margin);
    const auto rows = static_cast<float>((std::ssize(m_entries) + m_columns - 1) / m_columns);
    m_content->setInnerContainerSize(
        {margin + static_cast<float>(m_columns) * (margin + m_cellSize.width),
         std::max(margin + rows * (margin + m_cellSize.height), m_content->getContentSize().height)});
    m_placedCount = 0;
    m_emptyNode->setVisible(m_entries.empty());
    createOne();
    createOne();
}

void SmallBagNode::createOne() {
    const int index = m_placedCount;
    SmallBagItemModel* entry = getItemData(index);
    if (!entry) return;
    ++m_placedCount;
    if (!entry->box) {
        entry->box = entry->item ? createBox(*entry->item) : nullptr;
        if (!entry->box) return;
        m_content->addChild(entry->box, static_cast<int>(m_entries.size()) - index);
    }
    ItemBoxWithText& box = *entry->box;
    const auto margin = static_cast<float>(m_margin);
    const auto centre = [margin](int place, float size) {
        return margin + size / 2 + static_cast<float>(place) * (size + margin);
    };
    box.setPosition(centre(index % m_columns, m_cellSize.width),
                    m_content->getInnerContainerSize().height - centre(index / m_columns, m_cellSize.height));
    if (entry->count > 0) box.setInnerNum(entry->count);
    rebindCallback(box, index);
    box.setGetEffctShow(false);
    if (m_itemCreatedCallback) m_itemCreatedCallback(index, &box);
}

ItemBoxWithText* SmallBagNode::createBox(const ItemDataInfo& item) const {
    ItemBoxWithText* box = ItemBoxWithText::createFromCSB();
    if (!box) return nullptr;
    box->setContentSize(m_cellSize);
    box->setAnchorPoint({0, 0});
    box->setColorLevelByRarity(item.Rarity);
    box->setIconWithFile(avatar2AvatarSmall(item.SrcName));
    box->setScale(std::min(m_cellSize.width, m_cellSize.height) / kBoxSize);
    if (m_showsNames) box->setItemName(localized(item.ItemName));
    return box;
}

void SmallBagNode::rebindCallback(ItemBoxWithText& box, int index) {
    onBoxClick(box, [this, index] {
        audio_utils::playUISound("click");
        m_selectedIndex = index;
        if (m_selectCallback) m_selectCallback();
        finishGuideStep();
    });
}

void SmallBagNode::removeEntries(const std::function<bool(const SmallBagItemModel&)>& goes) {
    m_placedCount -=
        static_cast<int>(std::count_if(m_entries.begin(), m_entries.begin() + m_placedCount, goes));
    for (const SmallBagItemModel& entry : m_entries)
        if (entry.box && goes(entry)) entry.box->removeFromParent();
    std::erase_if(m_entries, goes);
    for (int index = 0; index < std::ssize(m_entries); ++index)
        if (ItemBoxWithText* box = m_entries[index].box) rebindCallback(*box, index);
}

}  // namespace Orvanta
