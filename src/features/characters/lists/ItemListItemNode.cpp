#include "features/characters/lists/ItemListItemNode.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/ChildBinder.h"
#include "features/equipment/tooltips/RewardTooltipNode.h"
#include "player/items/ItemBoxWithText.h"
#include "record/GameRecord.h"

namespace Orvanta {

void ItemListItemNode::initAfterCSBLoaded() {
    OVUIProtocol::initAfterCSBLoaded();
    Node* background = nullptr;
    bindChildren(this, {bind("bg", background), bind("icon-ib", m_box), bind("name-richlabel", m_nameLabel),
                        bind("have-richlabel", m_haveLabel)});
    setContentSize(background->getBoundingBox().size);
    m_box->m_touchCallback = [this](ItemBoxWithText*, ItemBoxTouchEventType event) {
        if (event == ItemBoxTouchEventType::clicked) onIconClicked();
    };
}

void ItemListItemNode::refreshItem(const std::string& itemId, int needed) {
    m_itemId = itemId;
    m_needed = needed;
    setName(itemId);
    const ItemDataInfo& item = *ConfigDataManager::getInstance()->getItemDataByName(itemId);
    m_box->setIconWithFile(item.SrcName);
    m_box->setColorLevelByRarity(item.Rarity);
    m_nameLabel->setString(localized(item.ItemName));

    const int owned = GameRecord::getInstance()->getItemInfoItemCount(itemId);
    const char* color = owned >= needed ? "[fontColor=0#255#0]" : "[fontColor=255#0#0]";
    m_haveLabel->setString("[]" + localized("id_have") + color + std::to_string(owned) +
                           (needed > 0 ? "/" + std::to_string(needed) : ""));
}

void ItemListItemNode::onIconClicked() {
    const ItemDataInfo* item = ConfigDataManager::getInstance()->getItemDataByName(m_itemId);
    // The placeholder of an unknown item has no id.
    if (item->ItemID.empty()) return;
    if (GameRecord::getInstance()->getItemInfoItemCount(m_itemId) >= m_needed)
        return RewardTooltipNode::getInstance()->showItemInfo(item, m_box);
    if (const ItemCallback callback = m_itemCallback) callback(item, m_needed);
}

}  // namespace Orvanta
