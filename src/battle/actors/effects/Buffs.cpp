#include "battle/actors/effects/EffectKinds.h"
#include "battle/actors/effects/LogicEffectGenerator.h"
#include "battle/actors/effects/RecoverBuff.h"
#include "battle/actors/entity/EntityObject.h"

namespace Orvanta {
namespace {

using Param = const EffectProperty&;

constexpr char kShield[] = "Buff_Fangyu";

class IronBuff : public ChangeEffect {
public:
    IronBuff() : ChangeEffect({statChange("defence", Stat::defence)}) {}

private:
    void _onAttach(EntityObject& entity) override {
        ChangeEffect::_onAttach(entity);
        const EffectProperty* defence = findParam("defence");
        const bool lowers = defence && defence->type == EntityProperty::Percent && defence->value <= 0;
        if (lowers && visuals().look.bodyArmature == kShield) visuals().look.bodyArmature.clear();
    }
};

class EndlessSpBuff : public ChangeEffect {
public:
    EndlessSpBuff() : ChangeEffect({switchChange(&EntityObject::setIsEndlessSp)}) {}

private:
    void _addVisualEffect() override {
        ChangeEffect::_addVisualEffect();
        getEntity()->getMainRender()->setAdditionColor({0.2f, 0.2f, 0, 0});
    }
    void _removeVisualEffect() override {
        ChangeEffect::_removeVisualEffect();
        getEntity()->getMainRender()->setAdditionColor({0, 0, 0, 0});
    }
};

class DrunkEffect : public SkillEffect {
    void _addVisualEffect() override {
        visuals().addAura(*getEntity(), "UI/buff/Buff_Ebriety.plist", 0.5f);
        colourHead({200, 50, 0});
    }
    void _removeVisualEffect() override {
        SkillEffect::_removeVisualEffect();
        colourHead({255, 255, 255});
    }
    void colourHead(const Color3B& colour) {
        if (Bone* head = getEntity()->getMainRender()->getBone("GIRL_HEADBone")) head->setColor(colour);
    }
};

class RandomEffect : public SkillEffect {
    void setGroup(EffectGroup) override { SkillEffect::setGroup(-1); }
};

void addSuck(EntityObject& entity, int part, float value) {
    if (part == EntityProperty::Percent)
        entity.setSkillSuckRatio(entity.getSkillSuckRatio() + value);
    else
        entity.setSkillSuckValue(entity.getSkillSuckValue() + value);
}

void addGreed(EntityObject&, float value) {
    LogicEffectGenerator::getInstance()->changeExpRatio(value);
    LogicEffectGenerator::getInstance()->changeGoldRatio(value);
}

EffectChange once(const char* name, std::function<void(EntityObject&, float)> change) {
    return {name, [=](EntityObject& entity, Param param) { change(entity, param.value); }};
}

}  // namespace

const EffectKinds& buffKinds() {
    using E = EntityObject;
    static const EffectKinds kinds{
        {"PowerBuff",
         {effectOf(statChange("attack", Stat::attack)),
          {.headArmature = "Attack icon_Effect", .bodyArmature = "Buff_Gongji", .bodyArmatureZOrder = -100}}},
        {"SpBuff", {newSpEffect, {.headSprite = "UI/buff/spBuff.png", .bodyArmature = "Buff_Jiasu"}}},
        {"EndlessSpBuff", {effectOf<EndlessSpBuff>(), {.headArmature = "Wuxiannuqi"}}},
        {"RageBuff",
         {effectOf(statChange("defence", Stat::defence), statChange("attack", Stat::attack),
                   statChange("speed", Stat::speed), statChange("hitRate", Stat::hitRate),
                   statChange("penetration", Stat::penetration), statChange("critical", Stat::critical),
                   statChange("dodge", Stat::dodge)),
          {.headArmature = "Anger icon_Effect"}}},
        {"IronBuff",
         {effectOf<IronBuff>(), {.headArmature = "Defense icon_Effect", .bodyArmature = kShield}}},
        {"GaleBuff", {effectOf(statChange("speed", Stat::speed)), {.headSprite = "UI/buff/gale.png"}}},
        {"ReflectBuff",
         {effectOf(once("percent", &E::setDamageBouncePercent), once("prob", &E::setDamageBounceProb))}},
        {RecoverBuff::TYPE_NAME, {effectOf<RecoverBuff>(), {.headArmature = "Add_blood"}}},
        {"SuperArmorBuff",
         {effectOf(once(
              "superArmor",
              [](E& entity, float value) { entity.setCurSuperArmor(entity.getCurSuperArmor() + value); })),
          {.headSprite = "UI/buff/superArmor.png"}}},
        {"GreedyBuff", {effectOf(amountChange("greedyGoldValue", addGreed))}},
        {"SkillCDBuff", {effectOf(amountChange("cd", &E::setSkillCDRatioByBuff))}},
        {"SkillSuckBuff",
         {effectOf(EffectChange{"suck",
                                [](E& entity, Param param) { addSuck(entity, param.type, param.value); },
                                [](E& entity, Param param) { addSuck(entity, param.type, -param.value); }})}},
        {"HpBuff", {effectOf(once("hp", [](E& entity, float hp) { entity.addHp(static_cast<int>(hp)); }))}},
        {"FinalDamageBuff", {effectOf(finalDamageChange())}},
        {"CastSkillBuff",
         {effectOf(EffectChange{"skillId",
                                [](E& entity, Param param) { entity.castSkillNoMatain(param.strVal); }})}},
        {"DrunkEffect", {effectOf<DrunkEffect>()}},
        {"RandomEffect", {effectOf<RandomEffect>()}},
        {"BounceBuff", {}},
        {"FeverBuff", {}},
        {"CriticalBuff", {}},
        {"InvincibleBuff", {}},
        {"RhythmBuff", {}},
        {"SkillRangeBuff", {}},
        {"AssimilateHpBuff", {}},
        {"HideBuff", {}},
        {"ChangeState", {}},
        {"ChangeBGM", {}},
    };
    return kinds;
}

}  // namespace Orvanta
