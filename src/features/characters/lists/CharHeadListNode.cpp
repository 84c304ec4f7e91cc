/*
 * Fills a strip with one head for each kind of character the player owns, sorted by rank.
 * refreshUI builds the entries without boxes, and appendItem then gives a box to the first entry
 * that lacks one, a head per call. Entries are copied whenever they are sorted, but their box
 * pointers go along, so a head already made stays tied to its character.
 */
#include "features/characters/lists/CharHeadListNode.h"

#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "core/layout/NodeHelpers.h"
#include "player/items/ItemBoxWithText.h"
#include "record/GameRecord.h"
#include "record/OwnedEntities.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {
namespace {

// The greater comes first.
struct Rank {
    // The comparison goes through the members in the order they are declared, so moving one
    // changes the sorting: a leader with power 100 precedes another character with power 900.
    // rankOf also fills them by position.
    bool isOwned = false;
    bool isLeader = false;
    int power = 0;
    int stars = 0;
    int advanceLevel = 0;

    auto operator<=>(const Rank&) const = default;
};

const CharacterEntInfo* findKind(const std::string& characterId) {
    return ConfigDataManager::getInstance()->getCharacterEntInfoById(characterId);
}

Rank rankOf(const std::string& characterId, int instanceId) {
    const GameRecord& record = *GameRecord::getInstance();
    if (const CharacterData* owned = findRecord(record.m_characterDataMap, instanceId))
        return {true, instanceId == record.getCurRoleId(StageType::Normal, 0), owned->getVisualBattlePoint(),
                owned->m_saveStarLevel, owned->m_advanceLv};
    const CharacterEntInfo* kind = findKind(characterId);
    // Without a record only the table's advance level counts, so such an entry ranks behind all
    // owned ones.
    return {.advanceLevel = kind ? kind->advanceLv : 0};
}

}  // namespace

void CharHeadListNode::initAfterCSBLoaded() {
    HeadStrip::initAfterCSBLoaded();
    refreshUI();
}

void CharHeadListNode::refreshUI() {
    std::map<std::string, int> firstOfKind;
    for (const auto& [instanceId, character] : GameRecord::getInstance()->m_characterDataMap)
        if (isCollectableCharacter(character.m_infoId) && findKind(character.m_infoId))
            firstOfKind.emplace(character.m_infoId, instanceId);
    const std::vector<Entry> former = std::exchange(m_entries, {});
    for (const auto& [id, instanceId] : firstOfKind) m_entries.push_back({id, instanceId});
    resortHeads();
    // Only the order of instances is compared. A difference means filling anew, as the new entries
    // have no boxes.
    if (!std::ranges::equal(m_entries, former, {}, &Entry::instanceId, &Entry::instanceId))
        return beginFilling();
    // The list stays where the player has scrolled it.
    m_entries = former;
    for (const Entry& entry : m_entries)
        if (entry.box) showHead(entry);
}

void CharHeadListNode::refreshChar(const std::string& characterId, bool resort) {
    for (const Entry& entry : m_entries)
        if (entry.id == characterId && entry.box) showHead(entry);
    if (resort) resortHeads();
}

void CharHeadListNode::resortHeads() {
    // A multimap, because characters of equal rank must all be kept; they stay in their former
    // order.
    std::multimap<Rank, Entry, std::greater<>> ranked;
    for (const Entry& entry : m_entries) ranked.emplace(rankOf(entry.id, entry.instanceId), entry);
    m_entries.clear();
    for (const auto& [rank, entry] : ranked) m_entries.push_back(entry);
}

void CharHeadListNode::selectChar(const std::string& characterId) {
    // Remembered so that heads made later get their check mark in showHead.
    m_selectedId = characterId;
    for (const Entry& entry : m_entries)
        if (entry.box) entry.box->setIsChecked(entry.id == characterId);
}

void CharHeadListNode::onHeadClicked(const std::string& characterId) {
    // Looked up at the click, since the record may have changed after the head was made.
    const CharacterData* character = findOwnedCharacter(characterId);
    if (character && m_headCallback) m_headCallback(*character);
}

bool CharHeadListNode::appendItem() {
    const auto entry =
        std::find_if(m_entries.begin(), m_entries.end(), [](const Entry& next) { return !next.box; });
    // Nothing is left to add; a short strip still gets a placeholder. The result is true only when
    // a head was added.
    if (entry == m_entries.end()) {
        if (isShort()) appendDummyItem();
        return false;
    }
    entry->box = appendBox(0);
    entry->box->setName(entry->id);
    // The id is captured by value, as m_entries is rebuilt by sorting and a reference into it
    // would dangle.
    entry->box->m_touchCallback = [this, id = entry->id](ItemBoxWithText*, ItemBoxTouchEventType event) {
        if (event == ItemBoxTouchEventType::clicked) onHeadClicked(id);
    };
    showHead(*entry);
    NoticeManager::getInstance()->registerNode("cc_head_node:" + entry->id, entry->box->getParent());
    return true;
}

void CharHeadListNode::appendDummyItem() {
    setNodeGray(appendPlaceholder("UI/ActivityUI/Hd_Wenhao.png", 0), true);
}

void CharHeadListNode::showHead(const Entry& entry) const {
    const CharacterEntInfo* kind = findKind(entry.id);
    if (!kind) return;
    // Null if the record has lost the instance since the entries were built; the head then turns
    // gray, shows the base stars and takes no touches.
    const CharacterData* owned = findRecord(GameRecord::getInstance()->m_characterDataMap, entry.instanceId);
    ItemBoxWithText& box = *entry.box;
    box.setIconWithFile(kind->visual.HeadIcon);
    box.setStarNum(owned ? owned->m_saveStarLevel : kind->BaseStarLevel);
    box.setCharAdvanceLev(entry.id, owned ? owned->m_advanceLv : -1);
    setNodeGray(&box, !owned);
    box.setTouchEnabled(owned != nullptr);
    box.setIsChecked(entry.id == m_selectedId);
}

}  // namespace Orvanta
