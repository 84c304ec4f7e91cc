#include "battle/actors/effects/EffectKinds.h"

#include "battle/actors/effects/EntityEffects.h"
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

void ChangeEffect::_onAttach(EntityObject& entity) {
    run(&EffectChange::attach, entity);
    for (const EffectChange& change : m_changes)
        if (const EffectProperty* param = change.stat ? findParam(change.param) : nullptr)
            entity.effects().stats().begin(*this, *change.stat,
                                           static_cast<EntityProperty::Part>(param->type), param->value);
}

void ChangeEffect::_onDetach(EntityObject& entity) {
    run(&EffectChange::detach, entity);
    for (const EffectChange& change : m_changes)
        if (change.stat) entity.effects().stats().end(*this, *change.stat);
}

void ChangeEffect::run(EffectChange::Step EffectChange::*step, EntityObject& entity) const {
    static const EffectProperty kNone;
    for (const EffectChange& change : m_changes) {
        const EffectProperty* param = change.param ? findParam(change.param) : &kNone;
        if (param && change.*step) (change.*step)(entity, *param);
    }
}

EffectChange statChange(const char* name, Stat stat) {
    return {.param = name, .stat = stat};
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
