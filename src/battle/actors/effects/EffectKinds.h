#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>
#include "battle/actors/effects/EffectVisuals.h"
#include "battle/actors/effects/SkillEffect.h"
#include "battle/actors/effects/StatChanges.h"
#include "config/tables/EffectTables.h"

namespace Orvanta {

// One class of effects, as records name it.
struct EffectKind {
    // As it stands, one that changes nothing.
    std::function<SkillEffect*()> create = [] { return new SkillEffect; };
    EffectLook look;
};
using EffectKinds = std::map<std::string, EffectKind>;

const EffectKinds& buffKinds();
const EffectKinds& debuffKinds();

// What one parameter of a record does at an effect's beginning and at its end.
struct EffectChange {
    using Step = std::function<void(EntityObject&, const EffectProperty&)>;

    // Without it the change is left out; null needs none.
    const char* param = nullptr;
    Step attach;
    Step detach;
    // What the parameter changes until the end.
    std::optional<Stat> stat = std::nullopt;
};

// The effect that consists of such changes.
class ChangeEffect : public SkillEffect {
public:
    explicit ChangeEffect(std::vector<EffectChange> changes) : m_changes(std::move(changes)) {}

protected:
    void _onAttach(EntityObject& entity) override;
    void _onDetach(EntityObject& entity) override;

private:
    void run(EffectChange::Step EffectChange::*step, EntityObject& entity) const;

    std::vector<EffectChange> m_changes;
};

EffectChange statChange(const char* param, Stat stat);
// Is called with the value, and at the end with its negation.
EffectChange amountChange(const char* param, std::function<void(EntityObject&, float)> add);
// Is called with true, and at the end with false.
EffectChange switchChange(std::function<void(EntityObject&, bool)> turn);
// For good.
EffectChange finalDamageChange();

template <class Effect = ChangeEffect, class... Changes>
std::function<SkillEffect*()> effectOf(Changes... changes) {
    if constexpr (sizeof...(changes) == 0)
        return [] { return new Effect; };
    else
        return [=] { return new Effect({changes...}); };
}

// Gives or drains energy again and again.
SkillEffect* newSpEffect();

}  // namespace Orvanta
