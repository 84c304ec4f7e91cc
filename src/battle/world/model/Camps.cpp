#include "battle/world/model/Camps.h"

#include "battle/actors/entity/EntityObject.h"
#include "core/base/FindRecord.h"

namespace Orvanta {
namespace {

void addOnce(EntitySet& set, EntityObject* entity) {
    if (entity && !set.contains(entity)) set.pushBack(entity);
}

void walk(const EntitySet& set, const Camps::Visit& visit) {
    for (const auto& entity : EntitySet(set))
        if (set.contains(entity)) visit(*entity);
}

}  // namespace

Camps::Camps() = default;
Camps::~Camps() = default;

void Camps::addSelfObjToSet(EntityObject* entity) {
    addOnce(m_selfObjSet, entity);
}

void Camps::removeSelfObjFromSet(EntityObject* entity) {
    m_selfObjSet.eraseObject(entity);
}

void Camps::addEnemyObjToSet(EntityObject* entity) {
    addOnce(m_enemyObjSet, entity);
}

void Camps::removeEnemyObjFromSet(EntityObject* entity) {
    m_enemyObjSet.eraseObject(entity);
}

EntitySet Camps::getEntSetByCampID(CampType camp) const {
    if (camp == CampType::Player) return m_selfObjSet;
    return camp == CampType::Enemy ? m_enemyObjSet : EntitySet();
}

void Camps::forEachSelfObj(const Visit& visit) const {
    walk(m_selfObjSet, visit);
}

void Camps::forEachEnemy(const Visit& visit) const {
    walk(m_enemyObjSet, visit);
}

void Camps::forEachEntity(const Visit& visit) const {
    forEachSelfObj(visit);
    forEachEnemy(visit);
}

void Camps::forEachTeamMember(const Visit& visit) const {
    forEachSelfObj([&](EntityObject& entity) {
        if (entity.getIsPlayer() || entity.getIsTeamPlayer()) visit(entity);
    });
}

EntityObject* Camps::getEntityByName(const std::string& name) const {
    for (const EntitySet* set : {&m_selfObjSet, &m_enemyObjSet})
        for (const auto& entity : *set)
            if (entity->getName() == name) return entity;
    return nullptr;
}

bool Camps::checkHasMoreBoss() const {
    return std::ranges::any_of(m_enemyObjSet, [](const auto& enemy) {
        return enemy->getIsBoss() && enemy->getIsFirstActivate() && !enemy->isOutOfFight();
    });
}

void Camps::addAGroupEntNameToGroupMap(const std::string& groupId, const std::string& name) {
    m_enemyEntGroupMap[groupId].insert(name);
}

void Camps::addNewSummonObjToSummonMap(const std::string& summoner, const std::string& name) {
    m_summonMap[summoner].insert(name);
}

void Camps::removeASummonObjFromSummonMap(const std::string& name) {
    for (auto& [summoner, names] : m_summonMap) names.erase(name);
}

std::set<std::string> Camps::getSummonObjNames(const std::string& summoner) const {
    const auto* names = findRecord(m_summonMap, summoner);
    return names ? *names : std::set<std::string>();
}

int Camps::getCurSummonObjSize(const std::string& summoner) const {
    const auto* names = findRecord(m_summonMap, summoner);
    return names ? static_cast<int>(names->size()) : 0;
}

}  // namespace Orvanta
