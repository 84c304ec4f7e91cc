/*
 * Plays attacks on the real battle and checks where the fighter is, which segment it is in and
 * when it stands again. Each test registers skills made from swing() or shot(), changes the few
 * fields it is about, requests an attack and lets an exact time pass. The times are chosen against
 * the 0.5 s of a segment and its hit at 0.1 s, so changing those helpers shifts what the tests
 * here meet.
 */
#include "battle/support/ArenaTest.h"
#include "config/ConfigDataManager.h"

using namespace Orvanta;

namespace {

class Attack : public ArenaTest {
protected:
    // Three lunges; the next may begin 0.35 s into one, or up to 0.3 s after it.
    static void addCombo() {
        SkillObjInfo lunge = swing();
        lunge.startAction.name = "Lunge";
        // The lunge's track ends after 20 of 30 frames, a third of a second, so at 0.35 s the body
        // has already gone its full 100.
        lunge.segBeforeDelay = 0.35f;
        lunge.segEndDelay = 0.3f;
        addSkill("Combo", {lunge, lunge, lunge}).autoCombo = false;
    }

    bool standsBySoon() {
        return runUntil([] { return hero().isInStandByState(); });
    }
};

}  // namespace

TEST_F(Attack, AComboCarriesTheFighterOnWithoutAJumpBack) {
    addCombo();
    // At 60 frames a second, 24 frames are 0.4 s, inside the running lunge's window, and 40 are
    // 0.67 s, in the delay after its end.
    for (const auto& [dir, rhythm] : std::vector<std::pair<LogicDir, int>>{
             {LogicDir::Right, 24}, {LogicDir::Left, 24}, {LogicDir::Right, 40}, {LogicDir::Left, 40}}) {
        hero().setFaceDir(dir);
        const float start = hero().getMainBonePosX();
        float way = 0;
        for (int frame = 0; frame < 150; ++frame) {
            if (frame % rhythm == 0 && frame < 3 * rhythm) {
                hero().attackWithSkill("Combo");
                EXPECT_EQ(hero().getCurSkillIdx(), frame / rhythm + 1);
            }
            step();
            const float now = (hero().getMainBonePosX() - start) * signOf(dir);
            // A lunge covers 100 in 20 frames, 5 a frame, so each step must lie between -0.1 and
            // 5.1. A jump back at the change of segments would fall below that.
            EXPECT_NEAR(now, way + 2.5f, 2.6f) << frame;
            way = now;
        }
        EXPECT_NEAR(way, 300, 0.1f);
        EXPECT_TRUE(hero().isInStandByState());
    }
}

TEST_F(Attack, ARequestTooEarlyIsIgnoredAndOneTooLateBeginsAnew) {
    addCombo();
    hero().attackWithSkill("Combo");
    run(0.2f);
    hero().attackWithSkill("Combo");
    EXPECT_EQ(hero().getCurSkillIdx(), 1);
    // Now 0.65 s have passed: the lunge is over at 0.5 s, but its delay lasts until 0.8 s.
    run(0.45f);
    EXPECT_TRUE(hero().isInAttackPreEndState());
    // At 0.95 s the delay is over as well, so the next request gets the first segment, not the
    // second.
    run(0.3f);
    hero().attackWithSkill("Combo");
    EXPECT_EQ(hero().getCurSkillIdx(), 1);
}

TEST_F(Attack, AnotherSkillOrATurnInTheCancelWindowKeepsThePlace) {
    addCombo();
    addSkill("Other", {swing()});
    hero().attackWithSkill("Combo");
    run(0.4f);
    hero().attackWithSkill("Other");
    EXPECT_EQ(movementOf(hero()), "Swing");
    // The lunge from 500 had covered its 100 when the other skill took over, and the fighter must
    // not fall back.
    EXPECT_NEAR(hero().getPositionX(), 600, 0.1f);

    ASSERT_TRUE(standsBySoon());
    hero().attackWithSkill("Combo");
    // The key stays held: it turns the fighter once the window opens at 0.35 s, and makes it walk
    // when the attack ends. The turn must not mirror the 100 already covered, so the bone stays at
    // 700.
    hero().setCurOperKeyType(OperateKeyType::Left);
    run(0.45f);
    EXPECT_EQ(hero().getCurFaceDir(), LogicDir::Left);
    EXPECT_NEAR(hero().getMainBonePosX(), 700, 0.1f);
    run(0.15f);
    EXPECT_TRUE(hero().isInMoveState());
}

