/*
 * Plays the hero's moves, blows, skills and kills by touch and key on an empty road, and checks
 * them by positions, health, names of movements and the numbers on the screen. enterYard logs in
 * and starts the road, and meet then places enemies on it at a distance from the hero. The fixture
 * holds a reference to each of them until TearDown, so a test can still ask about an enemy that
 * has left the world.
 */
#include "battle/actors/drops/DropObj.h"
#include "battle/world/render/SceneLayerLocalZOrder.h"
#include "journeys/battle/OwnStage.h"

namespace Orvanta {
namespace {

// The veteran on a road without story or goal, where each journey meets whom it needs.
class Fighting : public OwnStage {
protected:
    // Each journey logs in itself, since some change the record first.
    void SetUp() override {
        // Goes past OwnStage to Journey, so that enterYard can do the login with the test's own
        // preparation.
        Journey::SetUp();
        expectMissing("data/trigger/own.lua");
    }

    void enterYard(const Preparation& prepare = nullptr) {
        enterAs("veteran", prepare);
        play("");
        wait(0.5f);
    }

    // This far ahead of the hero. It stands still and bears any blow, unless it gets an agent.
    EntityObject& meet(const std::string& id, float distance, const std::string& agent = "") {
        // A negative distance puts the enemy to the left of the hero. The number of enemies met so
        // far makes the names differ: enemy0, enemy1.
        EntityObject* enemy = world().addEntityByEntityParam({.id = id,
                                                              .name = "enemy" + std::to_string(m_met.size()),
                                                              .posX = x() + distance,
                                                              .level = 1,
                                                              .campType = 1,
                                                              .AIDataId = agent,
                                                              .hasHpStrip = true,
                                                              .faceDir = 1});
        m_met.pushBack(enemy);
        // Raises the maximum as well as the present health, so that isHurt, which compares the
        // two, starts out false.
        enemy->setHpPropertyByType(EntityProperty::Origin, 1e6f);
        enemy->setCurHp(1e6f);
        return *enemy;
    }

    void TearDown() override {
        // The enemies are let go before the base class takes the game down.
        m_met.clear();
        Journey::TearDown();
    }

