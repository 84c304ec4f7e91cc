#include "battle/actors/effects/StatChanges.h"

#include <ranges>

#include "battle/actors/entity/EntityObject.h"

namespace Orvanta {
namespace {

struct Access {
    void (EntityObject::*change)(EntityProperty::Part part, float value);
    const EntityProperty& (EntityObject::*get)() const;
};

// In the order of `Stat`.
const Access& accessTo(Stat stat) {
    using E = EntityObject;
    static constexpr Access kStats[]{
        {&E::setAttackPropertyByType, &E::getAttackProperty},
        {&E::setDefencePropertyByType, &E::getDefenceProperty},
        {&E::setSpeedPropertyByType, &E::getSpeedProperty},
        {&E::setHitRatePropertyByType, &E::getHitRateProperty},
        {&E::setPenetrationPropertyByType, &E::getPenetrationProperty},
        {&E::setCriticalPropertyByType, &E::getCriticalProperty},
        {&E::setDodgePropertyByType, &E::getDodgeProperty},
    };
    return kStats[static_cast<std::size_t>(stat)];
}

}  // namespace

void StatChanges::begin(const SkillEffect& effect, Stat stat, EntityProperty::Part part, float value) {
    apply({.effect = &effect, .stat = stat, .part = part, .value = value});
}

void StatChanges::end(const SkillEffect& effect, Stat stat) {
    const auto ofStat = std::ranges::stable_partition(
        m_changes, [stat](const Change& change) { return change.stat != stat; });
    const std::vector<Change> changes(ofStat.begin(), ofStat.end());
    m_changes.erase(ofStat.begin(), ofStat.end());
    for (const Change& change : std::views::reverse(changes)) takeBack(change);
    for (const Change& change : changes)
        if (change.effect != &effect) apply(change);
}

void StatChanges::apply(Change change) {
    const auto& [set, get] = accessTo(change.stat);
    const EntityProperty& property = (m_entity.*get)();
    change.former = change.part == EntityProperty::Origin ? property.originValue : property.percentValue;
    (m_entity.*set)(change.part, change.value);
    m_changes.push_back(change);
}

void StatChanges::takeBack(const Change& change) {
    const auto set = accessTo(change.stat).change;
    const auto former = static_cast<float>(change.former);
    if (change.part == EntityProperty::Origin) return (m_entity.*set)(EntityProperty::Origin, former);
    // Others may have added to the multiplier meanwhile.
    const bool wasSet = change.part == EntityProperty::SetPercent;
    (m_entity.*set)(wasSet ? EntityProperty::Percent : change.part,
                    wasSet ? former - change.value : -change.value);
}

}  // namespace Orvanta