TEST_F(Attack, ALungeStopsAtTheEndOfTheWorld) {
    addCombo();
    const auto end = static_cast<float>(world().getWorldMinLogicPos());
    // With only 30 left, a full lunge would end 70 beyond the edge.
    hero().setPosition(end + 30, 0);
    hero().setFaceDir(LogicDir::Left);
    hero().attackWithSkill("Combo");
    run(0.45f);
    EXPECT_NEAR(hero().getMainBonePosX(), end, 0.1f);
}

TEST_F(Attack, AnAutoComboPlaysAllItsSegmentsUnlessOneIsBroken) {
    addSkill("Flurry", {swing({damage(100)}), swing({damage(100)}), swing({damage(100)})});
    EntityObject& enemy = addEnemy(620);
    hero().tryAttackBehavior("Flurry", &enemy);
    ASSERT_TRUE(standsBySoon());
    EXPECT_EQ(hero().getCurComboNum(), 3);

    hero().tryAttackBehavior("Flurry", &enemy);
    // The first segment has hit at 0.1 s and the second would begin at 0.5 s, so the break leaves
    // one more hit: 3 + 1 = 4.
    run(0.3f);
    hero().breakCurSkillObj(true);
    step();
    EXPECT_TRUE(hero().isInStandByState());
    EXPECT_EQ(hero().getCurComboNum(), 4);
}

TEST_F(Attack, InTheAirTheFifthSkillHangsAndThenFalls) {
    // A request for "a" made in the air plays the fifth entry of this list instead.
    ConfigDataManager::getInstance()->getCharacterEntInfoById(kHero)->SkillList = {"a", "b", "c", "d", "Air"};
    // The skill ends in three ways: as a single one, as an auto combo, and as an auto combo that
    // is broken.
    for (const auto& [isAuto, isBroken] : {std::pair{false, false}, {true, false}, {true, true}}) {
        addSkill("Air", {swing()}).autoCombo = isAuto;
        hero().tryJumpBehavior(200, nullptr);
        run(0.4f);
        hero().attackWithSkill("a");
        const float height = hero().getPositionY();
        // This is 0.4 s into a swing of 0.5 s, so the fighter must still hang at the height where
        // it attacked.
        run(0.4f);
        EXPECT_EQ(hero().getCurSkillCompositeInfo()->SkillName, "Air");
        EXPECT_EQ(hero().getPositionY(), height);
        if (isBroken) hero().breakCurSkillObj(true);
        EXPECT_TRUE(standsBySoon()) << isAuto << isBroken;
        EXPECT_EQ(hero().getPositionY(), kLand);
    }
}

TEST_F(Attack, AnUnknownSkillEndsInTheNextFrame) {
    hero().attackWithSkill("Nothing");
    step();
    EXPECT_TRUE(hero().isInStandByState());
}

TEST_F(Attack, AMovableSkillIsSteeredWithoutEnding) {
    addSkill("Whirl", {swing()}).isCanMove = true;
    hero().attackWithSkill("Whirl");
    hero().tryMoveWithOperateBehavior({-1, 0}, EntityMoveType::Run);
    // At speed 400, 0.25 s to the left lead from 500 to 400.
    run(0.25f);
    hero().standByWithOperate();
    run(0.1f);
    EXPECT_TRUE(hero().isInAttackState());
    EXPECT_NEAR(hero().getPositionX(), 400, 1);
    EXPECT_TRUE(standsBySoon());
}

