/*
 * Checks what a blow does, from the bare damage formula to the reactions of the body that is
 * struck. Most tests place an enemy near the hero, let strike apply one or more responds, and then
 * read health, movement or state over the following frames. Damage, breaks, super armor and
 * equipment effects go through the same strike, while hurtByDamange lowers health without a blow.
 * The dummy record is shared by the enemies of a test, so the order of changing it and adding them
 * matters.
 */
#include "battle/actors/hits/ComboGauge.h"
#include "battle/actors/hits/damageFormula.h"
#include "battle/support/ArenaTest.h"
#include "config/ConfigDataManager.h"
#include "record/GameRecord.h"

using namespace Orvanta;
using enum HitEffectType;

using Hit = ArenaTest;

TEST(DamageFormula, Cases) {
    struct Case {
        DamageTerms terms;
        float spread;
        int damage;
    };
    // The spread runs from 0 to 1 and scales the damage from 0.9 to 1.1: 0.999 gives 1099.8, cut
    // to 1099. A defence of 5000 halves the damage. The critical row is 100 * 1.5 * (1 + 1) = 300.
    // Below zero, attack or defence still leaves a damage of at least 1.
    for (const auto& [terms, spread, damage] : std::vector<Case>{
             {{.attack = 1000}, 0.5f, 1000},
             {{.attack = 1000}, 0, 900},
             {{.attack = 1000}, 0.999f, 1099},
             {{.attack = 1000, .defence = 5000}, 0.5f, 500},
             {{.attack = 100,
             .skill = 40,
             .skillValue = 7,
             .levelBonus = 10,
             .fixFactor = 2,
             .balanceFactor = 3},
              0.5f,
              357},
             {{.attack = 100, .isCritical = true, .criticalFactor = 1.5f, .criticalBonus = 1}, 0.5f, 300},
             {{.attack = -50}, 0.5f, 1},
             {{.defence = -5000}, 0.5f, 1}})
        EXPECT_EQ(terms.compute(spread), damage);
}

TEST(ComboGauge, TheLongerItIsTheSoonerItRunsOut) {
    // Each pair holds a number of hits and the seconds the combo then lasts. The rows sit on both
    // sides of the borders: the 31st hit cuts 5 seconds to 3.5, and the 101st cuts 2.5 to 1.5.
    for (const auto& [hits, seconds] :
         std::vector<std::pair<int, float>>{{30, 5}, {31, 3.5f}, {100, 2.5f}, {101, 1.5f}, {301, 0.75f}}) {
        ComboGauge combo;
        for (int i = 0; i < hits; ++i) combo.countHit();
        // Stops just short of the limit; the next 0.02 seconds cross it, which shows the limit to
        // within a hundredth.
        combo.update(seconds - 0.01f);
        EXPECT_EQ(combo.count, hits);
        combo.update(0.02f);
        EXPECT_EQ(combo.count, 0) << hits;
    }
}

TEST_F(Hit, AFloorTrimsABlowAndDropsOtherDamage) {
    AddEntityParam param = enemyAt(900);
    param.mapAIParam.minLimitHp = 100;
    EntityObject& enemy = add(param);
    enemy.setCurHp(150);
    // 80 would bring 150 below the floor of 100, and damage without a blow is then dropped whole
    // instead of being trimmed.
    enemy.hurtByDamange(80, true);
    EXPECT_EQ(enemy.getCurHp(), 150);
    // The first blow is cut to the 50 that are left above the floor, the second to nothing.
    for (int blow = 0; blow < 2; ++blow) strike(hero(), enemy, {damage(80)});
    EXPECT_EQ(enemy.getCurHp(), 100);

    // For the hero the floor is a share of its full health: 0.3 of 1000 is 300.
    hero().setEnableMinLimitHp(0.3f);
    strike(enemy, hero(), {damage(5000)});
    EXPECT_NEAR(hero().getCurHp(), 300, 1);
    hero().recoverHp(5000);
    EXPECT_EQ(hero().getCurHp(), 1000);
}

TEST_F(Hit, AnAidStrikesWithThePlayersStatsAndInItsName) {
    hero().setAttackPropertyByType(EntityProperty::Origin, 500);
    EntityObject& aid = addEnemy(700);
    aid.setIsAssistEnt(true);
    EntityObject& enemy = addEnemy(900);
    enemy.setDamageBouncePercent(0.2f);
    Respond byAttack = damage(0);
    // The respond has no damage of its own, so the result rests on the attack value alone. It must
    // be the hero's 500, give or take a tenth, since the aid was given none.
    byAttack.fixFactor = 1;
    strike(aid, enemy, {byAttack});
    const float dealt = 1000 - enemy.getCurHp();
    EXPECT_NEAR(dealt, 500, 50);
    // The tally is kept under the name of the player, not of the aid that struck.
    EXPECT_EQ(battle().getDamageTally().dealtByHostName["Tester"], dealt);
    EXPECT_EQ(battle().getDamageTally().takenByEntityName[enemy.getName()], dealt);
    // The bounce goes back to the one who struck: a fifth of the damage costs the aid its own
    // health, not the hero.
    EXPECT_FLOAT_EQ(aid.getCurHp(), 1000 - dealt / 5);
}

