#include "battle/world/model/fight/EnemyGroups.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/model/fight/DoorPassage.h"
#include "battle/world/model/fight/MapLimit.h"
#include "battle/world/model/fight/Opponents.h"
#include "battle/world/render/GameWorldRender.h"
#include "battle/world/script/LuaScriptEngine.h"
#include "config/ConfigDataManager.h"
#include "core/base/CallLater.h"
#include "core/base/FindRecord.h"
#include "engine/base/Missing.h"

namespace Orvanta {
namespace {

const EntityParams* findGroup(const std::string& groupId) {
    const EntityParams* group = findRecord(ConfigDataManager::getInstance()->m_entityParamsMap, groupId);
    if (!group) reportMissing("No group of entities: " + groupId);
    return group;
}

bool isAlive(const EntityObject* entity) {
    return entity && !entity->isDeadOrDying();
}

}  // namespace

void EnemyGroups::addEntityByGroupId(const std::string& groupId) {
    const EntityParams* group = findGroup(groupId);
    if (!group) return;
    m_limit.expectEnemies();
    m_doors.expectEnemies();
    for (const AddEntityParam& param : group->entities) m_world.addEntityParamToCache(param);
}

void EnemyGroups::addEntityByGroupIdDelay(const std::string& groupId, float delay) {
    if (!findGroup(groupId)) return;
    m_world.setLimitExitDelay(m_world.getLimitExitDelay() + delay);
    m_world.setDoorLimitDelayTime(m_world.getDoorLimitDelayTime() + delay);
    const auto awaited = m_awaited.insert(groupId);
    runAfter(*m_world.getRender(), delay, [this, groupId, awaited] {
        m_awaited.erase(awaited);
        addEntityByGroupId(groupId);
    });
}

void EnemyGroups::_checkEnemyGroupMap() {
    // Groups and their names only grow, so the script may bring in more during this walk.
    for (const auto& [groupId, names] : m_world.getEnemyEntGroupMap()) {
        int dead = 0;
        for (const std::string& name : names) {
            const EntityObject* member = m_world.getNPCByName(name);
            if (isAlive(member) && !Opponents::isWonOver(*member)) continue;
            ++dead;
            if (member && member->getIsDying() && member->getIsBoss()) killAll(names);
        }
        if (dead > 0)
            LuaScriptEngine::getInstance()->onGroupEnemyDie(m_world.getWorldTriggerFile(), groupId.c_str(),
                                                            dead, static_cast<int>(names.size()));
    }
}

void EnemyGroups::killAll(const std::set<std::string>& names) {
    for (const std::string& name : names)
        if (EntityObject* member = m_world.getNPCByName(name); isAlive(member)) member->tryDieBehavior();
}

}  // namespace Orvanta
