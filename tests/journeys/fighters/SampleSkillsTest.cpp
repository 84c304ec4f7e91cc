#include "battle/actors/visuals/VisualEffectManager.h"
#include "battle/world/scene/BattleParty.h"
#include "config/ConfigDataManager.h"
#include "config/SkillInfoReader.h"
#include "config/records/SkillRecords.h"
#include "journeys/fighters/Sparring.h"

namespace Orvanta {
namespace {

struct Blow {
    const char* skill;
    const char* npc;
    float distance;
    // When it is at its best.
    float seconds;
};

}  // namespace

class SampleSkills : public Sparring {
protected:
    // To the right and to the left: it hurts, it ends, and it leaves no effect behind.
    void expectToHit(const Blow& blow) {
        for (const float side : {1.0f, -1.0f}) {
            EntityObject& victim = spawn("BANDIT_1", 1100 + side * blow.distance, "", CampType::Player);
            EntityObject& caster = spawn(blow.npc, 1100);
            toughen(victim);
            hero().setPositionXAutoFixY(1100 - side * 380);
            caster.tryAttackBehavior(blow.skill, &victim);
            wait(blow.seconds);
            if (side > 0) look(blow.skill);
            wait(4);
            EXPECT_GT(lostHp(victim), 0) << blow.skill << " to side " << side;
            EXPECT_TRUE(caster.isInStandByState()) << blow.skill;
            EXPECT_EQ(VisualEffectManager::getInstance()->getEffectCount(), 0u) << blow.skill;
            for (EntityObject* entity : {&victim, &caster})
                entity->disappearFromWorld(EntityDisappearType::Fade, 0.1f);
            wait(0.3f);
        }
    }

    // As one of the player's own.
    static EntityObject& bring(const std::string& heroId, const std::string& skill, int level) {
        constexpr int kGuest = 900;
        GameRecord& record = *GameRecord::getInstance();
        CharacterData& character = record.m_characterDataMap[kGuest];
        character = *record.getCurRoleData(StageType::Normal, 0);
        character.m_infoId = heroId;
        character.m_saveInstanceId = kGuest;
        character.m_saveSkillMap = {{skill, level}};
        const AddEntityParam place{.name = "guest", .posX = 1100};
        EntityObject& guest = *battle().party().addPlayerByDataAndParam(&character, place);
        world().addNpc(&guest, 0);
        return guest;
    }

    void dismiss(EntityObject& guest) {
        guest.setIsPlayer(false);
        guest.disappearFromWorld(EntityDisappearType::Fade, 0.1f);
        wait(0.3f);
    }

