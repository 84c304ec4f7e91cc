#include "battle/actors/entity/EntityGrowth.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/hits/EntityHealth.h"
#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "features/characters/BaseAdds.h"
#include "features/characters/collection/CollectionRules.h"
#include "features/characters/growth/TalentManager.h"
#include "features/equipment/dhamma/DhammaManager.h"
#include "record/GameRecord.h"
#include "record/types/AidEntData.h"

namespace Orvanta {
namespace {

using Source = void (EntityProperty::*)(EntityProperty::Part part, float value);
// In the order attack, defence, hit points, skill, as tables number them.
using Values = std::array<float, 4>;

void changeProperties(EntityObject& entity, const std::function<void(BattleProperties&)>& change) {
    BattleProperties properties{entity.getAttackProperty(), entity.getDefenceProperty(),
                                entity.getHpProperty(), entity.getSkillProperty()};
    change(properties);
    entity.setAttackProperty(properties[0]);
    entity.setDefenceProperty(properties[1]);
    entity.setHpProperty(properties[2]);
    entity.setSkillProperty(properties[3]);
}

void note(EntityObject& entity, Source source, EntityProperty::Part part, const EntityGrowth::Stats& stats) {
    const Values values{stats.attack, stats.defence, stats.hp, stats.skill};
    changeProperties(entity, [&](BattleProperties& properties) {
        for (std::size_t stat = 0; stat < values.size(); ++stat)
            (properties[stat].*source)(part, values[stat]);
    });
}

void resetMaxHp(EntityObject& entity) {
    entity.setMaxHp(entity.health().getFullHp());
}

void refresh(EntityObject& entity, Source source, EntityProperty::Part part,
             const EntityGrowth::Stats& stats) {
    note(entity, source, part, stats);
    resetMaxHp(entity);
}

std::map<std::string, std::size_t> countPiecesBySet(const CharacterData& character) {
    std::map<std::string, std::size_t> counts;
    for (const auto& [slot, instanceId] : character.m_saveEquipInstanceIdMap) {
        const EquipData* worn = GameRecord::getInstance()->getEquipDataByInstanceId(instanceId);
        if (const EquipBaseDataInfo* equip =
                worn ? ConfigDataManager::getInstance()->getEquipDataInfoById(worn->m_infoId) : nullptr)
            ++counts[equip->equipSetId];
    }
    return counts;
}

// Each piece of a set but the first brings one of its bonuses.
EntityGrowth::Stats setBonusesOf(const CharacterData& character) {
    Values shares{};
    for (const auto& [setId, pieces] : countPiecesBySet(character)) {
        const EquipSetInfo* set = findRecord(ConfigDataManager::getInstance()->m_equipSetInfoMap, setId);
        if (!set) continue;
        for (std::size_t bonus = 0;
             bonus < std::min({pieces - 1, set->addTypes.size(), set->addParams.size()}); ++bonus)
            if (float* share = findRecordAt(shares, set->addTypes[bonus]))
                *share += static_cast<float>(set->addParams[bonus]) * 0.01f;
    }
    return {shares[0], shares[1], shares[2], shares[3]};
}

void notePolicySet(BattleProperties& properties, const PolicySetInfo& set) {
    for (std::size_t stat = 0;
         stat < std::min({properties.size(), set.effectTypes.size(), set.effectParams.size()}); ++stat)
        if (set.effectParams[stat] != 0)
            properties[stat].setPolicySetEffProperty(static_cast<EntityProperty::Part>(set.effectTypes[stat]),
                                                     set.effectParams[stat]);
}

}  // namespace

EntityGrowth::Stats& EntityGrowth::Stats::operator+=(const Stats& other) {
    return *this = {attack + other.attack, defence + other.defence, hp + other.hp, skill + other.skill};
}

EntityGrowth::Stats EntityGrowth::statsOf(int attack, int defence, int hp, int skill) {
    return {static_cast<float>(attack), static_cast<float>(defence), static_cast<float>(hp),
            static_cast<float>(skill)};
}

void EntityGrowth::refreshEquipBaseData(EntityObject& entity, const Stats& flat) {
    note(entity, &EntityProperty::setEquipProperty, EntityProperty::Add, flat);
    if (const CharacterData* character =
            findRecord(GameRecord::getInstance()->m_characterDataMap, entity.getCharInstanceId()))
        refresh(entity, &EntityProperty::setEquipProperty, EntityProperty::Percent, setBonusesOf(*character));
}

void EntityGrowth::refreshPolicyBaseData(EntityObject& entity, const Stats& flat) {
    refresh(entity, &EntityProperty::setPolicyProperty, EntityProperty::Add, flat);
}

void EntityGrowth::refreshPolicyColorLineData(EntityObject& entity, const Stats& shares) {
    refresh(entity, &EntityProperty::setPolicyProperty, EntityProperty::Percent, shares);
}

void EntityGrowth::refreshPolicySetEffData(EntityObject& entity) {
    GameRecord& record = *GameRecord::getInstance();
    const CharacterData* leader = record.getCurRoleData(StageType::Normal, 0);
    const auto* setIds =
        leader ? findRecordAt(record.m_saveCurActiveSetIds, leader->m_savePolicyContentIdx) : nullptr;
    if (!setIds || setIds->empty()) return;
    changeProperties(entity, [&](BattleProperties& properties) {
        for (const std::string& id : *setIds)
            if (const PolicySetInfo* set =
                    findRecord(ConfigDataManager::getInstance()->m_policySetInfoMap, id))
                notePolicySet(properties, *set);
    });
    resetMaxHp(entity);
}

void EntityGrowth::refreshTalentData(EntityObject& entity) {
    const TalentManager& talents = *TalentManager::getInstance();
    refresh(entity, &EntityProperty::setTalentProperty, EntityProperty::Add,
            statsOf(talents.getAtk(), talents.getDef(), talents.getHp(), talents.getSkill()));
}

void EntityGrowth::refreshStarLevelData(EntityObject& entity, const Stats& flat) {
    refresh(entity, &EntityProperty::setStarProperty, EntityProperty::Add, flat);
}

void EntityGrowth::refreshAidData(EntityObject& entity) {
    GameRecord& record = *GameRecord::getInstance();
    const AidEntData* aid = findRecord(record.m_aidEntDataMap, record.getCurAidId(0));
    const AidEntInfo* info =
        aid ? ConfigDataManager::getInstance()->getAidEntInfoById(aid->m_infoId) : nullptr;
    const std::array<int, 5> adds = info ? getAidBaseAdds(aid, info) : std::array<int, 5>{};
    refresh(entity, &EntityProperty::setAidProperty, EntityProperty::Add,
            statsOf(adds[0], adds[1], adds[2], adds[3]));
}

void EntityGrowth::refreshHaveEntData(EntityObject& entity) {
    refresh(entity, &EntityProperty::setHaveEntProperty, EntityProperty::Add,
            std::apply(statsOf, sumCollectionBonuses()));
}

void EntityGrowth::refreshDhammaData(EntityObject& entity) {
    const DhammaManager& dhamma = *DhammaManager::getInstance();
    refresh(entity, &EntityProperty::setDhammaProperty, EntityProperty::Add,
            statsOf(dhamma.m_atk, dhamma.m_def, dhamma.m_hp, dhamma.m_skill));
}

}  // namespace Orvanta
