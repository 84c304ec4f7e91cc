#pragma once

#include <set>

#include "config/GameTypes.h"
#include "config/PackDataMangaer.h"
#include "core/layout/OVUIProtocol.h"
#include "features/characters/lists/RoleType.h"
#include "stages/StageType.h"

namespace Orvanta {

class CharacterData;
class CharListItemNode;

// The player's characters, aids or formation entities, to choose from.
class CharacterListNode : public Node, public OVUIProtocol {
public:
    using ClickCallback = std::function<void(int instanceId, CharListItemNode* item)>;

    // No jobs means all of them.
    void initList(StageType stage, RoleType type, UITypeName host, int preselectedId, bool onlyFree,
                  const CharacterData* current, const std::set<JobType>& jobs = {});
    void setItemClickCallBack(ClickCallback callback) { m_itemClickCallback = std::move(callback); }
    void unequipAllItemNode();
    // Null when there are fewer.
    CharListItemNode* getFirstItem() const;
    CharListItemNode* getSecondItem() const;

    ClickCallback m_itemClickCallback;
};

}  // namespace Orvanta