    static float x() { return hero().getPosition().x; }
    static const std::string& movement() {
        return hero().getMainRender()->getAnimation()->getCurrentMovementName();
    }
    static bool isHurt(const EntityObject& entity) {
        return entity.getCurHp() < static_cast<float>(entity.getMaxHp());
    }
    void waitToStand(Place place = Place::current()) {
        waitUntil([] { return hero().isInStandByState(); }, 5, place);
    }
    void dash(const char* arrow) {
        // Keeps the two taps apart from any earlier tap, which could otherwise pair with the first
        // of them.
        wait(0.6f);
        for (int taps = 0; taps < 2; ++taps) tapHastily(arrow);
    }

private:
    RefVector<EntityObject> m_met;
};

TEST_F(Fighting, RunsTurnsJumpsAndDashes) {
    enterYard();
    touch("rightArrow");
    wait(1);
    EXPECT_GT(x(), 650);
    EXPECT_TRUE(hero().getChildByName("movePar")->isVisible());
    look("running");

    // A second finger jumps while the first still holds the arrow, so she has to land running and
    // not standing.
    touch("JumpBtn", 1);
    lift(1);
    waitUntil([] { return hero().getPositionY() > hero().getCurOnGroundHeight() + 150; });
    look("jumping");
    EXPECT_TRUE(hasHeard("jump.ogg"));
    waitUntil([] { return hero().isInMoveState(); });
    EXPECT_GT(x(), 1000);

    Node& left = find("leftArrow");
    // Slides from one arrow to the other without lifting, then runs on until the edge of the world
    // stops her exactly at its limit.
    slideTo(left.convertToWorldSpace({left.getContentSize().width / 2, 20}), 0.1f);
    wait(4);
    EXPECT_EQ(x(), world().getWorldMinLogicPos());
    lift();
    pressKey(KeyCode::right, 0.5f);
    EXPECT_GT(x(), 300);
    pressKey(KeyCode::space);
    waitUntil([] { return hero().isInAir(); });
    waitToStand();

    // Stands in the way of the dash: she passes him unseen and does him no harm.
    EntityObject& bandit = meet("BANDIT_1", 220);
    dash("rightArrow");
    EXPECT_FALSE(hero().isVisible());
    waitToStand();
    EXPECT_GT(x(), bandit.getPositionX());
    EXPECT_TRUE(hero().isVisible() && !isHurt(bandit));

    // As she dashes in the prologue.
    EntityActionInfo acts = hero().getActionInfo();
    acts.dashType = "Normal";
    hero().setActionInfo(acts);
    dash("leftArrow");
    // This kind of dash hits him instead of passing through, so she ends on the side from which
    // she came.
    waitUntil([&] { return isHurt(bandit); });
    look("bouncing off");
    waitToStand();
    EXPECT_GT(x(), bandit.getPositionX());
}

TEST_F(Fighting, KeysMoveNobodyOnceItIsWon) {
    enterYard();
    battle().win("");
    const float start = x();
    for (const KeyCode key : {KeyCode::right, KeyCode::a}) pressKey(key, 0.3f);
    EXPECT_EQ(x(), start);
}

TEST_F(Fighting, AShortStepSpoilsNoLaterDoubleTap) {
    enterYard();
    tapHastily("rightArrow");
    // The lone tap before and the first tap here must not count as a pair; only the two taps of
    // this dash may.
    dash("rightArrow");
    EXPECT_TRUE(hero().getShouldUpdateDashPhysical());
}

TEST_F(Fighting, AHeldArrowMovesNobodyWhoIsFrozenOrStunned) {
    enterYard();
    touch("rightArrow");
    // Both states are set and taken back through the same steps. The finger stays down throughout,
    // so she has to walk on afterwards without a new touch.
    for (const auto holdUp : {&EntityObject::setFrozen, &EntityObject::setDizzy}) {
        wait(0.2f);
        const float start = x();
        (hero().*holdUp)(true);
        wait(0.5f);
        EXPECT_EQ(x(), start);
        (hero().*holdUp)(false);
        wait(0.2f);
        EXPECT_GT(x(), start);
    }
    lift();
}

TEST_F(Fighting, TheAutomaticFightTakesOverAHeldArrow) {
    enterYard();
    walkTo(900);
    // The arrow vanishes under the finger. If its release got lost, she would walk on when the
    // controls come back.
    touch("leftArrow", 1);
    tap("autoFightBtn");
    lift(1);
    EXPECT_FALSE(isShown("AttackBtn") || isShown("leftArrow"));
    tap("autoFightBtn");
    EXPECT_TRUE(hero().isInStandByState());
}

TEST_F(Fighting, ACombosBlowsCarryHerOnToEitherSide) {
    enterYard();
    walkTo(1000);
    // The side turns the way into a positive number in both directions: from 1000 to 920 on the
    // left is a way of 80.
    for (const auto& [arrow, side] : {std::pair{"rightArrow", 1.0f}, {"leftArrow", -1}}) {
        hold(arrow, 0.1f);
        const float start = x();
        std::set<std::string> blows;
        float way = 0;
        touch("AttackBtn");
        // Looks at every frame until she stands again, gathers the names of the blows and lets her
        // slip back by no more than 0.1 between two frames.
        waitUntil([&] {
            if (movement().starts_with("Attack")) blows.insert(movement());
            EXPECT_GE((x() - start) * side, way - 0.1f);
            way = (x() - start) * side;
            return hero().isInStandByState();
        });
        lift();
        EXPECT_EQ(blows.size(), 4u);
        EXPECT_GT(way, 80);
        waitToStand();
    }

    // The pause after a blow decides the next one: after 0.3 seconds the combo goes on with
    // Attack2, after 1.2 it starts again with Attack1.
    for (const auto& [pause, blow] : {std::pair{0.3f, "Attack1"}, {1.2f, "Attack2"}, {1, "Attack1"}}) {
        tapHastily("AttackBtn");
        EXPECT_EQ(movement(), blow);
        wait(pause);
    }

    tapHastily("JumpBtn");
    waitUntil([] { return hero().getPositionY() > hero().getCurOnGroundHeight() + 120; });
    tapHastily("AttackBtn");
    const float height = hero().getPositionY();
    wait(0.2f);
    // The blow holds her in the air, at exactly the same height.
    EXPECT_EQ(hero().getPositionY(), height);
    look("striking in the air");
    waitToStand();
}

TEST_F(Fighting, TheComboCounterPassesItsGradesAndRunsOut) {
    enterYard();
    // Six bandits close together, from 130 to 190 ahead, so that one blow can hit several and the
    // count climbs fast.
    for (int i = 0; i < 6; ++i) meet("BANDIT_1", 130 + 12.0f * static_cast<float>(i));
    fightUntil([] { return hero().getCurComboNum() > 0; });
    for (const int count : {25, 55, 105, 205}) {
        fightUntil([count] { return hero().getCurComboNum() >= count; });
        wait(0.25f);
        // The number on the screen may lag behind the hero's own count, by 5 at most.
        EXPECT_GE(numberOf("comboCount"), count - 5);
        look("combo of " + std::to_string(count));
    }
    wait(3);
    EXPECT_FALSE(isShown("comboCount"));
    // The best combo stays in the session after the counter has gone.
    EXPECT_GE(stageSession().m_bestCombo, 205);
}

TEST_F(Fighting, CastsHerSkillsAndWaitsForThem) {
    enterYard([](Value& player) { player["curUnlockSkillIdx"] = 1; });
    EntityObject& near = meet("BANDIT_1", 400);
    EntityObject& far = meet("WOLF_1", 600);
    tapHastily("SkillBtn_2/btn");
    // The nearer enemy is waited for first and the farther one after it, as the daggers fly on.
    waitUntil([&] { return isHurt(near); });
    look("daggers");
    waitUntil([&] { return isHurt(far); });
    waitToStand();
    EXPECT_LE(numberOf("SkillBtn_2/btn"), 7);
    // During the waiting time the tap must do nothing. The number is 7 at most here, so the 8
    // seconds further down are enough for it to run out.
    tapHastily("SkillBtn_2/btn");
    EXPECT_FALSE(hero().isInAttackState());

    const float start = x();
    tapHastily("SkillBtn_1/btn");
    // The arrow steers her during the skill, which is why she gets ahead while she is still
    // attacking.
    hold("rightArrow", 0.8f);
    look("whirl");
    EXPECT_TRUE(hero().isInAttackState());
    EXPECT_GT(x(), start + 150);
    waitToStand();

    // Aims at the icon's place, and the tap must start no attack.
    tapAt(find("SkillBtn_3/iconNode").convertToWorldSpace({}));
    EXPECT_FALSE(hero().isInAttackState());
    wait(8);
    tapHastily("SkillBtn_2/btn");
    EXPECT_TRUE(hero().isInAttackState());
}

TEST_F(Fighting, JugglesAnEnemyAndItsCorpse) {
    enterYard();
    EntityObject& bandit = meet("BANDIT_1", 150);
    fightUntil([&] { return bandit.getIsInBreaking(); });
    look("stagger");
    fightUntil([&] { return bandit.isInAir(); });
    wait(0.2f);
    look("thrown up");
    waitUntil([&] { return bandit.getIsLayOnGround(); });
    look("lying");
    waitUntil([&] { return bandit.isInStandByState(); });

    // It dies of the first blow, and the last one finds it lying.
    bandit.setCurHp(1);
    fightUntil([&] { return bandit.getIsDying(); });
    // Goes on striking a bandit who is already dying: the corpse still has to fly up.
    touch("AttackBtn");
    waitUntil([&] { return bandit.isInAir(); }, 2);
    lift();
    waitUntil([&] { return !bandit.getParent(); });
    // The blows on the corpse must not count as further kills.
    EXPECT_EQ(stageSession().m_totalKills, 1);
}

TEST_F(Fighting, IsThrownDownGetsUpAtOnceAndIsWarned) {
    enterYard();
    hero().setMapAiParam({});
    hero().setEnableMinLimitHp(0.1f);
    EntityObject& chief = meet("CHIEF_1", 250, "NormalAI");
    waitUntil([] { return hero().getIsLayOnGround(); }, 60);
    // Without its agent the chief cannot strike again while she gets up.
    chief.setAI(nullptr);
    look("down");
    tapHastily("JumpBtn");
    EXPECT_EQ(movement(), "StandUp");
    waitToStand();

    world().forEachEnemy([](EntityObject& enemy) { enemy.setAI(nullptr); });
    wait(2);
    // Just above the danger, at 20.5 percent, where no warning may show yet. The chief then gets
    // its agent back and its blows bring her below.
    hero().setCurHp(0.205f * static_cast<float>(hero().getMaxHp()));
    wait(0.1f);
    EXPECT_FALSE(isShown("dyingArm2"));
    chief.excuteNpcAI("NormalAI");
    waitFor("dyingArm2", 60);
    const auto* head = dynamic_cast<Armature*>(find("headIcon").getChildren().front()->getChildren().front());
    EXPECT_EQ(head->getAnimation()->getCurrentMovementName(), "Idle9");
    look("in danger");
}

TEST_F(Fighting, KillsBringCoinsItemsAndTheBurst) {
    enterYard();
    EXPECT_FALSE(isShown("daZhaoBtn"));
    int kills = 0;
    // Twelve kills are the limit, so that the loop ends even if the energy never fills.
    while (hero().getCurSp() < 100 && kills < 12) {
        // Beyond 1100 the next bandit comes from the left, which keeps the fight away from the
        // right end: at 1150 he stands at 1000.
        EntityObject& bandit = meet("BANDIT_1", x() < 1100 ? 150.0f : -150.0f);
        bandit.setCurHp(1);
        fightUntil([&] { return bandit.getIsDying(); });
        if (++kills == 1) look("orbs");
        waitUntil([&] { return bandit.getIsDisappeared(); });
        wait(0.8f);
        if (kills == 1) look("loot");
    }
    // The coins are counted only when nothing lies on the ground any more, 30 for each kill: four
    // kills make 120.
    waitUntil([] { return battle().getDropObjs().empty(); });
    EXPECT_EQ(stageSession().m_totalKills, kills);
    EXPECT_EQ(numberOf("coinLabel"), 30 * kills);
    look("picked up");

    EntityObject& wolf = meet("WOLF_1", 200);
    tap("daZhaoBtn");
    EXPECT_EQ(hero().getCurSp(), 0);
    waitUntil([&] { return isHurt(wolf); });
    look("burst");
    waitUntil([] { return !world().isInBurstMode(); });
    waitToStand();
    // After the burst she must be drawn in the usual order among the others again.
    EXPECT_EQ(hero().getGlobalZOrder(), kEntityZOrder);
}

TEST_F(Fighting, BeforeTheBurstIsUnlockedThereIsNoEnergy) {
    // With so early a stage as her farthest, the energy bar is missing, and the kill below must
    // leave nothing to pick up.
    enterYard([](Value& player) { player["maxStageIdx"] = 1; });
    EXPECT_FALSE(isShown("SpBarNode"));
    EntityObject& wolf = meet("WOLF_1", 150);
    wolf.setCurHp(1);
    fightUntil([&] { return wolf.getIsDying(); });
    EXPECT_TRUE(battle().getDropObjs().empty());
}

}  // namespace

}  // namespace Orvanta