TEST_F(Hit, ACriticalOneShowsItsBannerAndLeavesNothingBehind) {
    EntityObject& enemy = addEnemy(900);
    // Counted before the blow, so that effects left in the scene afterwards would show as a
    // difference.
    const std::size_t nodes = enemy.getParent()->getChildrenCount();
    // A rate of 1 makes the critical hit certain; it turns 200 into about 300, with a tenth of
    // spread either way.
    hero().setHitRatePropertyByType(EntityProperty::Origin, 1);
    strike(hero(), enemy, {damage(200)});
    EXPECT_NEAR(enemy.getCurHp(), 700, 30);
    EXPECT_TRUE(enemy.getHeadTopNode()->getChildByName("spDamageArm"));
    EXPECT_GT(enemy.getParent()->getChildrenCount(), nodes);
    run(1);
    EXPECT_EQ(enemy.getHeadTopNode()->getChildrenCount(), 0u);
    EXPECT_EQ(enemy.getParent()->getChildrenCount(), nodes);
}

TEST_F(Hit, AStaggerHoldsItsPoseAndTint) {
    EntityObject& enemy = addEnemy(900);
    strike(hero(), enemy, {breaks(Break)});
    // Asked for during the stagger, this run must not replace the pose, which stays at frame 2.
    enemy.tryMoveWithOperateBehavior({1, 0}, EntityMoveType::Run);
    run(0.25f);
    EXPECT_EQ(enemy.getMainRender()->getAnimation()->getCurrentFrame(), 2);
    EXPECT_EQ(enemy.getMainRender()->getColor(), Color3B(255, 100, 100));
    // The stagger is still on after half a second and over after 0.7, when the tint must be gone
    // too.
    run(0.25f);
    EXPECT_TRUE(enemy.getIsInBreaking());
    run(0.2f);
    EXPECT_TRUE(enemy.isInStandByState());
    EXPECT_EQ(enemy.getMainRender()->getColor(), Color3B());
}

TEST_F(Hit, AKnockBackSlidesAwayTheFartherTheSmallerTheBody) {
    struct Case {
        float x;
        float size;
        const char* movement;
        float way;
    };
    hero().setPosition(1000, 0);
    // The sign of the way shows that the body slides away from the hero at 1000 on either side.
    // Size 50 slides 300, 100 slides 200, and 300 only 40.
    for (const auto& [x, size, movement, way] : std::vector<Case>{{1200, 100, "Back_Start", 200},
                                                                  {800, 100, "BreakFront_Start", -200},
                                                                  {1200, 50, "Back_Start", 300},
                                                                  {1300, 300, "Back_Start", 40}}) {
        // The record must have its new size before the enemy is created from it.
        dummyRecord().width = dummyRecord().height = size;
        EntityObject& enemy = addEnemy(x);
        strike(hero(), enemy, {breaks(KnockBack)});
        EXPECT_EQ(movementOf(enemy), movement);
        EXPECT_TRUE(runUntil([&] { return enemy.isInStandByState(); }));
        EXPECT_NEAR(enemy.getPositionX(), x + way, 0.1f);
    }
}

TEST_F(Hit, ASlideThatIsStoppedStillEnds) {
    EntityObject& enemy = addEnemy(900);
    strike(hero(), enemy, {breaks(KnockBack)});
    run(0.3f);
    // This also removes the action that carries the slide. Whatever ends the knock-back must not
    // depend on that action finishing, or the enemy would stay in it for good.
    enemy.stopAllActions();
    EXPECT_TRUE(runUntil([&] { return enemy.isInStandByState(); }, 1));
}

TEST_F(Hit, WhoIsThrownUpIsJuggledLiesAndRisesUnbreakable) {
    EntityObject& enemy = addEnemy(900);
    strike(hero(), enemy, {breaks(KnockFly)});
    run(0.25f);
    const Vec2 first = enemy.getPosition();
    EXPECT_GT(first.x, 900);
    // A plain break in the air stops the way sideways and lifts the body again, instead of putting
    // it into the stagger used on the ground.
    strike(hero(), enemy, {breaks(Break)});
    run(0.1f);
    EXPECT_EQ(enemy.getPositionX(), first.x);
    EXPECT_GT(enemy.getPositionY(), first.y + 10);

    ASSERT_TRUE(runUntil([&] { return enemy.getIsLayOnGround(); }));
    // A blow against someone lying throws it up again, within two frames.
    strike(hero(), enemy, {breaks(Break)});
    step(2);
    EXPECT_TRUE(enemy.isInAir());

    ASSERT_TRUE(runUntil([&] { return movementOf(enemy) == "StandUp"; }));
    // While standing up the enemy ignores even a knock-up and ends in standby.
    strike(hero(), enemy, {breaks(KnockFly)});
    run(0.25f);
    EXPECT_TRUE(enemy.isInStandByState());
}

