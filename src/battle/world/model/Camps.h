#pragma once

#include <functional>
#include <map>
#include <set>
#include <string>

#include "battle/actors/CampType.h"
#include "engine/base/RefVector.h"

namespace Orvanta {

class EntityObject;

// In the order of arrival, each entity once.
using EntitySet = RefVector<EntityObject>;

// Who is in a world: the player's side, all others, their groups, and who summoned whom.
class Camps {
public:
    using NamesByKey = std::map<std::string, std::set<std::string>>;
    using Visit = std::function<void(EntityObject&)>;

    Camps();
    ~Camps();

    void addSelfObjToSet(EntityObject* entity);
    void removeSelfObjFromSet(EntityObject* entity);
    void addEnemyObjToSet(EntityObject* entity);
    void removeEnemyObjFromSet(EntityObject* entity);
    // For walks in which nobody comes or goes.
    const EntitySet& getSelfObjSet() const { return m_selfObjSet; }
    const EntitySet& getEnemyObjSet() const { return m_enemyObjSet; }
    // A copy; empty for a camp that is neither the player's nor the enemies'.
    EntitySet getEntSetByCampID(CampType camp) const;

    // The visit may change the camps: who comes meanwhile isn't visited, nor who has gone.
    void forEachSelfObj(const Visit& visit) const;
    void forEachEnemy(const Visit& visit) const;
    // The player's side first.
    void forEachEntity(const Visit& visit) const;
    // The player and the team's other characters.
    void forEachTeamMember(const Visit& visit) const;

    // Null when nobody has the name.
    EntityObject* getEntityByName(const std::string& name) const;
    EntityObject* getNPCByName(const std::string& name) const { return getEntityByName(name); }
    // A boss among the enemies has been activated, and still fights.
    bool checkHasMoreBoss() const;

    // Names stay in their group after their entities have gone.
    void addAGroupEntNameToGroupMap(const std::string& groupId, const std::string& name);
    const NamesByKey& getEnemyEntGroupMap() const { return m_enemyEntGroupMap; }

    void addNewSummonObjToSummonMap(const std::string& summoner, const std::string& name);
    void removeASummonerFromSummonMap(const std::string& summoner) { m_summonMap.erase(summoner); }
    void removeASummonObjFromSummonMap(const std::string& name);
    std::set<std::string> getSummonObjNames(const std::string& summoner) const;
    int getCurSummonObjSize(const std::string& summoner) const;

private:
    EntitySet m_selfObjSet;
    EntitySet m_enemyObjSet;
    NamesByKey m_enemyEntGroupMap;
    NamesByKey m_summonMap;
};

}  // namespace Orvanta
