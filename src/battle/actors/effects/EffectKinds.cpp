#include "battle/actors/effects/EffectKinds.h"

#include "battle/actors/effects/TickClock.h"
#include "battle/actors/entity/EntityObject.h"

namespace Orvanta {
namespace {

class SpEffect : public SkillEffect {
    void _update(float dt, EntityObject& entity) override {
        const EffectProperty *sp = findParam("sp"), *interval = findParam("interval");
        if (sp && interval && m_clock.isDue(dt, interval->value)) entity.addSp(sp->value);
    }

    TickClock m_clock;
};

}  // namespace

void ChangeEffect::run(EffectChange::Step EffectChange::*step, EntityObject& entity) const {
    static const EffectProperty kNone;
    for (const EffectChange& change : m_changes) {
        const EffectProperty* param = change.param ? findParam(change.param) : &kNone;
        if (param && change.*step) (change.*step)(entity, *param);
    }
}

EffectChange statChange(const char* name, StatSetter setter, StatUndo undo) {
    const auto partOf = [](const EffectProperty& param) {
        return static_cast<EntityProperty::Part>(param.type);
    };
    return {name,
            [=](EntityObject& entity, const EffectProperty& param) {
                (entity.*setter)(partOf(param), param.value);
            },
            [=](EntityObject& entity, const EffectProperty& param) {
                const bool resets =
                    undo == StatUndo::resetMultiplier && partOf(param) == EntityProperty::SetPercent;
                (entity.*setter)(partOf(param), resets ? 1 : -param.value);
            }};
}

EffectChange amountChange(const char* name, std::function<void(EntityObject&, float)> add) {
    return {name, [=](EntityObject& entity, const EffectProperty& param) { add(entity, param.value); },
            [=](EntityObject& entity, const EffectProperty& param) { add(entity, -param.value); }};
}

EffectChange switchChange(std::function<void(EntityObject&, bool)> turn) {
    return {nullptr, [=](EntityObject& entity, const EffectProperty&) { turn(entity, true); },
            [=](EntityObject& entity, const EffectProperty&) { turn(entity, false); }};
}

EffectChange finalDamageChange() {
    return {"finalDamage", [](EntityObject& entity, const EffectProperty& param) {
                entity.setFinalDamagePercent(entity.getFinalDamagePercent() + param.value);
            }};
}

SkillEffect* newSpEffect() {
    return new SpEffect;
}

}  // namespace Orvanta