    // To three who stand in a row before the hero.
    float damageOf(const std::string& heroId, const std::string& skill, int level) {
        EntityObject& caster = bring(heroId, skill, level);
        const std::array victims{&spawnDummy(1240), &spawnDummy(1380), &spawnDummy(1530)};
        caster.tryAttackBehavior(skill, victims.front());
        wait(4);

        float damage = 0;
        for (EntityObject* victim : victims) {
            damage += lostHp(*victim);
            victim->disappearFromWorld(EntityDisappearType::Fade, 0.1f);
        }
        dismiss(caster);
        return damage;
    }
};

TEST_F(SampleSkills, OfTheHeroesHitToBothSides) {
    for (const Blow& blow : std::vector<Blow>{
             {"Normal_Attack", "NPC_ASSA", 170, 0.2f},   {"Skill_1", "NPC_ASSA", 150, 0.5f},
             {"Skill_2", "NPC_ASSA", 450, 0.4f},         {"Burst_Blades", "NPC_ASSA", 400, 0.7f},
             {"Staff_Attack", "NPC_MASTER", 210, 0.26f}, {"Staff_Fire", "NPC_MASTER", 280, 0.8f},
             {"Staff_Pot", "NPC_MASTER", 280, 0.95f},    {"Staff_Frost", "NPC_MASTER", 300, 0.7f},
             {"Burst_Verdict", "NPC_MASTER", 400, 0.8f}, {"Sword_Sweep", "NPC_ASSA", 170, 0.25f},
             {"Sword_Split", "NPC_ASSA", 260, 0.6f},     {"Burst_Flood", "NPC_ASSA", 350, 0.7f},
             {"Fist_Rush", "NPC_ASSA", 220, 0.25f},      {"Fist_Slap", "NPC_ASSA", 200, 0.5f},
             {"Burst_Fists", "NPC_ASSA", 180, 0.7f},     {"Spear_Horn", "NPC_MASTER", 280, 0.35f},
             {"Spear_Coals", "NPC_MASTER", 280, 0.95f},  {"Burst_Stampede", "NPC_MASTER", 400, 0.7f},
             {"Snow_Edge", "NPC_MASTER", 200, 0.35f},    {"Snow_Slide", "NPC_MASTER", 260, 0.8f},
             {"Burst_Winter", "NPC_MASTER", 400, 0.7f}})
        expectToHit(blow);
}

// A level costs the same whatever the skill does.
TEST_F(SampleSkills, OfTheHeroesHurtMoreWithEachLevel) {
    for (const auto& [id, hero] : ConfigDataManager::getInstance()->m_characterEntInfoMap)
        for (const std::string& name : hero.SkillList)
            if (const SkillCompositeInfo* skill = findSkill(name); skill && skill->skillPerLevAdd > 0)
                EXPECT_GT(damageOf(id, name, 60), damageOf(id, name, 1) + 100) << id << " " << name;
}

TEST_F(SampleSkills, ThatAreSaidToHealDoSo) {
    int healing = 0;
    for (const auto& [id, hero] : ConfigDataManager::getInstance()->m_characterEntInfoMap)
        for (const std::string& name : hero.SkillList) {
            const SkillCompositeInfo* skill = findSkill(name);
            if (!skill || skill->description.find(" heal") == std::string::npos) continue;
            EntityObject& caster = bring(id, name, 1);
            const float hp = static_cast<float>(caster.getMaxHp()) / 2;
            caster.setCurHp(hp);
            caster.tryAttackBehavior(name, nullptr);
            wait(3);
            EXPECT_GT(caster.getCurHp(), hp) << id << " " << name;
            dismiss(caster);
            ++healing;
        }
    EXPECT_GE(healing, 3);
}

TEST_F(SampleSkills, OfTheAidsHitWhoeverStandsBeforeThem) {
    for (const char* aid : {"Aid_Archer", "Aid_Sentry", "aid_MASTER_1"})
        for (const char* npc : {"WOLF_1", "BANDIT_1"})
            for (const float distance : {160, 260}) {
                EntityObject& victim = spawn(npc, kHeroX + distance);
                toughen(victim);
                battle().summonAssistEntByInfoId(aid);
                waitUntil([&] { return lostHp(victim) > 0; }, 4, Place::current());
                victim.disappearFromWorld(EntityDisappearType::Fade, 0.1f);
                wait(2);
            }
}

TEST_F(SampleSkills, OfTheMonstersHitToBothSides) {
    ConfigDataManager::getInstance()->getNPCEntInfoById("CHIEF_1")->summonObjs.clear();
    for (const Blow& blow : std::vector<Blow>{{"Wolf_Bite", "WOLF_1", 135, 0.47f},
                                              {"Wolf_Leap", "WOLF_1", 330, 0.7f},
                                              {"Bat_Bite", "BAT_1", 125, 0.47f},
                                              {"Bandit_Slash", "BANDIT_1", 140, 0.57f},
                                              {"Archer_Shot", "ARCHER_1", 520, 0.85f},
                                              {"Shaman_Curse", "SHAMAN_1", 460, 0.9f},
                                              {"Rider_Thrust", "RIDER_1", 185, 0.57f},
                                              {"Rider_Charge", "RIDER_1", 460, 0.8f},
                                              {"Spear_Thrust", "SENTRY_1", 180, 0.57f},
                                              {"Sword_Chop", "ALLY_1", 180, 0.57f},
                                              {"Chief_Axe", "CHIEF_1", 190, 0.6f},
                                              {"Chief_Slam", "CHIEF_1", 300, 1.15f}})
        expectToHit(blow);
}

TEST_F(SampleSkills, TheComboCarriesAylaForwardAndEndsWithAKnockUp) {
    EntityObject& dummy = spawnDummy(kHeroX + 150);
    float x = hero().getPosition().x;
    touch("AttackBtn");
    for (int frame = 0; frame < 60 && !dummy.isInAir(); ++frame) {
        nextFrame();
        EXPECT_GE(hero().getPosition().x, x - 15) << "a jump back in frame " << frame;
        x = hero().getPosition().x;
    }
    lift();
    EXPECT_TRUE(dummy.isInAir());
    EXPECT_EQ(hero().getCurComboNum(), 4);
    EXPECT_GT(x, kHeroX + 40);
}

}  // namespace Orvanta
