/*
 * Adds newcomers to the arena with different entrance parameters, advances the battle with step
 * and run, and checks when they count as joined. An entity passes from waiting, through an
 * optional performance, to standing ready, and the two flags read by hasJoined tell these stages
 * apart. Performers share one lock in the world, so they take turns in the order they were added.
 * The last test follows a boss through its notice to the health strip, which the battle owns and
 * which has to be fetched before the boss is hurt.
 */
#include "battle/support/ArenaTest.h"
#include "core/widgets/HpStrip.h"

using namespace Orvanta;

namespace {

class Entrance : public ArenaTest {
protected:
    // Builds on the plain enemy and changes only its entrance, so a test can still override single
    // fields, such as the kind or the name of the action, before adding it.
    AddEntityParam performerAt(float x) {
        AddEntityParam param = enemyAt(x);
        param.enterParam.appearType = 8;
        param.enterParam.showActName = "Appear";
        return param;
    }

    // Both flags matter: a performer is activated for the first time when its turn comes, but may
    // still be waiting while it performs.
    static bool hasJoined(const EntityObject& entity) {
        return entity.getIsFirstActivate() && !entity.getIsWaitingActivate();
    }
};

}  // namespace

TEST_F(Entrance, EachRuleWaitsForItsMoment) {
    struct Case {
        EntityEnterWorldParam rule;
        std::function<void(EntityObject&)> release;
    };
    // The rule for type 1 is a distance: with the hero at 500, moving to 790 leaves 290, just
    // inside the 300. The rule for type 2 is a time: half a second passes before the blow and
    // another half in the release, which together with the two steps below exceeds 1.
    for (const auto& [rule, release] : std::vector<Case>{
             {{.activateType = 0}, [](EntityObject& waiting) { waiting.setPosition(800, 0); }},
             {{.activatePos = 300, .activateType = 1},
              [](EntityObject& waiting) { waiting.setPosition(790, 0); }},
             {{.activateTime = 1, .activateType = 2}, [this](EntityObject&) { run(0.5f); }},
             {{.activateType = 5}, [](EntityObject& waiting) { waiting.setIsActivateEvent(true); }}}) {
        AddEntityParam param = enemyAt(2500);
        param.enterParam = rule;
        EntityObject& enemy = add(param);
        run(0.5f);
        // A sleeper without canBeBreak takes neither damage nor activation from a blow, so the
        // full 1000 must still be there before the release.
        strike(hero(), enemy, {damage(100)});
        EXPECT_FALSE(hasJoined(enemy)) << rule.activateType;
        EXPECT_EQ(enemy.getCurHp(), 1000) << rule.activateType;
        release(enemy);
        step(2);
        EXPECT_TRUE(hasJoined(enemy)) << rule.activateType;
    }
}

TEST_F(Entrance, ABlowWakesWhoMayBeStruckAsleep) {
    AddEntityParam param = enemyAt(800);
    // The event that type 5 waits for is never sent here, so joining can only come from the blow.
    // That same blow also has to cost health.
    param.enterParam = {.canBeBreak = true, .activateType = 5};
    EntityObject& sleeper = add(param);
    strike(hero(), sleeper, {damage(100)});
    step();
    EXPECT_TRUE(hasJoined(sleeper));
    EXPECT_LT(sleeper.getCurHp(), 1000);
}

TEST_F(Entrance, EachKindEndsStandingInSightWhereItShould) {
    // The second number is where the entity must end: kinds 3, 4 and 6 travel to endPosX at 800,
    // while the others stay at the 1000 where they were added.
    for (const auto& [kind, x] : std::vector<std::pair<int, float>>{
             {0, 1000}, {1, 1000}, {2, 1000}, {3, 800}, {4, 800}, {5, 1000}, {6, 800}, {8, 1000}}) {
        AddEntityParam param = performerAt(1000);
        param.enterParam.appearType = kind;
        param.enterParam.endPosX = 800;
        param.enterParam.prepareActName = param.enterParam.waitActName = "Appear";
        param.enterParam.prepareActTime = 0.5f;
        EntityObject& enemy = add(param);
        // Kinds 0 and 1 have joined as soon as add returns, before a single frame has run; the
        // rest need time.
        EXPECT_EQ(hasJoined(enemy), kind <= 1) << kind;
        run(2.5f);
        // Whatever a kind does to visibility, opacity, height or facing on its way in must be
        // undone by the time it stands ready.
        EXPECT_TRUE(hasJoined(enemy) && enemy.isVisible() && enemy.isInStandByState()) << kind;
        EXPECT_TRUE(enemy.getPosition().near({x, kLand}, 0.1f)) << kind << ": " << enemy.getPositionX();
        EXPECT_EQ(enemy.getMainRender()->getOpacity(), 255) << kind;
        EXPECT_EQ(enemy.getScaleX(), -1) << kind;
        EXPECT_TRUE(movementOf(enemy).ends_with("Idle") || movementOf(enemy) == "Idle1") << kind;
    }
}