TEST_F(Attack, OnlyAFreeObjectOutlivesItsAttack) {
    EntityObject& enemy = addEnemy(900);
    // The bound object comes first because the enemy's hit points are not restored: a hit in the
    // first round would spoil the second.
    for (const bool isFree : {false, true}) {
        SkillObjInfo dagger = shot({damage(100)});
        dagger.isFreeObj = isFree;
        addSkill("Throw", {dagger});
        hero().attackWithSkill("Throw");
        // At 600 a second the shot is still far from the enemy at 900 when the caster stops, and
        // the second that follows is enough to arrive.
        run(0.2f);
        hero().standByWithOperate();
        run(1);
        EXPECT_EQ(enemy.getCurHp() < 1000, isFree);
    }
}

TEST_F(Attack, ItCanBeBrokenOnlyInItsWindows) {
    SkillObjInfo heavy = swing();
    // The second start has no end and must open nothing: the blow at 0.18 s fails although 0.1 s
    // has passed. The one at 0.36 s falls between 0.3 and 0.4 s and breaks.
    heavy.detectBreakStartTimes = {0.3f, 0.1f};
    heavy.detectBreakEndTimes = {0.4f};
    addSkill("Heavy", {heavy});
    EntityObject& enemy = addEnemy(900);
    enemy.attackWithSkill("Heavy");
    for (const bool isOpen : {false, true}) {
        run(0.18f);
        strike(hero(), enemy, {breaks(HitEffectType::Break)});
        EXPECT_EQ(enemy.getIsInBreaking(), isOpen);
    }
}

TEST_F(Attack, AnAidIsDoneHoweverItsAttackEnds) {
    addSkill("Auto", {swing()});
    addSkill("Normal", {swing()}).autoCombo = false;
    // An auto combo, a skill that could wait for a further request and an unknown name end
    // differently, yet each must finish the aid within a second.
    for (const char* skill : {"Auto", "Normal", "Nothing"}) {
        EntityObject& aid = addEnemy(1500);
        aid.setIsAssistEnt(true);
        aid.attackWithSkill(skill);
        EXPECT_TRUE(runUntil([&] { return aid.getIsDie(); }, 1)) << skill;
    }
}

TEST_F(Attack, ThePlayerShovesWhomItMeetsButAMonsterPassesThrough) {
    addSkill("Swing", {swing()});
    EntityObject& enemy = addEnemy(560);
    step();
    enemy.attackWithSkill("Swing");
    run(0.6f);
    // The boxes are 100 wide and overlap by 40, but the enemy's attack moves nobody.
    EXPECT_EQ(enemy.getPositionX() - hero().getPositionX(), 60);

    hero().attackWithSkill("Swing");
    run(0.3f);
    // The hero's attack resolves the overlap of 40 by moving both by 20, to 480 and 580.
    EXPECT_NEAR(hero().getPositionX(), 480, 0.1f);
    EXPECT_NEAR(enemy.getPositionX(), 580, 0.1f);
}

TEST_F(Attack, CoolDownsRunAndFollowTheirRatio) {
    addSkill("b", {swing()}).cdTime = 5;
    addSkill("a", {swing()});
    hero().setSkillNameList({"b", "unknown", "a"}, -1);
    // The name without a skill is dropped, and the rest does not keep the order given.
    EXPECT_EQ(hero().getSkillNameList(), (std::vector<std::string>{"a", "b"}));
    hero().attackWithSkill("b");
    run(1);
    // The deltas add up, and the time left scales with the ratio: 4 s at 1 become 2 at 0.5 and 4
    // again at 1. At 0 nothing is left, and going back to 1 cannot bring it back.
    for (const auto& [delta, left] : {std::pair{-0.5f, 2.0f}, {0.5f, 4}, {-1, 0}, {1, 0}}) {
        hero().setSkillCDRatioByBuff(delta);
        EXPECT_NEAR(hero().getSkillCDTime("b"), left, 0.01f);
    }
    hero().resetSkillCDTime("b");
    EXPECT_EQ(hero().getSkillCDTime("b"), 5);
}
