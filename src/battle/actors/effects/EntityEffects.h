#pragma once

#include <map>
#include <string_view>
#include <vector>
#include "battle/actors/effects/SkillEffect.h"
#include "battle/actors/effects/StatChanges.h"

namespace Orvanta {

// The buffs and debuffs of one entity.
class EntityEffects {
public:
    enum class Keep { nothing, whatOutlastsDeath };

    explicit EntityEffects(EntityObject& entity) : m_entity(entity) {}

    // Null is ignored, as is anything for a trap or for an entity that waits, dies or is dead.
    void attach(SkillEffect* effect);
    // Misses an effect that came after the last update.
    void detach(SkillEffect* effect);
    // Also finds those.
    void detachAtOnce(SkillEffect* effect);
    void update(float dt);
    // The entity calls it with `nothing` before it ends.
    void clear(Keep keep);

    // Both ask the effects that have been updated.
    bool contains(int effectId) const;
    bool containsType(std::string_view typeName) const;
    StatChanges& stats() { return m_stats; }
    // In the order of their attaching.
    const std::vector<SkillEffect*>& getSkillEffects() const { return m_skillEffects; }

private:
    using Queue = std::vector<RefPtr<SkillEffect>>;
    using Groups = std::map<EffectGroup, Queue>;

    void makeRoomIn(EffectGroup group);
    void remove(Queue& queue, RefPtr<SkillEffect> effect);
    void showNewest();
    void removeFrom(Groups& groups, SkillEffect* effect);
    void clearGroups(Groups& groups, Keep keep);

    EntityObject& m_entity;
    StatChanges m_stats{m_entity};
    Groups m_effectGroups;
    Groups m_newEffectGroups;
    std::vector<SkillEffect*> m_skillEffects;
    // What the running update walks, since a tick can reach scripts that change the groups.
    Queue m_walk;
};

}  // namespace Orvanta
