#pragma once

#include <map>
#include <set>
#include <string>

#include "battle/actors/entity/EntityProperty.h"
#include "config/tables/PolicyTables.h"
#include "record/json/Json.h"

namespace Orvanta {

// Sets of characters, aids and formation entities: one whose members the player all owns strengthens
// everyone.
class CharFriendshipMgr {
public:
    using SetsById = std::map<std::string, const PolicySetInfo*>;

    static CharFriendshipMgr* getInstance();

    // Each adds or replaces the sets that it names.
    void reloadCharFriendshipFromFile();
    void reloadCharFriendship(const JsonValue& config, const char* key);
    void reloadCharFriendship(const JsonValue& sets);
    void reloadCharFriendshipSetJson(const JsonValue& sets);
    void rebuildRelateInfo();

    // Both are null when there is none.
    const PolicySetInfo* getFriendshipInfoById(const std::string& setId) const;
    const SetsById* getCharFriendShipInfo(const std::string& characterId) const;

    // The sets that are complete at the login count without an announcement.
    void onGameInited() { checkNewFriendship(false); }
    void forgetPlayer();
    void recalcHaveCustomEnts();
    // Newly completed sets count at once, or each when it is announced. True when some wait for that.
    bool checkNewFriendship(bool announces);
    // The next set to announce, which counts from now on; empty when none waits.
    std::string fetchUnshowActivedPolicySets();
    bool haveCustomEnt(const std::string& infoId) const { return m_owned.contains(infoId); }
    bool actived(const std::string& setId) const { return m_active.contains(setId); }

    // Of sets that give the same part of the same property, the last one counts.
    void effectToProperty(BattleProperties& properties) const;

private:
    std::map<std::string, PolicySetInfo> m_sets;
    std::map<std::string, SetsById> m_relations;

    std::set<std::string> m_active;
    std::set<std::string> m_unshown;
    std::set<std::string> m_owned;
};

}  // namespace Orvanta
