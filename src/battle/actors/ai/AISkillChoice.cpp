/*
 * Picks the next skill id for an entity from a list of candidates. Both choosers walk the list,
 * give each usable skill a weight and leave the others at zero, then draw by weight. A skill
 * queued on the entity cuts the walk short, and for monsters so does a support skill that is
 * needed. Cooldowns, the queue and the level are read from the entity; taking a queued skill
 * changes its queue.
 */
#include "battle/actors/ai/AISkillChoice.h"

#include "battle/actors/ai/AITargets.h"
#include "battle/actors/entity/EntityObject.h"
#include "config/SkillInfoReader.h"
#include "config/records/SkillRecords.h"
#include "core/base/Chances.h"
#include "core/base/FindRecord.h"

namespace Orvanta {
namespace {

// Keeps the division in ChooseSkill() from reaching zero and so caps the bonus for a fitting range
// at 1 / 0.001 = 1000.
constexpr float kLeastRangeMiss = 0.001f;

// The queue must not be empty; both callers check that. The entity's queue is copied, shortened
// and stored back, so without the last step the same skill would come up again.
std::string takeQueuedSkill(EntityObject& entity) {
    std::queue<std::string> queue = entity.getCurExcuteSkillIdQueue();
    std::string id = queue.front();
    queue.pop();
    entity.setCurExcuteSkillIdQueue(queue);
    return id;
}

bool isSupport(const SkillCompositeInfo& skill) {
    return skill.skillType == "recovery" || skill.skillType == "buff";
}

// Healing is needed when an ally in range has less than half its health: 49 of 100 counts, 50 does
// not. For a buff no ally in range may carry any of its ids yet, which also holds when nobody is
// in range.
bool isSupportNeeded(const EntityObject& entity, const SkillCompositeInfo& skill) {
    const std::vector<EntityObject*> allies =
        getTargetsWithRange(entity.getCurCampType(), entity.getPositionX(), skill.attackRange);
    if (skill.skillType == "recovery")
        return std::ranges::any_of(allies, [](const EntityObject* ally) {
            return ally->getCurHp() < static_cast<float>(ally->getMaxHp()) / 2;
        });
    return std::ranges::none_of(allies, [&](const EntityObject* ally) {
        return std::ranges::any_of(skill.buffIds, [&](int id) { return ally->checkIdIsInBuffGroup(id); });
    });
}

std::string drawSkill(const std::vector<std::string>& skillIds, const std::vector<float>& weights) {
    const std::string* id = findRecordAt(skillIds, ChooseProbability(weights));
    return id ? *id : "";
}

}  // namespace

std::string ChooseSkill(EntityObject* entity, const std::vector<std::string>& skillIds) {
    LogicDir dir = LogicDir::Right;
    const float distance = getNearestTargetDistance(entity, dir);
    std::vector<float> weights(skillIds.size());
    for (std::size_t i = 0; i < skillIds.size(); ++i) {
        if (entity->getSkillCDTime(skillIds[i]) > 0) continue;
        // Reached only at a skill that is off cooldown. While all the listed skills cool down, the
        // queue stays as it is.
        if (!entity->getCurExcuteSkillIdQueue().empty()) return takeQueuedSkill(*entity);
        const SkillCompositeInfo* skill = findSkill(skillIds[i]);
        if (skill && isSupport(*skill) && isSupportNeeded(*entity, *skill)) return skillIds[i];
        if (!skill || isSupport(*skill) || distance < skill->minAttackRange) continue;
        // The closer the attack range is to the distance, the larger the bonus. At distance 100 a
        // range of 104 adds 0.25 and one of 100.5 adds 2. A lone skill needs no bonus, having no
        // rival.
        weights[i] = skill->probability;
        if (skillIds.size() > 1)
            weights[i] += 1 / std::max(std::abs(distance - skill->attackRange), kLeastRangeMiss);
    }
    return drawSkill(skillIds, weights);
}

std::string ChooseCharSkill(EntityObject* entity, const std::vector<std::string>& skillIds) {
    std::vector<float> weights(skillIds.size());
    for (std::size_t i = 0; i < skillIds.size(); ++i) {
        const SkillCompositeInfo* skill = findSkill(skillIds[i]);
        if (!skill || skill->unlockLevel > entity->getCurLev() || skill->skillType == "air") continue;
        if (entity->getSkillCDTime(skillIds[i]) > 0) continue;
        // Stands after the level, type and cooldown checks, so a queued skill waits until some
        // listed skill passes them all.
        if (!entity->getCurExcuteSkillIdQueue().empty()) return takeQueuedSkill(*entity);
        weights[i] = skill->probability;
    }
    return drawSkill(skillIds, weights);
}

}  // namespace Orvanta
