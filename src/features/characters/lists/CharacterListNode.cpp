#include "features/characters/lists/CharacterListNode.h"

#include <algorithm>

#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "core/layout/ChildBinder.h"
#include "core/lists/FastListview.h"
#include "core/text/TextHelpers.h"
#include "features/characters/BaseAdds.h"
#include "features/characters/lists/CharListItemNode.h"
#include "features/characters/lists/HostMarks.h"
#include "features/policy/PolicyMgr.h"
#include "record/GameRecord.h"
#include "record/OwnedEntities.h"
#include "record/types/AidEntData.h"
#include "record/types/PolicyEntData.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

namespace {

GameRecord& record() {
    return *GameRecord::getInstance();
}

bool hasJob(const std::string& characterId, const std::set<JobType>& jobs) {
    if (jobs.empty()) return true;
    const CharacterEntInfo* info = ConfigDataManager::getInstance()->getCharacterEntInfoById(characterId);
    return info && jobs.contains(info->CharacterType);
}

// The power is asked for once each: the question also reaches the achievements.
void sortByStrength(std::vector<const CharacterData*>& characters) {
    std::unordered_map<const CharacterData*, std::tuple<int, int, int>> strength;
    for (const CharacterData* one : characters)
        strength[one] = {one->m_saveStarLevel, one->m_advanceLv, one->getVisualBattlePoint()};
    std::ranges::stable_sort(characters, std::greater(),
                             [&](const CharacterData* one) { return strength.at(one); });
}

std::vector<std::string> listLocked(const std::set<JobType>& jobs) {
    std::vector<std::string> ids;
    for (const std::string& id : ConfigDataManager::getInstance()->m_mainCharIdVec)
        if (hasJob(id, jobs) && !findOwnedCharacter(id) && isInVector(ids, id) < 0) ids.push_back(id);
    return ids;
}

std::vector<int> listAids(bool onlyFree) {
    std::vector<int> ids;
    for (const auto& [id, aid] : record().m_aidEntDataMap)
        if (!onlyFree || aid.m_saveRelatedInstanceId < 0) ids.push_back(id);
    return ids;
}

std::vector<int> listPolicyEnts(UITypeName host) {
    std::vector<int> ids;
    for (const auto& [id, piece] : record().m_policyEntDataMap) {
        if (host != UITypeName::Policy ||
            (isPurePolicyEnt(&piece) && !PolicyMgr::getInstance()->curEditMutexWithOther(id)))
            ids.push_back(id);
    }
    return ids;
}

// The middle of the board is the character's own place.
bool liesOnBoard(int pieceId, const CharacterData& character) {
    const auto& board = PolicyMgr::getInstance()->getCharPolicyContentMap(character.m_saveInstanceId);
    return std::ranges::any_of(
        board, [pieceId](const auto& slot) { return slot.first != 0 && slot.second == pieceId; });
}

}  // namespace

void CharacterListNode::initAfterCSBLoaded() {
    if (m_isCsbInited) return;
    OVUIProtocol::initAfterCSBLoaded();
    m_listView = FastListview::create(ChildBinder(this).g<ListView*>("charListView"));
    if (!m_listView) return;
    m_listView->setName("charListView");
    m_listView->setSwallowTouches(false);
    m_listView->setRefreshNextPageCallback([this](FastListview*, int, int size) { addPage(size); });
}

void CharacterListNode::initList(StageType stage, RoleType type, UITypeName host, int preselectedId,
                                 bool onlyFree, const CharacterData* current, const std::set<JobType>& jobs) {
    if (!m_listView) return;
    reset(type, host, preselectedId);
    if (type == RoleType::Character) {
        m_ownedIds = sortCharacters(stage, jobs);
        m_lockedIds = listLocked(jobs);
        std::ranges::stable_partition(
            m_lockedIds, [](const std::string& id) { return NoticeManager::getInstance()->isCharCanZM(id); });
    } else if (type == RoleType::Aid) {
        m_ownedIds = listAids(onlyFree);
    } else {
        if (!current) current = record().getCurRoleData(StageType::Normal, 0);
        m_currentCharId = current ? current->m_saveInstanceId : -1;
        m_ownedIds = listPolicyEnts(host);
    }
    m_listView->refreshNextPage();
}

void CharacterListNode::initLockedList() {
    if (!m_listView) return;
    reset(RoleType::Character, UITypeName::None, -1);
    m_lockedIds = listLocked({});
    addPage(static_cast<int>(m_lockedIds.size()));
}