TEST_F(Entrance, WhoComesFromAfarNeedsNoMovementThatEndsByItself) {
    AddEntityParam param = performerAt(1000);
    param.enterParam.appearType = 6;
    // A preparation that loops would never report its end, so prepareActTime has to finish it;
    // otherwise the entity would wait until the limit of ten seconds.
    param.enterParam.prepareActName = "Idle1";
    param.enterParam.prepareActTime = 0.5f;
    const EntityObject& enemy = add(param);
    EXPECT_TRUE(runUntil([&] { return hasJoined(enemy); }, 10));
}

TEST_F(Entrance, PerformersComeOneAfterTheOtherHoweverTheFormerEnds) {
    EntityObject& first = add(performerAt(900));
    EntityObject& second = add(performerAt(1000));
    // The first performer already holds the turn, so the second is not even activated yet.
    EXPECT_FALSE(second.getIsFirstActivate());
    ASSERT_TRUE(runUntil([&] { return second.getIsFirstActivate(); }));
    EXPECT_TRUE(hasJoined(first));

    AddEntityParam unrehearsed = performerAt(1100);
    // Having no action to show does not let an entity jump the queue; it only makes its own turn
    // end at once, which is why one step is enough below.
    unrehearsed.enterParam.showActName = "";
    EntityObject& third = add(unrehearsed);
    EXPECT_FALSE(third.getIsFirstActivate());
    // Removing a performer in the middle of its act must hand the turn on. If the lock stayed with
    // the disposed entity, nobody after it could enter.
    second.dispose(true);
    step();
    EXPECT_TRUE(hasJoined(third));
    EXPECT_FALSE(world().getEntShowActLocked());
}

TEST_F(Entrance, ACardKeepsTheNextPerformerWaiting) {
    AddEntityParam star = performerAt(900);
    star.enterParam.isShowDingge = true;
    star.enterParam.showDinggeTime = 0.5f;
    add(star);
    EntityObject& next = add(performerAt(1000));
    // At 0.6 seconds the card's 0.5 are over, yet the next performer must still wait for the
    // star's turn to end.
    run(0.6f);
    EXPECT_FALSE(next.getIsFirstActivate());
    EXPECT_TRUE(runUntil([&] { return hasJoined(next); }, 10));
}

TEST_F(Entrance, ABossGetsItsStripAfterItsNoticeAndDrainsItBarByBar) {
    // Changed before the entities are added, so that both the boss and its twin start with 3500.
    dummyRecord().Hp = 3500;
    AddEntityParam param = enemyAt(900);
    param.isBoss = param.enterParam.isShowNotice = true;
    EntityObject& boss = add(param);
    const HpStrip& strip = *battle().getBossHpStrip();
    EXPECT_FALSE(strip.isVisible());
    ASSERT_TRUE(runUntil([&] { return hasJoined(boss); }, 10));
    EXPECT_TRUE(strip.isVisible());
    EXPECT_EQ(strip.getEntInfoId(), kDummy);

    const int bars = strip.getCurrentIdx();
    boss.hurtByDamange(1700, true);
    run(1);
    // 1700 of 3500 takes the strip two bars down. When the strip shows its health as text, the
    // index is expected to be 0 instead.
    EXPECT_EQ(strip.getCurrentIdx(), strip.isHpTextShown() ? 0 : bars - 2);

    EntityObject& twin = add(param);
    ASSERT_TRUE(runUntil([&] { return hasJoined(twin); }, 10));
    // Far more than the boss has left, so it dies and the strip must turn to the twin at the next
    // damage rather than stay with the dead.
    boss.hurtByDamange(1e6f, true);
    run(1);
    twin.hurtByDamange(10, true);
    run(1);
    EXPECT_GE(strip.getCurrentIdx(), 0) << "his bar drains, too";
}
