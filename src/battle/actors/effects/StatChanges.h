#pragma once

#include <vector>

#include "battle/actors/entity/EntityProperty.h"

namespace Orvanta {

class EntityObject;
class SkillEffect;

enum class Stat { attack, defence, speed, hitRate, penetration, critical, dodge };

// What the effects on one entity change of its stats. Whichever ends first, the others stay as they are.
class StatChanges {
public:
    explicit StatChanges(EntityObject& entity) : m_entity(entity) {}

    // As often as the effect has parameters.
    void begin(const SkillEffect& effect, Stat stat, EntityProperty::Part part, float value);
    void end(const SkillEffect& effect, Stat stat);

private:
    struct Change {
        const SkillEffect* effect;
        Stat stat;
        EntityProperty::Part part;
        float value;
        // What a part had before it was set.
        double former = 0;
    };

    void apply(Change change);
    void takeBack(const Change& change);

    EntityObject& m_entity;
    std::vector<Change> m_changes;
};

}  // namespace Orvanta
