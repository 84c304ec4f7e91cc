#include "battle/actors/effects/EntityEffects.h"

#include "battle/actors/entity/EntityObject.h"
#include "config/tables/EffectTables.h"
#include "stages/session/CurrentStage.h"
#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {
namespace {

constexpr EffectGroup kNewestShows = 3;

bool isExclusive(EffectGroup group) {
    return group == 0 || group == 1;
}

bool holds(const std::vector<RefPtr<SkillEffect>>& queue, const SkillEffect* effect) {
    return std::ranges::find(queue, effect, &RefPtr<SkillEffect>::get) != queue.end();
}

bool holdsAny(const auto& groups, auto matches) {
    return std::ranges::any_of(groups,
                               [&](const auto& group) { return std::ranges::any_of(group.second, matches); });
}

}  // namespace

void EntityEffects::attach(SkillEffect* effect) {
    const bool isPresent = m_entity.getIsFirstActivate() || m_entity.getIsPlayer();
    if (!effect || !isPresent || m_entity.getIsTrap() || m_entity.isDeadOrDying()) return;
    const auto isThis = [effect](const SkillEffect* attached) { return attached->standsFor(effect); };
    if (holdsAny(m_effectGroups, isThis) || holdsAny(m_newEffectGroups, isThis)) return;
    if (effect->getEntity()) effect = effect->createTwin();
    makeRoomIn(effect->getGroup());
    StageGlobalInfoManager* session = findStageSession();
    if (session && !effect->getIsBuff() && m_entity.getIsPlayer()) ++session->m_debuffsTaken;

    effect->onAttach(&m_entity);
    if (effect->getEntity() != &m_entity) return showNewest();
    m_skillEffects.push_back(effect);
    m_newEffectGroups[effect->getGroup()].push_back(effect);
}

void EntityEffects::makeRoomIn(EffectGroup group) {
    for (Queue* queue : {&m_newEffectGroups[group], &m_effectGroups[group]}) {
        if (isExclusive(group) && !queue->empty()) remove(*queue, queue->front());
        if (group == kNewestShows)
            for (const RefPtr<SkillEffect>& effect : *queue) effect->removeVisualEffect();
    }
}

// The effect leaves its queue first, or a thaw would find itself there.
void EntityEffects::remove(Queue& queue, RefPtr<SkillEffect> effect) {
    queue.erase(std::ranges::find(queue, effect.get(), &RefPtr<SkillEffect>::get));
    const bool wasNewest = !m_skillEffects.empty() && m_skillEffects.back() == effect;
    std::erase(m_skillEffects, effect.get());
    effect->onDetach(&m_entity);
    if (wasNewest && m_entity.getParent()) showNewest();
}

void EntityEffects::showNewest() {
    if (!m_skillEffects.empty()) m_skillEffects.back()->addVisualEffect();
}

void EntityEffects::removeFrom(Groups& groups, SkillEffect* effect) {
    const auto isThis = [effect](const SkillEffect* attached) { return attached->standsFor(effect); };
    for (auto& [group, queue] : groups)
        if (const auto found = std::ranges::find_if(queue, isThis); found != queue.end())
            remove(queue, *found);
}

void EntityEffects::detach(SkillEffect* effect) {
    removeFrom(m_effectGroups, effect);
}

void EntityEffects::detachAtOnce(SkillEffect* effect) {
    removeFrom(m_effectGroups, effect);
    removeFrom(m_newEffectGroups, effect);
}

void EntityEffects::update(float dt) {
    for (auto& [group, queue] : m_newEffectGroups) {
        std::ranges::move(queue, std::back_inserter(m_effectGroups[group]));
        queue.clear();
    }
    for (auto& [group, queue] : m_effectGroups) {
        m_walk = queue;
        for (const RefPtr<SkillEffect>& effect : m_walk) {
            if (!holds(queue, effect)) continue;
            if (effect->getIsEnd())
                remove(queue, effect);
            else
                effect->update(dt, &m_entity);
        }
    }
    m_walk.clear();
}

void EntityEffects::clear(Keep keep) {
    m_skillEffects.clear();
    clearGroups(m_effectGroups, keep);
    clearGroups(m_newEffectGroups, keep);
}

void EntityEffects::clearGroups(Groups& groups, Keep keep) {
    const auto outlastsDeath = [](const SkillEffect* effect) { return effect->getInfo().isNotClearOnDie; };
    for (auto& [group, queue] : groups) {
        if (keep == Keep::whatOutlastsDeath && std::ranges::any_of(queue, outlastsDeath)) continue;
        while (!queue.empty()) remove(queue, queue.front());
    }
}

bool EntityEffects::contains(int effectId) const {
    return holdsAny(m_effectGroups,
                    [&](const SkillEffect* effect) { return effect->getInfo().id == effectId; });
}

bool EntityEffects::containsType(std::string_view typeName) const {
    return holdsAny(m_effectGroups,
                    [&](const SkillEffect* effect) { return effect->getTypeName() == typeName; });
}

}  // namespace Orvanta