TEST_F(Hit, WhatABodyMakesOfAKnockUp) {
    struct Case {
        const char* name;
        std::function<void(EntityObject&)> prepare;
        std::string movement;
    };
    const auto armor = [](EntityObject& enemy) {
        enemy.setMapAiParam({.haveBati = true, .BatiDuration = 9});
        enemy.setIsInBati(true);
    };
    // The heavy row changes the shared record after the enemy was added, so the type is read at
    // the blow. It stands last because the change would also affect the enemies of later rows.
    for (const auto& [name, prepare, movement] : std::vector<Case>{
             {"plain", [](EntityObject&) {}, "Overkill_Start"},
             {"resists", [](EntityObject& enemy) { enemy.setBreakFloatResistVal(1); }, "Break"},
             {"armored", armor, "Break"},
             {"heavy", [](EntityObject&) { dummyRecord().EntityType = "no_float_up"; }, "Back_Start"}}) {
        EntityObject& enemy = addEnemy(900);
        prepare(enemy);
        strike(hero(), enemy, {breaks(KnockFly)});
        EXPECT_EQ(movementOf(enemy), movement) << name;
        // Resistance and armor still show the Break movement, but the state stays standby: the
        // body flinches without losing control.
        EXPECT_EQ(enemy.isInStandByState(), movement == "Break") << name;
        EXPECT_TRUE(runUntil([&] { return movementOf(enemy) == "FightIdle"; })) << name;
    }
}

TEST_F(Hit, SuperArmorComesAfterEnoughDamageOrBreaksAndEnds) {
    AddEntityParam param = enemyAt(900);
    // The damage limit is 0.3 of 1000. One blow of about 200 stays below 300 and the second passes
    // it. With breaks, one is tolerated and the second brings the armor.
    param.mapAIParam = {.haveBati = true, .BatiPerHp = 0.3f, .BatiPerBeHitTimes = 1, .BatiDuration = 1};
    EntityObject& enemy = add(param);
    for (const Respond& respond : {damage(200), breaks(Break)}) {
        for (const bool isOn : {false, true}) {
            strike(hero(), enemy, {respond});
            step();
            EXPECT_EQ(enemy.getIsInBati(), isOn) << respond.type;
        }
        // Longer than the armor's one second. The next respond then has to start counting from
        // nothing, or its first blow would already bring the armor back.
        run(1.1f);
        EXPECT_FALSE(enemy.getIsInBati());
    }
}

TEST_F(Hit, EquipmentSetsItsEffectsOffAtTheirMoments) {
    ConfigDataManager& tables = *ConfigDataManager::getInstance();
    // The effects last 99 seconds, so none can run out between the checks. 9005 gets no entry here
    // although the ring names it, and it must simply not appear.
    for (const auto& [id, kind] : std::map<int, std::string>{
             {9001, "BounceBuff"}, {9002, "BounceBuff"}, {9003, "DarkDebuff"}, {9004, "BounceBuff"}})
        tables.m_skillEffectInfoMap[id] = {
            .className = kind, .id = id, .params = {{"existTime", {.value = 99}}}};
    EquipBaseDataInfo ring;
    ring.BuffIds = {9001, 9002, 9003, 9004, 9005};
    // By the checks below, 201 sets off on entering, 100 on striking and 200 on being struck. The
    // list is one shorter than the ids.
    ring.BuffProbs = {201, 100, 100, 200};
    tables.addEquipInfo("TestRing", ring);
    GameRecord& record = *GameRecord::getInstance();
    // The character refers to the worn piece by its instance number, 7, and that instance names
    // the kind of equipment.
    record.m_equipDataMap[7].m_infoId = "TestRing";
    record.m_characterDataMap[1].m_saveEquipInstanceIdMap[CharacterEquipType::Acc] = 7;
    EntityObject& enemy = addEnemy(900);
    const auto effectsOn = [this](const EntityObject& entity) {
        // One frame passes first, so that effects just added are in the group before it is asked.
        step();
        std::vector<int> ids;
        for (int id = 9001; id <= 9005; ++id)
            if (entity.checkIdIsInBuffGroup(id)) ids.push_back(id);
        return ids;
    };

    hero().checkBuffOnEnter();
    EXPECT_EQ(effectsOn(hero()), std::vector{9001});
    strike(hero(), enemy, {damage(1)});
    EXPECT_EQ(effectsOn(hero()), (std::vector{9001, 9002}));
    // The same blow gives 9002 to the one who strikes and 9003 to the one struck.
    EXPECT_EQ(effectsOn(enemy), std::vector{9003});
    strike(enemy, hero(), {damage(1)});
    EXPECT_EQ(effectsOn(hero()), (std::vector{9001, 9002, 9004}));
}
