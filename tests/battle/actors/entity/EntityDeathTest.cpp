#include "battle/actors/entity/EntitySummons.h"
#include "battle/actors/skills/SkillObject.h"
#include "battle/support/ArenaTest.h"
#include "record/GameRecord.h"
#include "stages/session/CurrentStage.h"

using namespace Orvanta;

namespace {

class Death : public ArenaTest {
protected:
    static int kills() { return stageSession().getKillEnemyTypeIdCount(kDummy); }
    bool goesWithin(EntityObject& corpse, float seconds) {
        return runUntil([&] { return !corpse.getParent(); }, seconds);
    }
};

}  // namespace

TEST_F(Death, ACorpseLiesASecondAndFadesButABossGoesAtOnce) {
    AddEntityParam param = enemyAt(1000);
    param.isBoss = true;
    EntityObject& boss = add(param);
    EntityObject& minion = addEnemy(800);
    for (EntityObject* victim : {&boss, &minion}) strike(hero(), *victim, {damage(5000)});
    run(0.3f);
    EXPECT_TRUE(boss.getIsDie());
    run(0.8f);
    EXPECT_TRUE(minion.getIsDying() && !minion.getIsDie());
    run(0.2f);
    EXPECT_TRUE(minion.getIsDie());
    EXPECT_TRUE(goesWithin(minion, 1.1f));
    EXPECT_EQ(kills(), 2);
    EXPECT_EQ(GameRecord::getInstance()->statistics_killEnemyNum, 2);
}

TEST_F(Death, HoweverItComesItComesOnce) {
    const auto kill = [](EntityObject& victim) { strike(hero(), victim, {damage(5000)}); };
    const auto throwUp = [](EntityObject& victim) {
        strike(hero(), victim, {breaks(HitEffectType::KnockFly)});
    };
    const std::map<std::string, std::function<void(EntityObject&)>> ways{
        {"in a jump", [&](auto& victim) { victim.tryJumpBehavior(200, nullptr), run(0.4f), kill(victim); }},
        {"thrown up", [&](auto& victim) { throwUp(victim), run(0.1f), kill(victim); }},
        {"juggled as a corpse", [&](auto& victim) { kill(victim), run(0.5f), throwUp(victim); }},
        {"by a script", [&](auto& victim) { victim.setCurHp(-10000); }},
        {"by a drama in the air", [&](auto& victim) { throwUp(victim), run(0.1f), victim.onDie(); }},
        {"told to stand by",
         [&](auto& victim) { kill(victim), victim.standByWithOperate(), victim.onDie(); }},
    };
    int expected = 0;
    for (const auto& [name, way] : ways) {
        EntityObject& victim = addEnemy(900);
        way(victim);
        EXPECT_TRUE(goesWithin(victim, 5)) << name;
        EXPECT_EQ(kills(), ++expected) << name;
    }
}

TEST_F(Death, PoisonLeavesItToTheNextBlow) {
    EntityObject& victim = addEnemy(900);
    victim.hurtByDamange(2000, true);
    run(1);
    EXPECT_FALSE(victim.getIsDying());
    victim.recoverHp(5000);
    strike(hero(), victim, {damage(1)});
    EXPECT_TRUE(victim.getIsDying());
}

TEST_F(Death, ThePlayerStaysAndRisesWithASkill) {
    EntityActionInfo acts = hero().getActionInfo();
    acts.rebornCastSkillId = "Rise";
    acts.rebornCastSkillTime = 0.5f;
    hero().setActionInfo(acts);
    addSkill("Rise", {swing({damage(100)})});
    EntityObject& enemy = addEnemy(620);
    strike(enemy, hero(), {damage(5000)});
    hero().tryStandByBehavior(EntityIdleType::Fight);
    run(3);
    EXPECT_TRUE(hero().getIsDie() && hero().getParent());
    EXPECT_EQ(movementOf(hero()), "Death");

    bool hasRisen = false;
    hero().reborn([&] { hasRisen = true; });
    run(0.4f);
    EXPECT_FALSE(hasRisen || hero().getIsCanBeAttack());
    EXPECT_EQ(movementOf(hero()), "Fuhuo");
    run(1);
    EXPECT_TRUE(hasRisen && hero().getIsCanBeAttack() && hero().isInStandByState());
    EXPECT_EQ(hero().getCurHp(), 1000);
    EXPECT_LT(enemy.getCurHp(), 1000);
    const GameRecord& record = *GameRecord::getInstance();
    EXPECT_EQ(
        std::tuple(record.statistics_deadTimes, record.statistics_rebornTimes, stageSession().m_revivals),
        std::tuple(1, 1, 1));
}

TEST_F(Death, ADyingFighterThatIsRevivedFightsOn) {
    EntityObject& victim = addEnemy(900);
    strike(hero(), victim, {damage(5000)});
    run(0.5f);
    victim.reborn(nullptr);
    run(3);
    EXPECT_TRUE(victim.isInStandByState() && victim.getParent());
}

TEST_F(Death, SummonsComeByTheClockUpToTheirLimitsAndOutliveTheirSummoner) {
    const NPCEntInfo rule{.summonObjs = {{.id = kDummy, .prob = 1, .CampID = 1, .scale = 1}},
                          .desPosDx = 200,
                          .PTAvg = 0.2f,
                          .actName = "Swing",
                          .maxExistObjNum = 2,
                          .totalObjNum = 3};
    EntityObject& summoner = addEnemy(1500);
    summoner.summons().setFromRecord(rule);
    const auto& children = summoner.summons().getCurChildrenObjs();
    run(3);
    ASSERT_EQ(children.size(), 2u);
    EXPECT_EQ(children[1]->getName(), summoner.getName() + "_summon1");
    EXPECT_EQ(children[1]->getPositionX(), 1700);

    for (EntityObject* child : children) child->setCurHp(-1);
    run(6);
    ASSERT_EQ(children.size(), 1u);
    const EntityObject& last = *children[0];
    summoner.setCurHp(-1);
    ASSERT_TRUE(goesWithin(summoner, 3));
    EXPECT_EQ(last.summons().getParentObj(), nullptr);
}

TEST_F(Death, NothingOutlivesTheBattle) {
    addSkill("Shot", {shot({damage(10)})});
    const RefPtr player = &hero();
    const RefPtr enemy = &addEnemy(560);
    player->tryAttackBehavior("Shot", enemy);
    enemy->tryAttackBehavior("Shot", player);
    enemy->talk("Hello");
    run(0.2f);
    const RefPtr skill = world().getSkillObjects().front();
    leave();
    EXPECT_EQ(player->getReferenceCount(), 1u);
    EXPECT_EQ(enemy->getReferenceCount(), 1u);
    EXPECT_EQ(skill->getReferenceCount(), 1u);

    enemy->attackOnDie("Shot");
    EXPECT_EQ(enemy->getCurState(), nullptr);
}
