#include <algorithm>

#include "battle/actors/entity/EntityProperty.h"
#include "config/ConfigDataManager.h"
#include "config/tables/belongsToSet.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "features/activities/titles/TitleMgr.h"
#include "features/characters/BaseAdds.h"
#include "features/characters/collection/CollectionRules.h"
#include "features/characters/growth/CharAdvanceRarityMgr.h"
#include "features/characters/growth/CharFriendshipMgr.h"
#include "features/characters/growth/TalentManager.h"
#include "features/companions/artifacts/ArtifactRules.h"
#include "features/companions/pets/PetRules.h"
#include "features/equipment/dhamma/DhammaManager.h"
#include "features/policy/PolicyMgr.h"
#include "record/GameRecord.h"
#include "record/types/AidEntData.h"
#include "record/types/CharacterData.h"
#include "record/types/PolicyEntData.h"

namespace Orvanta {

namespace {

// While a battle point is computed, and for one that can't be.
constexpr int kUnknownBattlePoint = 500;

// Each property takes its own of the four values.
template <class Number>
void setAll(BattleProperties& properties, void (EntityProperty::*set)(EntityProperty::Part, float),
            EntityProperty::Part part, const std::array<Number, 4>& values) {
    for (std::size_t i = 0; i < values.size(); ++i) {
        (properties[i].*set)(part, static_cast<float>(values[i]));
    }
}

BaseAdds statsAtLevel(const CharacterEntInfo& info, int level) {
    const auto grown = [=](int base, int add) { return clampToInt(base + std::int64_t{level} * add); };
    return {grown(info.Attack, info.AttackAdd), grown(info.Defence, info.DefenceAdd),
            grown(info.Hp, info.HpAdd), grown(info.Skill, info.SkillAdd)};
}

EquipData* wornIn(const CharacterData& character, CharacterEquipType slot) {
    const int* instanceId = findRecord(character.m_saveEquipInstanceIdMap, slot);
    return instanceId ? GameRecord::getInstance()->getEquipDataByInstanceId(*instanceId) : nullptr;
}

BaseAdds equipAdds(const CharacterData& character, const EntityBaseVisualInfo& look) {
    BaseAdds sums{};
    for (std::size_t i = 0; i < look.EquipList.size(); ++i) {
        EquipData* equip = wornIn(character, look.getEquipSlot(i));
        if (!equip) continue;
        equip->refreshProperty();
        addTo(sums, {equip->m_atk, equip->m_def, equip->m_hp, equip->m_skill});
    }
    return sums;
}

std::map<std::string, int> countWornSets(const CharacterData& character) {
    std::map<std::string, int> counts;
    for (const auto slot : {CharacterEquipType::Hat, CharacterEquipType::Body, CharacterEquipType::Weapon,
                            CharacterEquipType::Acc}) {
        const EquipData* equip = wornIn(character, slot);
        const EquipBaseDataInfo* info =
            equip ? ConfigDataManager::getInstance()->getEquipDataInfoById(equip->m_infoId) : nullptr;
        if (belongsToSet(info)) ++counts[info->equipSetId];
    }
    return counts;
}

// Each further piece of a set opens one more of its bonuses.
std::array<float, 4> equipSetPercents(const CharacterData& character) {
    std::array<float, 4> percents{};
    for (const auto& [setId, count] : countWornSets(character)) {
        const EquipSetInfo* set = findRecord(ConfigDataManager::getInstance()->m_equipSetInfoMap, setId);
        const std::size_t bonuses = set ? std::min(set->addTypes.size(), set->addParams.size()) : 0;
        for (std::size_t i = 0; i < bonuses && static_cast<int>(i) < count - 1; ++i) {
            float* percent = findRecordAt(percents, set->addTypes[i]);
            if (percent) *percent += static_cast<float>(set->addParams[i]) * 0.01f;
        }
    }
    return percents;
}

// The first place is the character's own.
BaseAdds policyAdds(const std::map<int, int>& layout) {
    GameRecord& record = *GameRecord::getInstance();
    BaseAdds sums{};
    for (const auto& [place, instanceId] : layout) {
        if (place == 0 || place == layout.begin()->first) continue;
        const PolicyEntData* entity = record.getPolicyEntDataByInstanceId(instanceId);
        const PolicyEntInfo* info = record.getPolicyEntInfoByInstanceId(instanceId);
        if (entity && info) addTo(sums, getPolicyBaseAdds(entity, info));
    }
    return sums;
}

// From red, yellow, blue and green lines; blue is for skill and green for hit points.
std::array<float, 4> policyPercents(const std::array<int, 4>& lines) {
    return {static_cast<float>(lines[0]) * 0.01f, static_cast<float>(lines[1]) * 0.02f,
            static_cast<float>(lines[3]) * 0.04f, static_cast<float>(lines[2]) * 0.02f};
}

BaseAdds aidAdds() {
    const GameRecord& record = *GameRecord::getInstance();
    const AidEntData* aid = findRecord(record.m_aidEntDataMap, record.getCurAidId(0));
    const AidEntInfo* info =
        aid ? ConfigDataManager::getInstance()->getAidEntInfoById(aid->m_infoId) : nullptr;
    if (!info) return {};
    const auto adds = getAidBaseAdds(aid, info);
    return {adds[0], adds[1], adds[2], adds[3]};
}

}  // namespace

BattleProperties CharacterData::calcBasicBattleProperty(int) const {
    BattleProperties properties;
    setAll(properties, &EntityProperty::setProperty, EntityProperty::Base,
           BaseAdds{m_totalAtk, m_totalDef, m_totalHp, m_totalSkill});
    return properties;
}

BattleProperties CharacterData::clientFakeBasicBattleProperty(int level) const {
    using P = EntityProperty;
    BattleProperties properties;
    const CharacterEntInfo* info = ConfigDataManager::getInstance()->getCharacterEntInfoById(m_infoId);
    if (!info) return properties;
    if (level < 0) level = GameRecord::getUserLevel();
    setAll(properties, &P::setProperty, P::Origin, statsAtLevel(*info, level));

    setAll(properties, &P::setEquipProperty, P::Add, equipAdds(*this, info->visual));
    setAll(properties, &P::setEquipProperty, P::Percent, equipSetPercents(*this));

    const PolicyMgr& policy = *PolicyMgr::getInstance();
    setAll(properties, &P::setPolicyProperty, P::Add,
           policyAdds(policy.getCharPolicyContentMap(m_saveInstanceId)));
    setAll(properties, &P::setPolicyProperty, P::Percent,
           policyPercents(policy.getCharPolicyColorNum(m_saveInstanceId)));

    CharFriendshipMgr::getInstance()->effectToProperty(properties);
    CharAdvanceRarityMgr::getInstance()->effectToProperty(*this, properties);

    const TalentManager& talents = *TalentManager::getInstance();
    setAll(properties, &P::setTalentProperty, P::Add,
           BaseAdds{talents.getAtk(), talents.getDef(), talents.getHp(), talents.getSkill()});
    setAll(properties, &P::addTalentProperty, P::Add, TitleMgr::getInstance()->GetTotalADD());

    const DhammaManager& dhamma = *DhammaManager::getInstance();
    setAll(properties, &P::setDhammaProperty, P::Add,
           BaseAdds{dhamma.m_atk, dhamma.m_def, dhamma.m_hp, dhamma.m_skill});

    setAll(properties, &P::setHaveEntProperty, P::Add, sumCollectionBonuses());
    setAll(properties, &P::setStarProperty, P::Add, BaseAdds{});
    setAll(properties, &P::setAidProperty, P::Add, aidAdds());
    setAll(properties, &P::setPetProperty, P::Add, sumUnlockedPets());
    setAll(properties, &P::setShenqiProperty, P::Add, sumArtifactShares());
    return properties;
}

int CharacterData::clientFakeVisualBattlePoint() const {
    // A manager that is asked for its part may ask for the battle point itself.
    static bool s_isComputing = false;
    if (s_isComputing) return kUnknownBattlePoint;
    s_isComputing = true;
    const BattleProperties properties = clientFakeBasicBattleProperty(-1);
    s_isComputing = false;

    int skillPart = 0;
    for (const auto& [skillId, level] : m_saveSkillMap) {
        skillPart = clampedSum(skillPart, clampedProduct(level, 80));
    }
    const float attack = properties[0].getProperty();
    const float defence = properties[1].getProperty();
    const float hp = properties[2].getProperty();
    const float skill = properties[3].getProperty();
    if (attack < 0) return kUnknownBattlePoint;
    // The order of the additions decides the last digit.
    const double point = skillPart + (skill + (defence + (hp * 0.5 + static_cast<double>(attack * 4.0f))));
    return Value(static_cast<float>(point)).asInt();
}

}  // namespace Orvanta
