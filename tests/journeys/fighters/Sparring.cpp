#include "journeys/fighters/Sparring.h"

#include "battle/actors/effects/SkillEffect.h"
#include "config/records/SkillRecords.h"

namespace Orvanta {
void Sparring::SetUp() {
    OwnStage::SetUp();
    play("");
    hero().setPositionXAutoFixY(kHeroX);
    toughen(hero());
    wait(1);
}

EntityObject& Sparring::spawn(const std::string& npcId, float x, const std::string& profile, CampType camp) {
    AddEntityParam param;
    param.id = npcId;
    param.name = npcId + "_" + std::to_string(m_spawned.size());
    param.posX = x;
    param.posY = world().getLandHeight(x);
    param.level = 1;
    param.campType = static_cast<int>(camp);
    param.faceDir = static_cast<int>(dirOf(kHeroX - x));
    param.AIDataId = profile;
    m_spawned.pushBack(world().addEntityByEntityParam(param));
    nextFrame();
    return *m_spawned.back();
}

TrapObject& Sparring::spawnTrap(const std::string& npcId, float x) {
    auto& trap = dynamic_cast<TrapObject&>(spawn(npcId, x, "", CampType::Neutral));
    trap.setIsCanBeAttack(npcId == "TRAP_KEG" || npcId == "TRAP_BARRIER");
    return trap;
}

EntityObject& Sparring::spawnDummy(float x) {
    EntityObject& dummy = spawn("BANDIT_1", x);
    toughen(dummy);
    return dummy;
}

void Sparring::toughen(EntityObject& entity) {
    EntityProperty hp;
    hp.originValue = 100'000;
    entity.setHpProperty(hp);
    entity.setMaxHp(100'000);
    entity.setCurHp(100'000);
}

int Sparring::countOf(const std::string& npcId) {
    return static_cast<int>(std::ranges::count_if(
        world().getEnemyObjSet(), [&](const EntityObject* entity) { return entity->getEntId() == npcId; }));
}

SkillEffect* Sparring::give(EntityObject& entity, int effectId) {
    SkillEffect* effect = SkillEffect::createSkillEffectById(effectId);
    entity.attachAEffect(effect);
    return effect;
}

std::set<std::string> Sparring::watchSkills(const EntityObject& entity, float seconds) {
    std::set<std::string> skills;
    for (float time = 0; time < seconds; time += kJourneyFrame) {
        nextFrame();
        const SkillCompositeInfo* skill = entity.getCurSkillCompositeInfo();
        if (skill) skills.insert(skill->SkillName);
    }
    return skills;
}

}  // namespace Orvanta