void CharacterListNode::uncheckAllItemNode() {
    for (CharListItemNode* item : m_itemNodes) item->setIsChecked(false);
}

CharListItemNode* CharacterListNode::getListItemByInstanceId(int instanceId) const {
    const auto found = std::ranges::find(m_itemNodes, instanceId, &CharListItemNode::getItemDataInstanceId);
    return found == m_itemNodes.end() ? nullptr : *found;
}

CharListItemNode* CharacterListNode::getFirstItem() const {
    return m_itemNodes.empty() ? nullptr : m_itemNodes[0];
}

CharListItemNode* CharacterListNode::getSecondItem() const {
    return m_itemNodes.size() < 2 ? nullptr : m_itemNodes[1];
}

void CharacterListNode::reset(RoleType type, UITypeName host, int preselectedId) {
    m_listView->removeAllItems();
    m_listView->jumpToTop();
    m_itemNodes.clear();
    m_firstItem = m_secondItem = nullptr;
    m_roleType = type;
    m_host = host;
    m_preselectedId = preselectedId;
    m_ownedIds.clear();
    m_lockedIds.clear();
    m_next = 0;
}

std::vector<int> CharacterListNode::sortCharacters(StageType stage, const std::set<JobType>& jobs) const {
    std::vector<const CharacterData*> characters;
    for (const auto& [id, character] : record().m_characterDataMap)
        if (hasJob(character.m_infoId, jobs)) characters.push_back(&character);
    if (m_sortFunc)
        std::ranges::stable_sort(characters, m_sortFunc);
    else
        sortByStrength(characters);

    std::vector<int> ids;
    for (const CharacterData* character : characters) ids.push_back(character->m_saveInstanceId);
    const std::vector<int> team = getTeamOfHost(m_host, stage);
    std::ranges::stable_partition(ids,
                                  [&](int id) { return id == m_preselectedId || isInVector(team, id) >= 0; });
    return ids;
}

void CharacterListNode::addPage(int size) {
    const int owned = static_cast<int>(m_ownedIds.size());
    const int all = owned + static_cast<int>(m_lockedIds.size());
    while (size > 0 && m_next < all) {
        const int position = m_next++;
        if (position < owned ? addOwned(position) : addLocked(m_lockedIds[position - owned])) --size;
    }
    if (m_next >= all && m_completionCallback) std::exchange(m_completionCallback, nullptr)();
}

// False for one that the player has lost since the list was sorted.
bool CharacterListNode::addOwned(int position) {
    const int id = m_ownedIds[position];
    CharListItemNode* item = CharListItemNode::createOwned(id, m_roleType);
    if (!item || item->m_entId.empty()) return false;
    item->setIsChecked(id == m_preselectedId);
    if (item->isChecked()) m_preselectedId = -1;
    if (m_roleType == RoleType::Character) addHostMark(*item, m_host);
    if (m_roleType == RoleType::Policy) markPolicyEnt(*item, position);
    _pushCharListItem(item);
    if (m_itemCreatedCallback && m_roleType != RoleType::Aid) m_itemCreatedCallback(position, item);
    return true;
}

bool CharacterListNode::addLocked(const std::string& characterId) {
    CharListItemNode* item = CharListItemNode::createLocked(characterId);
    if (!item || item->m_entId.empty()) return false;
    _pushCharListItem(item);
    if (m_itemCreatedCallback) m_itemCreatedCallback(static_cast<int>(m_ownedIds.size()), item);
    return true;
}

void CharacterListNode::markPolicyEnt(CharListItemNode& item, int position) {
    if (position == 0) m_firstItem = &item;
    if (position == 1) m_secondItem = &item;
    const CharacterData* current = findRecord(record().m_characterDataMap, m_currentCharId);
    item.setItemEquiped(m_host == UITypeName::Policy && current &&
                        liesOnBoard(item.getItemDataInstanceId(), *current));
}

void CharacterListNode::_pushCharListItem(CharListItemNode* item) {
    m_itemNodes.push_back(item);
    m_listView->insertCustomItem(item, item->isChecked() ? 0 : m_listView->getItemCount());
    item->m_clickCallback = [this](CharListItemNode* tapped) {
        m_preselectedId = -1;
        if (const ClickCallback callback = m_itemClickCallback)
            callback(tapped->getItemDataInstanceId(), tapped);
    };
}

}  // namespace Orvanta
