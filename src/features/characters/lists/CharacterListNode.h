#pragma once

#include <set>

#include "config/GameTypes.h"
#include "config/PackDataMangaer.h"
#include "config/StageType.h"
#include "core/layout/OVUIProtocol.h"
#include "features/characters/lists/RoleType.h"

namespace Orvanta {

class CharacterData;
class CharListItemNode;
class FastListview;

// The player's characters, aids or formation entities to choose from, built page by page as it is scrolled.
// After the player's own characters come those still to be recruited.
class CharacterListNode : public Node, public OVUIProtocol {
public:
    using ClickCallback = std::function<void(int instanceId, CharListItemNode* item)>;
    using CreatedCallback = std::function<void(int index, CharListItemNode* item)>;

    static CharacterListNode* create() { return createObject<CharacterListNode>(); }
    void initAfterCSBLoaded() override;

    // `onlyFree` is for aids, `current` for formation entities. No jobs means all of them.
    void initList(StageType stage, RoleType type, UITypeName host, int preselectedId, bool onlyFree,
                  const CharacterData* current, const std::set<JobType>& jobs = {});
    // Only the characters that the player lacks, all at once.
    void initLockedList();
    void setItemClickCallBack(ClickCallback callback) { m_itemClickCallback = std::move(callback); }
    void setItemCreatedCallBack(CreatedCallback callback) { m_itemCreatedCallback = std::move(callback); }

    void uncheckAllItemNode();
    void unequipAllItemNode() { uncheckAllItemNode(); }
    // Among the rows built so far, in the order of building; null when there is no such one.
    CharListItemNode* getListItemByInstanceId(int instanceId) const;
    CharListItemNode* getFirstItem() const;
    CharListItemNode* getSecondItem() const;
    FastListview* getListView() const { return m_listView; }

    ClickCallback m_itemClickCallback;
    // In the place of stars, rarity and power; the team stays ahead of the others.
    std::function<bool(const CharacterData*, const CharacterData*)> m_sortFunc;
    // Runs once, when the last row has been built; also for an empty list.
    std::function<void()> m_completionCallback;
    // Of a list of formation entities.
    CharListItemNode* m_firstItem = nullptr;
    CharListItemNode* m_secondItem = nullptr;

private:
    void reset(RoleType type, UITypeName host, int preselectedId);
    std::vector<int> sortCharacters(StageType stage, const std::set<JobType>& jobs) const;
    void addPage(int size);
    bool addOwned(int position);
    bool addLocked(const std::string& characterId);
    void markPolicyEnt(CharListItemNode& item, int position);
    void _pushCharListItem(CharListItemNode* item);

    FastListview* m_listView = nullptr;
    std::vector<CharListItemNode*> m_itemNodes;
    CreatedCallback m_itemCreatedCallback;

    RoleType m_roleType = RoleType::Character;
    UITypeName m_host = UITypeName::None;
    // -1 once it has been shown.
    int m_preselectedId = -1;
    int m_currentCharId = -1;
    // All that the list will show, and how many of them have had their turn.
    std::vector<int> m_ownedIds;
    std::vector<std::string> m_lockedIds;
    int m_next = 0;
};

}  // namespace Orvanta
