#include "battle/actors/effects/EffectKinds.h"
#include "battle/actors/effects/EntityEffects.h"
#include "battle/actors/effects/TickClock.h"
#include "battle/actors/entity/EntityObject.h"
#include "engine/particles/ParticleSystem.h"

namespace Orvanta {
namespace {

const Color3B kWhite{255, 255, 255};
const Color3B kPoisoned{200, 130, 100};

bool resists(float resistance) {
    return resistance != 0 && Random::unit() < resistance;
}

// Its parameter "defence" lowers the attack; with a negative type it hurts again and again instead.
class PoisoningDebuff : public ChangeEffect {
public:
    PoisoningDebuff() : ChangeEffect({statChange("defence", Stat::attack)}) {}

private:
    enum Dose { fixed = -1, shareOfHp = -2 };

    bool isResistedBy(EntityObject& entity) const override { return resists(entity.getPoisonResistVal()); }

    void _onAttach(EntityObject& entity) override {
        ChangeEffect::_onAttach(entity);
        const EffectProperty *dose = findParam("defence"), *interval = findParam("interval");
        if (dose && interval && dose->type < 0) {
            m_tickInterval = interval->value;
            if (dose->type == fixed) m_damagePerTick = dose->value;
            if (dose->type == shareOfHp)
                m_damagePerTick = static_cast<float>(entity.getMaxHp()) * dose->value + 1;
        }
        entity.showSpecialDamageArm(SpecialDamageType::Poison);
    }

    // The colour is kept up also while a newer effect hides this one.
    void _onDetach(EntityObject& entity) override {
        ChangeEffect::_onDetach(entity);
        entity.getMainRender()->setSkinColor(kWhite);
    }

    void _update(float dt, EntityObject& entity) override {
        if (entity.getMainRender()->getSkinColor() == kWhite) entity.getMainRender()->setSkinColor(kPoisoned);
        if (m_tickInterval && m_clock.isDue(dt, *m_tickInterval)) entity.hurtByDamange(m_damagePerTick, true);
    }

    void _addVisualEffect() override {
        visuals().addAura(*getEntity(), "UI/buff/Buff_Poisoning.plist", 0.2f);
        getEntity()->getMainRender()->setSkinColor(kPoisoned);
    }

    void _removeVisualEffect() override {
        SkillEffect::_removeVisualEffect();
        getEntity()->getMainRender()->setSkinColor(kWhite);
    }

    TickClock m_clock;
    std::optional<float> m_tickInterval;
    float m_damagePerTick = 0;
};

class SearingDebuff : public SkillEffect {
    bool isResistedBy(EntityObject& entity) const override { return resists(entity.getInFireResistVal()); }
    void _onAttach(EntityObject& entity) override { entity.showSpecialDamageArm(SpecialDamageType::Burn); }

    void _update(float dt, EntityObject& entity) override {
        const EffectProperty *damage = findParam("damage"), *interval = findParam("interval");
        if (damage && interval && m_clock.isDue(dt, interval->value))
            entity.hurtByDamange(damage->value, true);
        if (!m_fireParticle) return;
        m_fireParticle->setPositionX(entity.getShadowNode()->getPositionX());
        m_fireParticle->setScaleX(signOf(entity.getCurFaceDir()));
    }

    void _addVisualEffect() override {
        m_fireParticle = visuals().addAtFeet(*getEntity(), "UI/buff/Fire.plist", 100);
    }

    TickClock m_clock;
    RefPtr<ParticleSystem> m_fireParticle;
};

class DizzyDebuff : public SkillEffect {
    void _onAttach(EntityObject& entity) override {
        entity.setDizzy(true);
        entity.showSpecialDamageArm(SpecialDamageType::Stun);
    }
    void _onDetach(EntityObject& entity) override { entity.setDizzy(false); }
    void _addVisualEffect() override { visuals().addOverHead(*getEntity(), "Buff_Dizz"); }
};

class FrozenDebuff : public SkillEffect {
    bool isResistedBy(EntityObject& entity) const override { return resists(entity.getFreezeResistVal()); }
    void _onAttach(EntityObject& entity) override {
        entity.setFrozen(true);
        entity.showSpecialDamageArm(SpecialDamageType::Frozen);
    }
    void _onDetach(EntityObject& entity) override { entity.setFrozen(false); }
    void _addVisualEffect() override {
        visuals().addShell(*getEntity(), "UI/buff/Ice.png");
        visuals().addAtFeet(*getEntity(), "UI/buff/Buff_Mist.plist", 0);
    }
};

class CharmDebuff : public SkillEffect {
    // The player's own people have no side to change to.
    void _onAttach(EntityObject& entity) override {
        m_changesSides = entity.getCurCampType() != CampType::Player;
        entity.setCurCampType(CampType::Player);
    }
    void _onDetach(EntityObject& entity) override {
        if (!m_changesSides) return;
        for (SkillEffect* effect : entity.effects().getSkillEffects())
            if (auto* other = dynamic_cast<CharmDebuff*>(effect)) {
                other->m_changesSides = true;
                return;
            }
        entity.setCurCampType(CampType::Enemy);
    }
    void _addVisualEffect() override { visuals().addAura(*getEntity(), "UI/buff/Buff_Charm.plist", 0.5f); }

    bool m_changesSides = false;
};

}  // namespace

const EffectKinds& debuffKinds() {
    using E = EntityObject;
    static const EffectKinds kinds{
        {"PoisoningDebuff", {effectOf<PoisoningDebuff>()}},
        {"SearingDebuff", {effectOf<SearingDebuff>()}},
        {"DizzyDebuff", {effectOf<DizzyDebuff>()}},
        {"FrozenDebuff", {effectOf<FrozenDebuff>()}},
        {"CharmDebuff", {effectOf<CharmDebuff>()}},
        {"SpDebuff", {newSpEffect, {.headSprite = "UI/buff/spDebuff.png"}}},
        {"SunderDebuff",
         {effectOf(statChange("defence", Stat::defence)), {.headSprite = "UI/buff/sunder.png"}}},
        {"DragMoveSpeedDebuff", {effectOf(statChange("speed", Stat::speed))}},
        {"WeakDebuff", {effectOf(statChange("attack", Stat::attack))}},
        {"FinalDamageDebuff", {effectOf(finalDamageChange())}},
        {"DashDebuff",
         {effectOf(switchChange([](E& entity, bool isOn) { entity.setIsCanDash(!isOn); })),
          {.headSprite = "UI/buff/noDash.png", .bodyArmature = "Buff_Jingu"}}},
        {"JumpDebuff",
         {effectOf(switchChange([](E& entity, bool isOn) { entity.setIsCanJump(!isOn); })),
          {.headSprite = "UI/buff/noJump.png", .bodyArmature = "Buff_Jiasu"}}},
        {"KnockBackDebuff", {}},
        {"SilenceDebuff", {}},
        {"FrostDebuff", {}},
        {"DarkDebuff", {}},
        {"ChaosDebuff", {}},
        {"TieUpDebuff", {}},
        {"PalsyDebuff", {}},
    };
    return kinds;
}

}  // namespace Orvanta
