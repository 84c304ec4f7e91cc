/*
 * Runs one tab of the collection: its button, its grid and the decision when the grid must be
 * filled. fillAgain and sortAgain only set flags, and the work waits for bringUpToDate. Filling
 * lists every config entry of the kind, owned or not, with the owned ones in front.
 */
#include "features/characters/collection/CollectionTab.h"

#include "config/ConfigDataManager.h"
#include "engine/ui/Button.h"
#include "features/characters/collection/EntBagView.h"
#include "record/GameRecord.h"
#include "record/OwnedEntities.h"
#include "record/types/AidEntData.h"
#include "record/types/PolicyEntData.h"

namespace Orvanta {

namespace {

// Every type other than AidRole and PolicyRole counts as characters, the same split as in
// listEntries.
std::size_t countOwned(ItemType type) {
    const GameRecord& record = *GameRecord::getInstance();
    if (type == ItemType::AidRole) return record.m_aidEntDataMap.size();
    return type == ItemType::PolicyRole ? record.m_policyEntDataMap.size() : record.m_characterDataMap.size();
}

// Aids and formation entities that are a character's come with that character.
std::vector<EntBagData> listEntries(ItemType type) {
    ConfigDataManager& config = *ConfigDataManager::getInstance();
    std::vector<EntBagData> entries;
    const auto add = [&](const std::string& infoId) {
        const EntBagData entry = EntBagData::find(type, infoId);
        // Owned entries go to the front, so they end up in reverse config order. From A, B, C, D
        // with B and D owned comes D, B, A, C.
        entries.insert(entry.m_instanceId >= 0 ? entries.begin() : entries.end(), entry);
    };
    if (type == ItemType::AidRole) {
        for (const auto& [id, aid] : config.m_aidEntInfoMap)
            if (!config.getCharacterEntInfoById(aid.RelateId)) add(id);
    } else if (type == ItemType::PolicyRole) {
        for (const auto& [id, piece] : config.m_policyEntInfoMap)
            if (isPurePolicyEnt(&piece)) add(id);
    } else {
        for (const auto& [id, character] : config.m_characterEntInfoMap)
            if (isCollectableCharacter(id)) add(id);
    }
    return entries;
}

}  // namespace

// The pattern only lends its position, size and anchor, then stays in the tree unseen. The grid is
// kept as a reference, so it must remain in that tree as long as the tab is used.
CollectionTab::CollectionTab(ItemType type, Button& button, Node& pattern)
    : m_type(type), m_button(button), m_grid(*EntBagView::create()) {
    m_grid.setClippingEnabled(true);
    m_grid.setPosition(pattern.getPosition());
    m_grid.setContentSize(pattern.getContentSize());
    m_grid.setAnchorPoint(pattern.getAnchorPoint());
    pattern.getParent()->addChild(&m_grid);
    pattern.setVisible(false);
}

void CollectionTab::setChosen(bool isChosen) {
    const char* picture = isChosen ? "UI/Common/UI_Label1.png" : "UI/Common/UI_Label2.png";
    m_button.loadTextures(picture, picture, "");
    // The chosen button is enlarged and has to lie above its neighbours.
    m_button.setLocalZOrder(isChosen ? 10 : 1);
    m_button.setScale(isChosen ? 1.1f : 1);
    m_grid.setVisible(isChosen);
}

void CollectionTab::bringUpToDate() {
    // A refill comes before a sort and makes it needless, so both flags are settled afterwards.
    // The count is taken only here, as the state that the grid shows.
    if (!m_isLoaded) {
        m_grid.updateData(listEntries(m_type));
        m_ownedCount = countOwned(m_type);
    } else if (m_isDirty) {
        m_grid.updateDataImp();
    }
    m_isLoaded = true;
    m_isDirty = false;
}

void CollectionTab::checkOwnedCount() {
    // Only marks the tab; the grid changes at the next bringUpToDate.
    if (m_ownedCount != countOwned(m_type)) fillAgain();
}

}  // namespace Orvanta
